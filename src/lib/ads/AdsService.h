/*
 * Owns the four format services and hands them out by reference, while the mediation SDK is
 * started behind a single task. Callers can fetch a service and subscribe to the events before
 * Initialize, as the objects exist from construction on.
 */
#pragma once

#include <memory>
#include <optional>

#include "lib/ads/BaseBannerDisplayService.h"
#include "lib/ads/FullscreenAdsService.h"
#include "lib/ads/IAdsService.h"
#include "lib/ads/max/MaxAdsConfig.h"

namespace Velloria::Ads {

/// One service for each format.
struct AdFormatServices {
    // The rewarded service is built with a reference to this one. Members are destroyed in reverse
    // order, so this one, declared first, outlives it.
    std::unique_ptr<InterstitialAdsService> interstitial;
    std::unique_ptr<RewardedAdsService> rewarded;
    std::unique_ptr<MaxBannerAdsService> banner;
    std::unique_ptr<MaxMRecAdsService> mrec;
};

/// The adverts of the mediation network.
class AdsService : public IAdsService, public Subscriber {
public:
    static constexpr const char* RevenuePlatform = "ApplovinMax";
    static constexpr const char* RevenueCurrency = "USD";

    AdsService(Max::MaxAdsConfigPtr config, AdFormatServices formats)
        : _config(std::move(config)), _formats(std::move(formats)) {}

    Event<const AdRevenue&>& RevenueReceived() override { return _revenueReceived; }
    Event<const AdImpression&>& AdImpressionReceived() override { return _adImpressionReceived; }
    Task<> Initialize() override;

    // These getters dereference without a check, so all four pointers must be set when the service
    // is constructed.
    IBannerAdsService& Banner() override { return *_formats.banner; }
    IMRecAdsService& MRec() override { return *_formats.mrec; }
    IFullscreenAdsService& Rewarded() override { return *_formats.rewarded; }
    IFullscreenAdsService& Interstitial() override { return *_formats.interstitial; }

private:
    Task<> Start();
    // The Try form lets a repeated event pass without effect once the task is complete.
    void OnSdkInitialized() { _started.TrySetResult(); }
    void OnAdRevenuePaid(const Platform::AdInfo& advert);

    Max::MaxAdsConfigPtr _config;
    AdFormatServices _formats;
    std::optional<Task<>> _initialization;
    TaskSource<> _started;
    Event<const AdRevenue&> _revenueReceived;
    Event<const AdImpression&> _adImpressionReceived;
};

}  // namespace Velloria::Ads
