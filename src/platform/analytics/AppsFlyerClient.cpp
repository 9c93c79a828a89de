/*
 * Plays the attribution service on a desktop. The methods share one state object that lasts for
 * one run of the game. What the service is told goes to the recorder in that state: settings such
 * as debug logs go through `SendAnonymous`, data about the player through `Send`. The answer
 * travels the other way: `Start` posts a report, which hands the conversion data to the callbacks
 * that `Initialize` stored, so `Initialize` has to come first.
 */
#include "platform/analytics/AppsFlyerClient.h"

#include <stdexcept>

#include "engine/tasks/MainThread.h"
#include "engine/text/Culture.h"
#include "platform/base/PerRun.h"
#include "platform/consent/ConsentedCalls.h"

namespace Platform {
namespace {

struct AppsFlyerState {
    ConsentedCalls calls{"appsflyer"};
    Behaviour behaviour = Behaviour::Answer;
    // Stays the answer until `SetConversionData` replaces the whole set; the two are not merged.
    EventParameters conversionData{{"af_status", "Organic"}, {"is_first_launch", true}};
    IAppsFlyerCallbacks* callbacks = nullptr;
    bool isInitialized = false;
};

// The state is made at the first use and dropped by `EndRun`, so a reference to it must not be
// kept from one run to the next.
AppsFlyerState& SharedAppsFlyer() {
    static PerRun<AppsFlyerState> state;
    return state.Get();
}

// A map is walked in the order of its names, so the parameters come out sorted, and every value
// becomes a text.
EventParameters ToParameters(const std::map<std::string, std::string>& values) {
    EventParameters parameters;
    for (const auto& [name, value] : values)
        parameters.Set(name, value);
    return parameters;
}

// Reads the state when it runs, not when it was posted, so a behaviour or conversion data set
// shortly after `Start` still counts. `StaySilent` matches neither case.
void ReportConversionData() {
    AppsFlyerState& state = SharedAppsFlyer();
    if (!state.callbacks) return;
    if (state.behaviour == Behaviour::Answer) state.callbacks->OnConversionData(state.conversionData);
    if (state.behaviour == Behaviour::Fail) state.callbacks->OnConversionDataFailed("no connection");
}

}  // namespace

bool AppsFlyerClient::IsInitialized() {
    return SharedAppsFlyer().isInitialized;
}

// The developer key has no parameter name here and stays out of the record. A second call replaces
// the callbacks, which are not owned.
void AppsFlyerClient::Initialize(std::string_view, std::string_view appId, IAppsFlyerCallbacks* callbacks) {
    SharedAppsFlyer().isInitialized = true;
    SharedAppsFlyer().callbacks = callbacks;
    SharedAppsFlyer().calls.Send("initialize", appId);
}

void AppsFlyerClient::EnableTcfDataCollection(bool enabled) {
    SharedAppsFlyer().calls.SendAnonymous("tcf_data_collection", {}, {{"enabled", enabled}});
}

void AppsFlyerClient::StartPurchaseConnector(const PurchaseConnectorOptions& options) {
    SharedAppsFlyer().calls.Send("purchase_connector", {},
                                 {{"subscriptions", options.logSubscriptions},
                                  {"in_app_purchases", options.logInAppPurchases},
                                  {"validation", options.reportValidation}});
}

void AppsFlyerClient::Start() {
    SharedAppsFlyer().calls.Send("start");
    // Posted, so that no callback runs while the caller is still inside `Start`.
    SharedAppsFlyer().calls.WithConsent([] { MainThread::Post(ReportConversionData); });
}

void AppsFlyerClient::SendEvent(std::string_view name, const std::map<std::string, std::string>& values) {
    // Checked before anything is sent, so an event that throws leaves no record. Under
    // `StaySilent` events are recorded as usual.
    if (SharedAppsFlyer().behaviour == Behaviour::Fail) throw std::runtime_error("AppsFlyer took no event");
    SharedAppsFlyer().calls.Send("event", name, ToParameters(values));
}

void AppsFlyerClient::LogAdRevenue(const AppsFlyerAdRevenue& revenue,
                                   const std::map<std::string, std::string>& values) {
    EventParameters parameters{{"monetization_network", revenue.monetizationNetwork},
                               {"mediation_network", revenue.mediationNetwork},
                               {"currency", revenue.currency},
                               {"revenue", revenue.revenue}};
    // Set after the fixed four, so a caller's value named "currency" replaces the one from
    // `revenue` but keeps its place.
    for (const auto& [name, value] : values)
        parameters.Set(name, value);
    SharedAppsFlyer().calls.Send("ad_revenue", {}, parameters);
}

void AppsFlyerClient::SetUninstallToken(std::string_view token) {
    // Only the token's length is recorded, never the token. The cast is needed because
    // `std::size_t` fits several constructors of `EventValue` equally well.
    SharedAppsFlyer().calls.Send("uninstall_token", {}, {{"length", static_cast<std::int32_t>(token.size())}});
}

std::string AppsFlyerClient::DeviceId() {
    return "desktop";
}

std::string AppsFlyerClient::MediationNetwork(std::string_view platform) {
    const Culture culture = Culture::Invariant();
    for (const char* name : {"IronSource", "ApplovinMax", "GoogleAdMob", "Fyber", "Appodeal", "Admost", "Topon",
                             "Tradplus", "Yandex", "ChartBoost", "Unity", "ToponPte", "DirectMonetization"}) {
        // The invariant culture keeps the match independent of the player's language. Whole names
        // are compared and the list's spelling is returned: "applovinmax" gives "ApplovinMax",
        // while "applovin" falls through to "Custom".
        if (culture.ToLower(name) == culture.ToLower(platform)) return name;
    }
    return "Custom";
}

void AppsFlyerClient::SetPurchaseSandbox(bool sandbox) {
    SharedAppsFlyer().calls.SendAnonymous("purchase_sandbox", {}, {{"enabled", sandbox}});
}
void AppsFlyerClient::SetUninstallSandbox(bool sandbox) {
    SharedAppsFlyer().calls.SendAnonymous("uninstall_sandbox", {}, {{"enabled", sandbox}});
}
void AppsFlyerClient::SetDebugLogs(bool enabled) {
    SharedAppsFlyer().calls.SendAnonymous("debug_logs", {}, {{"enabled", enabled}});
}

void AppsFlyerClient::SetBehaviour(Behaviour behaviour) {
    SharedAppsFlyer().behaviour = behaviour;
}
void AppsFlyerClient::SetConversionData(EventParameters data) {
    SharedAppsFlyer().conversionData = std::move(data);
}

}  // namespace Platform
