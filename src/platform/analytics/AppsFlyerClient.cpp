#include "platform/analytics/AppsFlyerClient.h"

#include <stdexcept>

#include "engine/tasks/MainThread.h"
#include "platform/base/PerRun.h"
#include "platform/consent/ConsentedCalls.h"

namespace Platform {
namespace {

struct State {
    ConsentedCalls calls{"appsflyer"};
    Behaviour behaviour = Behaviour::Answer;
    EventParameters conversionData{{"af_status", "Organic"}, {"is_first_launch", true}};
    IAppsFlyerCallbacks* callbacks = nullptr;
    bool isInitialized = false;
};

State& Shared() {
    static PerRun<State> state;
    return state.Get();
}

EventParameters ToParameters(const std::map<std::string, std::string>& values) {
    EventParameters parameters;
    for (const auto& [name, value] : values)
        parameters.Set(name, value);
    return parameters;
}

void ReportConversionData() {
    State& state = Shared();
    if (!state.callbacks) return;
    if (state.behaviour == Behaviour::Answer) state.callbacks->OnConversionData(state.conversionData);
    if (state.behaviour == Behaviour::Fail) state.callbacks->OnConversionDataFailed("no connection");
}

}  // namespace

bool AppsFlyerClient::IsInitialized() {
    return Shared().isInitialized;
}

void AppsFlyerClient::Initialize(std::string_view, std::string_view appId, IAppsFlyerCallbacks* callbacks) {
    Shared().isInitialized = true;
    Shared().callbacks = callbacks;
    Shared().calls.Send("initialize", appId);
}

void AppsFlyerClient::EnableTcfDataCollection(bool enabled) {
    Shared().calls.SendAnonymous("tcf_data_collection", {}, {{"enabled", enabled}});
}

void AppsFlyerClient::StartPurchaseConnector(const PurchaseConnectorOptions& options) {
    Shared().calls.Send("purchase_connector", {},
                        {{"subscriptions", options.logSubscriptions},
                         {"in_app_purchases", options.logInAppPurchases},
                         {"validation", options.reportValidation}});
}

void AppsFlyerClient::Start() {
    Shared().calls.Send("start");
    Shared().calls.WithConsent([] { MainThread::Post(ReportConversionData); });
}

void AppsFlyerClient::SendEvent(std::string_view name, const std::map<std::string, std::string>& values) {
    if (Shared().behaviour == Behaviour::Fail) throw std::runtime_error("AppsFlyer took no event");
    Shared().calls.Send("event", name, ToParameters(values));
}

void AppsFlyerClient::LogAdRevenue(const AppsFlyerAdRevenue& revenue,
                                   const std::map<std::string, std::string>& values) {
    EventParameters parameters{{"monetization_network", revenue.monetizationNetwork},
                               {"mediation_network", revenue.mediationNetwork},
                               {"currency", revenue.currency},
                               {"revenue", revenue.revenue}};
    for (const auto& [name, value] : values)
        parameters.Set(name, value);
    Shared().calls.Send("ad_revenue", {}, parameters);
}

void AppsFlyerClient::SetUninstallToken(std::string_view token) {
    Shared().calls.Send("uninstall_token", {}, {{"length", static_cast<std::int32_t>(token.size())}});
}

std::string AppsFlyerClient::DeviceId() {
    return "desktop";
}

std::string AppsFlyerClient::MediationNetwork(std::string_view platform) {
    const Culture culture = Culture::Invariant();
    for (const char* name : {"IronSource", "ApplovinMax", "GoogleAdMob", "Fyber", "Appodeal", "Admost", "Topon",
                             "Tradplus", "Yandex", "ChartBoost", "Unity", "ToponPte", "DirectMonetization"}) {
        if (culture.ToLower(name) == culture.ToLower(platform)) return name;
    }
    return "Custom";
}

void AppsFlyerClient::SetPurchaseSandbox(bool sandbox) {
    Shared().calls.SendAnonymous("purchase_sandbox", {}, {{"enabled", sandbox}});
}
void AppsFlyerClient::SetUninstallSandbox(bool sandbox) {
    Shared().calls.SendAnonymous("uninstall_sandbox", {}, {{"enabled", sandbox}});
}
void AppsFlyerClient::SetDebugLogs(bool enabled) {
    Shared().calls.SendAnonymous("debug_logs", {}, {{"enabled", enabled}});
}

void AppsFlyerClient::SetBehaviour(Behaviour behaviour) {
    Shared().behaviour = behaviour;
}
void AppsFlyerClient::SetConversionData(EventParameters data) {
    Shared().conversionData = std::move(data);
}

}  // namespace Platform
