/*
 * Forwards AppsFlyer's conversion answers to analytics as events, one for each answer, without
 * filtering repeats.
 */
#include "lib/services/analytics/AppsFlyerConversionDataAnalyticsController.h"

#include "lib/services/analytics/AnalyticsVocabulary.h"

namespace Velloria::Analytics {

AppsFlyerConversionDataAnalyticsController::AppsFlyerConversionDataAnalyticsController(
    IAppsFlyerConversionDataEvents& events, IAnalytics& analytics)
    : _analytics(analytics) {
    events.ConversionDataFail.Subscribe(this, &AppsFlyerConversionDataAnalyticsController::OnFail);
    events.ConversionDataSuccess.Subscribe(this, &AppsFlyerConversionDataAnalyticsController::OnSuccess);
}

void AppsFlyerConversionDataAnalyticsController::OnSuccess(const EventParameters& data) {
    EventParameters parameters;
    // Only these three fields are passed on, and one that is absent or has no value is skipped. An
    // answer with "campaign" = "spring", a missing "media_source" and other fields gives an event
    // with "campaign" alone; with none of the three, the event still goes out without parameters.
    for (const char* name : {"campaign_id", "campaign", "media_source"}) {
        const EventValue* value = data.Find(name);
        if (value && !value->IsMissing()) parameters.Set(name, value->ToText());
    }
    _analytics.LogEvent(AnalyticsEventNames::AppsflyerConversionSuccess, parameters);
}

void AppsFlyerConversionDataAnalyticsController::OnFail(const std::string& error) {
    _analytics.LogEvent(AnalyticsEventNames::AppsflyerConversionFail, {{"error", error}});
}

}  // namespace Velloria::Analytics
