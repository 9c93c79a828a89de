#pragma once

#include <memory>

#include "lib/ads/max/MaxAdsConfig.h"
#include "lib/services/config/ConfigProvider.h"

namespace Velloria::Ads::Max {

using MaxAdsConfigProvider = Config::IConfigProvider<MaxAdsConfigPtr>;

/// Finds the mediation document.
class MaxAdsConfigResolver {
public:
    static constexpr const char* RemoteConfigKey = "ads_max_config";

    /// The remote document, or the game's own while there is none. Null, which is logged, when it names no ad unit:
    /// there are no adverts in this run then.
    static std::shared_ptr<MaxAdsConfigProvider> Resolve(const Config::RemoteConfigProviderFactory& providers);
    /// The game's own document; an empty one when it cannot be used.
    static MaxAdsConfigPtr BuildBundledConfig();
};

}  // namespace Velloria::Ads::Max
