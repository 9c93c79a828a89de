/*
 * Wraps a service so that its revenue and impressions reach the analytics, without its users
 * noticing a difference. The formats and events are those of the wrapped service; what is added is
 * a set of subscriptions made in Initialize, so nothing is reported before that call.
 */
#pragma once

#include <memory>

#include "lib/ads/IAdsService.h"
#include "lib/services/analytics/AppsFlyerCallbackReceiver.h"
#include "lib/services/analytics/IAnalytics.h"

namespace Velloria::Ads {

/// Passes everything on to another service and reports what its adverts earn.
class AdsServiceWithAnalytics : public IAdsService, public Subscriber {
public:
    AdsServiceWithAnalytics(std::shared_ptr<Analytics::IAnalytics> analytics, std::unique_ptr<IAdsService> service)
        : _analytics(std::move(analytics)), _service(std::move(service)) {}

    // The wrapped service's own event, not a copy: outside subscribers and OnRevenue hang on the
    // same one.
    Event<const AdRevenue&>& RevenueReceived() override { return _service->RevenueReceived(); }
    Event<const AdImpression&>& AdImpressionReceived() override { return _service->AdImpressionReceived(); }
    Task<> Initialize() override;

    IBannerAdsService& Banner() override { return _service->Banner(); }
    IMRecAdsService& MRec() override { return _service->MRec(); }
    IFullscreenAdsService& Rewarded() override { return _service->Rewarded(); }
    IFullscreenAdsService& Interstitial() override { return _service->Interstitial(); }

private:
    void OnRevenue(const AdRevenue& revenue) { _analytics->LogAdRevenue(revenue); }
    void OnImpression(const AdImpression& impression) { _analytics->LogAdImpression(impression); }
    void OnConversionData();

    std::shared_ptr<Analytics::IAnalytics> _analytics;
    std::unique_ptr<IAdsService> _service;
    // Goes on counting when Initialize is called again, since only the subscriptions are renewed.
    int _eventCounter = 0;
};

}  // namespace Velloria::Ads
