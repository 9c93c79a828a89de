/*
 * Turns the AppsFlyer client's callbacks into log lines and events, through one object per run.
 * `AppsFlyerAnalytics` registers that object with the client, and the conversion controller
 * subscribes to it through its interface. Answers about conversion and attribution are logged and
 * then raised; results of purchase validation are logged and go no further.
 */
#include "lib/services/analytics/AppsFlyerCallbackReceiver.h"

#include "engine/base/Log.h"
#include "platform/base/PerRun.h"

namespace Velloria::Analytics {

IAppsFlyerConversionDataEvents& IAppsFlyerConversionDataEvents::Instance() {
    // Has to be the same object that the client calls: subscribers to a separate one would wait
    // for events that are raised elsewhere.
    return AppsFlyerCallbackReceiver::Instance();
}

AppsFlyerCallbackReceiver& AppsFlyerCallbackReceiver::Instance() {
    static Platform::PerRun<AppsFlyerCallbackReceiver> receiver;
    return receiver.Get();
}

void AppsFlyerCallbackReceiver::OnConversionData(const Platform::EventParameters& data) {
    Log::Info("[AppsFlyer] Conversion data success");
    ConversionDataSuccess.Raise(data);
}

void AppsFlyerCallbackReceiver::OnConversionDataFailed(const std::string& error) {
    Log::Info("[AppsFlyer] Conversion data failed: " + error);
    ConversionDataFail.Raise(error);
}

void AppsFlyerCallbackReceiver::OnAppOpenAttribution(const std::string& data) {
    Log::Info("[AppsFlyer] Open Attribution");
    AppOpenAttribution.Raise(data);
}

void AppsFlyerCallbackReceiver::OnAppOpenAttributionFailed(const std::string& error) {
    Log::Info("[AppsFlyer] Open Attribution Failure: " + error);
    AppOpenAttributionFailure.Raise(error);
}

void AppsFlyerCallbackReceiver::OnPurchaseValidated(const std::string&) {
    Log::Info("[AppsFlyer] Purchase validation success");
}

void AppsFlyerCallbackReceiver::OnPurchaseValidationFailed(const std::string&) {
    Log::Info("[AppsFlyer] Purchase validation error");
}

}  // namespace Velloria::Analytics
