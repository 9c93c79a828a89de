#pragma once

#include <array>
#include <memory>
#include <utility>
#include <vector>

#include "lib/ads/AdsRestrictions.h"
#include "lib/ads/RewardedAdsConfig.h"

namespace Velloria::Ads {

/// What a game gives the library: rules by format, and how rewarded adverts are treated.
class AdsServiceParams {
public:
    AdsServiceParams& WithRestriction(AdFormat format, std::shared_ptr<IAdsRestriction> restriction) {
        _restrictions[static_cast<std::size_t>(format)].push_back(std::move(restriction));
        return *this;
    }
    AdsServiceParams& WithRewardedAdsConfig(std::shared_ptr<IRewardedAdsConfig> config) {
        _rewardedAdsConfig = std::move(config);
        return *this;
    }

    /// All rules of the format as one.
    std::shared_ptr<IAdsRestriction> BuildRestrictions(AdFormat format) const {
        return std::make_shared<MultipleAdsRestriction>(_restrictions[static_cast<std::size_t>(format)]);
    }
    std::shared_ptr<IRewardedAdsConfig> BuildRewardedAdsConfig() const {
        return _rewardedAdsConfig ? _rewardedAdsConfig : std::make_shared<IRewardedAdsConfig>();
    }

private:
    std::array<std::vector<std::shared_ptr<IAdsRestriction>>, 4> _restrictions;
    std::shared_ptr<IRewardedAdsConfig> _rewardedAdsConfig;
};

}  // namespace Velloria::Ads
