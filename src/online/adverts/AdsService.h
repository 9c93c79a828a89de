#pragma once

#include <functional>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/GameServices.h"
#include "engine/base/Event.h"
#include "engine/time/Instant.h"
#include "online/IBannerAds.h"
#include "online/adverts/AdLoadingTime.h"
#include "online/adverts/AdsIncome.h"
#include "online/adverts/MaxAdsTelemetry.h"

namespace Velloria::Ads {
class IAdsService;
}
namespace Korvane::Tessivar::DataBase {
struct PlayerDataTable;
}

namespace Korvane::Services {

class RemoteConfigService;

/// Where the game gets its adverts, by named placements:
///
///     if (ads->CanShowRewarded("RewardedTaxFastPay")) ads->ShowRewarded([=] { *watched = true; },
///     "RewardedTaxFastPay");
///
/// Of the two functions of a rewarded request exactly one is called, once. Players who bought their adverts away see no
/// banner and no interstitial; rewarded adverts stay.
class AdsService : public IBannerAds, public Subscriber {
public:
    /// A preference: 1 writes what the network does to the log.
    static constexpr std::string_view IS_VERBOSE_LOGGING_ENABLED_KEY = "IsVerboseLoggingEnabled";

    AdsService();
    ~AdsService() override;

    void SetRemoteConfigService();
    /// Does not wait for any advert.
    Task<> Init() override;

    // Rewarded adverts

    /// Whether the placement has adverts at all, though none may be there yet.
    bool HasRewarded(std::string_view placement) const;
    /// An advert can be shown, or could a moment ago. Ask before a reward is offered.
    bool CanShowRewarded(std::string_view placement) const;
    /// `callback` runs when the advert was watched, `onFailed` when there is no reward. True when a show was started.
    bool ShowRewarded(std::function<void()> callback, const std::string& placement,
                      std::function<void()> onFailed = {});

    // Interstitials. The callback runs once, before the call returns, whether or not there is an advert.

    /// `force` passes over bought removal and the first hours after the install. True when a show was started.
    bool ShowInterstitial(const std::string& placement, const std::function<void()>& callback = {}, bool force = false);
    /// After an action of the player: by the placement's chance, and not too soon after the last one.
    void ShowInterstitialWithChance(const std::string& placement, const std::function<void()>& callback = {},
                                    bool force = false);
    /// When a screen opens, and when the game comes back from the background.
    void ShowAdBreakInterstitial();
    void ShowWakeUpInterstitial();

    // Banner

    void ShowBanner() override;
    void CloseBanner() override;
    bool BannerShown() const override { return _bannerShown; }
    bool BannerReady() const override;

    // Removal of adverts, bought for seven days or for good. Kept in the player's row.

    bool PurchasedNoAds() const override { return _purchasedNoAds; }
    UtcTime NoPurchasedAdsEndTime() const { return _noPurchasedAdsEndTime; }
    bool IsLifetimeNoAds() const { return _isLifetimeNoAds; }
    /// Takes the state from the row. What was bought before it was read is granted now.
    void InitializePurchasedNoAds(const Tessivar::DataBase::PlayerDataTable& info);
    /// "noAdsSevenDays", counted from now, or "noAdsLifetime"; others change nothing. True when it is written.
    /// Within a transaction it stands and falls with that.
    bool AddPurchasedNoAds(std::string_view productKey);
    void ResetPurchasedNoAds();

    Event<> OnInterstitialShowed;
    /// A reward was granted.
    Event<> OnRewardedShowed;
    /// The player asked for a rewarded advert, and there was none to show.
    Event<> OnRewardedMissing;
    Event<bool> OnPurchasedAdsChanged;

    /// Since a fullscreen advert has left the screen; 0 while one covers the game.
    double SecondsSinceAdvert() const;

    AdsIncome& Income() { return _income; }
    AdLoadingTime BannerLoadingTime{"banner"};
    AdLoadingTime InterstitialLoadingTime{"interstitial"};
    AdLoadingTime RewardLoadingTime{"reward"};

    /// The mediation network is ready.
    bool Initialized() const;
    bool AdsDisabled() const;
    void EnableLogs(bool enabled);
    void ShowMediationDebugger();

private:
    void InitAds();
    void OnFrame();
    bool IsRewardedReady();

    Task<> PlayRewarded(std::function<void()> callback, std::string placement, std::function<void()> onFailed);
    Task<> PlayInterstitial(std::string placement, std::function<void()> onFailed);
    /// `onFailed` runs when a show that was started ends without an advert, possibly within the call.
    bool TryShowInterstitial(const std::string& placement, bool force, std::function<void()> onFailed);
    /// Moves `lastShown` to now, and back to where it was when no advert comes of it.
    void ShowTimedInterstitial(const std::string& placement, bool force, UtcTime& lastShown);
    void ShowRegularInterstitial(const std::string& placement, bool isEnabled, int seconds, UtcTime& lastShown);

    void SetPurchasedNoAds(bool value);
    bool SavePurchasedNoAds() const;
    Task<> CheckPurchasedNoAds();

    RemoteConfigService* _remoteConfigService = nullptr;
    std::shared_ptr<Velloria::Ads::IAdsService> _ads;
    MaxAdsTelemetry _telemetry;
    AdsIncome _income;

    bool _bannerShown = false;
    bool _rewardedReady = false;
    bool _isRewardedPlaying = false;
    double _nextRewardedProbeTime = 0;
    double _lastReadyTime = -std::numeric_limits<double>::infinity();
    bool _wasCovered = false;
    double _lastCoveredTime = -std::numeric_limits<double>::infinity();
    UtcTime _lastInterstitialShownTime;
    UtcTime _lastAdBreakInterstitialShownTime;
    UtcTime _lastWakeUpInterstitialShownTime;

    bool _purchasedNoAds = false;
    bool _isLifetimeNoAds = false;
    UtcTime _noPurchasedAdsEndTime;
    bool _isPlayerRowRead = false;
    std::vector<std::string> _purchasesBeforeRow;
};

}  // namespace Korvane::Services
