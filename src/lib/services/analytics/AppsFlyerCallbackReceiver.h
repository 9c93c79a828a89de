#pragma once

#include <string>

#include "engine/base/Event.h"
#include "platform/analytics/AppsFlyerClient.h"

namespace Velloria::Analytics {

/// Where this install comes from, as AppsFlyer finds out. Every event may come several times in a run.
class IAppsFlyerConversionDataEvents {
public:
    virtual ~IAppsFlyerConversionDataEvents() = default;

    Event<const Platform::EventParameters&> ConversionDataSuccess;
    Event<const std::string&> ConversionDataFail;
    Event<const std::string&> AppOpenAttribution;
    Event<const std::string&> AppOpenAttributionFailure;

    /// The one source of this run; it may be asked for before AppsFlyer is started.
    static IAppsFlyerConversionDataEvents& Instance();
};

/// Receives AppsFlyer's reports and raises the events. The log only tells that something came: the data says who the
/// player is and what they bought.
class AppsFlyerCallbackReceiver : public IAppsFlyerConversionDataEvents, public Platform::IAppsFlyerCallbacks {
public:
    static AppsFlyerCallbackReceiver& Instance();

    void OnConversionData(const Platform::EventParameters& data) override;
    void OnConversionDataFailed(const std::string& error) override;
    void OnAppOpenAttribution(const std::string& data) override;
    void OnAppOpenAttributionFailed(const std::string& error) override;
    void OnPurchaseValidated(const std::string& result) override;
    void OnPurchaseValidationFailed(const std::string& error) override;
};

}  // namespace Velloria::Analytics
