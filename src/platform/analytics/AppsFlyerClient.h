#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/analytics/EventValue.h"
#include "platform/base/Behaviour.h"

namespace Platform {

/// What AppsFlyer reports back. Called on the main thread.
class IAppsFlyerCallbacks {
public:
    virtual ~IAppsFlyerCallbacks() = default;
    /// Where this install comes from, after every start.
    virtual void OnConversionData(const EventParameters& data) = 0;
    virtual void OnConversionDataFailed(const std::string& error) = 0;
    /// The app was opened through a link.
    virtual void OnAppOpenAttribution(const std::string& data) = 0;
    virtual void OnAppOpenAttributionFailed(const std::string& error) = 0;
    virtual void OnPurchaseValidated(const std::string& result) = 0;
    virtual void OnPurchaseValidationFailed(const std::string& error) = 0;
};

/// What the purchase connector reports by itself.
struct PurchaseConnectorOptions {
    bool logSubscriptions = false;
    bool logInAppPurchases = false;
    bool reportValidation = false;
};

struct AppsFlyerAdRevenue {
    std::string monetizationNetwork;
    std::string mediationNetwork;
    std::string currency;
    double revenue = 0;
};

/// The attribution service AppsFlyer. On a desktop every call is recorded (see `CallRecorder`), and the conversion data
/// of an organic install arrives soon after the start.
///
/// Nothing reaches it without the player's consent (see `ConsentedCalls`).
class AppsFlyerClient {
public:
    static bool IsInitialized();
    /// The callbacks must live as long as the run.
    static void Initialize(std::string_view devKey, std::string_view appId, IAppsFlyerCallbacks* callbacks);
    static void EnableTcfDataCollection(bool enabled);
    static void StartPurchaseConnector(const PurchaseConnectorOptions& options);
    static void Start();

    /// Throws when the event could not be handed over.
    static void SendEvent(std::string_view name, const std::map<std::string, std::string>& values);
    static void LogAdRevenue(const AppsFlyerAdRevenue& revenue, const std::map<std::string, std::string>& values);
    static void SetUninstallToken(std::string_view token);
    static std::string DeviceId();
    /// AppsFlyer's name for a mediation platform, whose case does not matter; "Custom" for one that it does not know.
    static std::string MediationNetwork(std::string_view platform);

    static void SetPurchaseSandbox(bool sandbox);
    static void SetUninstallSandbox(bool sandbox);
    static void SetDebugLogs(bool enabled);

    /// What the desktop's service does: `Fail` makes `SendEvent` throw and the conversion data fail, `StaySilent` sends
    /// no conversion data.
    static void SetBehaviour(Behaviour behaviour);
    static void SetConversionData(EventParameters data);
};

}  // namespace Platform
