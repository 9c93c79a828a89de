/*
 * Connects the events of the wrapped service to the analytics before that service is started, and
 * logs each success of the AppsFlyer conversion data.
 */
#include "lib/ads/AdsServiceWithAnalytics.h"

#include "engine/text/Numbers.h"
#include "engine/time/Clock.h"
#include "lib/services/analytics/AnalyticsVocabulary.h"

namespace Velloria::Ads {

Task<> AdsServiceWithAnalytics::Initialize() {
    // Those of an earlier call would report everything twice.
    EndSubscriptions();
    Analytics::IAppsFlyerConversionDataEvents::Instance().ConversionDataSuccess.Subscribe(
        this, &AdsServiceWithAnalytics::OnConversionData);
    RevenueReceived().Subscribe(this, &AdsServiceWithAnalytics::OnRevenue);
    AdImpressionReceived().Subscribe(this, &AdsServiceWithAnalytics::OnImpression);
    // Comes last, so that the subscriptions stand before the wrapped service can raise anything.
    return _service->Initialize();
}

void AdsServiceWithAnalytics::OnConversionData() {
    // The time is sent in whole milliseconds, 1.5 becoming 1500, and the count starts at 0.
    _analytics->LogEvent(
        Analytics::AnalyticsEventNames::AppsflyerConversionSuccess,
        {{"time", static_cast<std::int32_t>(RoundToEven(Clock::RealTime() * 1000))}, {"count", _eventCounter++}});
}

}  // namespace Velloria::Ads
