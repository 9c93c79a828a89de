#pragma once

#include "lib/services/analytics/AppsFlyerCallbackReceiver.h"
#include "lib/services/analytics/IAnalytics.h"

namespace Velloria::Analytics {

/// Reports every answer of AppsFlyer about the install as an event. Both must live at least as long.
class AppsFlyerConversionDataAnalyticsController : public Subscriber {
public:
    AppsFlyerConversionDataAnalyticsController(IAppsFlyerConversionDataEvents& events, IAnalytics& analytics);

private:
    void OnSuccess(const EventParameters& data);
    void OnFail(const std::string& error);

    IAnalytics& _analytics;
};

}  // namespace Velloria::Analytics
