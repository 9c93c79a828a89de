#pragma once

#include <memory>

#include "lib/ads/max/MaxAdsConfigResolver.h"
#include "platform/adverts/MediationClient.h"

namespace Velloria::Ads::Max {

using Platform::AdFormat;

/// How one fullscreen format is loaded, as the operators have it now. A document that drops the format leaves the one
/// from the start in force.
class MaxWaterfallConfigSource {
public:
    MaxWaterfallConfigSource(std::shared_ptr<MaxAdsConfigProvider> provider, AdFormat format)
        : _provider(std::move(provider)), _format(format), _first(_provider->GetConfig()) {}

    AdFormat Format() const { return _format; }
    MaxWaterfallConfig Current() const {
        const MaxAdsConfigPtr config = _provider->GetConfig();
        if (config && Member(*config)) return *Member(*config);
        return Member(*_first).value_or(MaxWaterfallConfig());
    }
    /// Under which floors are sent; as it was at the start.
    const std::string& ExtraParameterKey() const { return _first->extraParameterKey; }

private:
    const std::optional<MaxWaterfallConfig>& Member(const MaxAdsConfig& config) const {
        return _format == AdFormat::Rewarded ? config.rewarded : config.interstitial;
    }

    std::shared_ptr<MaxAdsConfigProvider> _provider;
    AdFormat _format;
    MaxAdsConfigPtr _first;
};

}  // namespace Velloria::Ads::Max
