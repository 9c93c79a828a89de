#pragma once

#include <memory>

#include "lib/services/config/ConfigProvider.h"

namespace Velloria::Ads {

/// Special cases of rewarded adverts; asked at every show.
class IRewardedAdsConfig {
public:
    virtual ~IRewardedAdsConfig() = default;

    /// The reward is granted even if the advert was closed early or could not be shown.
    virtual bool AlwaysRewards() { return false; }
    /// An interstitial may take the place of a rewarded advert.
    virtual bool ShowInterstitialOnRewarded() { return false; }
};

class RewardedAdsConfig : public IRewardedAdsConfig {
public:
    RewardedAdsConfig(std::unique_ptr<Config::IConfigProvider<bool>> alwaysGrantReward,
                      std::unique_ptr<Config::IConfigProvider<bool>> showInterstitialOnRewarded)
        : _alwaysGrantReward(std::move(alwaysGrantReward)),
          _showInterstitialOnRewarded(std::move(showInterstitialOnRewarded)) {}

    bool AlwaysRewards() override { return _alwaysGrantReward->GetConfig(); }
    bool ShowInterstitialOnRewarded() override { return _showInterstitialOnRewarded->GetConfig(); }

private:
    std::unique_ptr<Config::IConfigProvider<bool>> _alwaysGrantReward;
    std::unique_ptr<Config::IConfigProvider<bool>> _showInterstitialOnRewarded;
};

}  // namespace Velloria::Ads
