/*
 * Starts the AppsFlyer client and passes events and ad revenue on to it as texts. `Initialize`
 * checks the keys, sets the client up and starts it as the last step. Events come through
 * `BaseAnalytics::LogEvent`, which has already added the active experiments, while ad revenue
 * takes its own path to the client and has to add them itself.
 */
#include "lib/services/analytics/AppsFlyerAnalytics.h"

#include <stdexcept>

#include "lib/services/analytics/AppsFlyerCallbackReceiver.h"
#include "lib/services/analytics/AppsFlyerUninstallTracking.h"
#include "platform/analytics/AppsFlyerClient.h"

namespace Velloria::Analytics {

using Platform::AppsFlyerClient;

AppsFlyerAnalytics::AppsFlyerAnalytics(std::string devKey, std::string appId,
                                       std::shared_ptr<Session::IStatsService> stats)
    : BaseAnalytics(std::move(stats)), _devKey(std::move(devKey)), _appId(std::move(appId)) {}

void AppsFlyerAnalytics::Initialize() {
    // One empty key is enough to throw. Both checks stand before the first call that changes the
    // client, so a throw leaves it as it was.
    if (_devKey.empty() || _appId.empty()) throw std::runtime_error("AppsFlyerAnalytics needs keys to be initialized");
    if (AppsFlyerClient::IsInitialized()) {
        throw std::runtime_error(
            "AppsFlyerAnalytics has already been initialized, remove any custom initialization logic");
    }
    // The receiver is handed over here, so it is in place before `Start` can bring an answer.
    AppsFlyerClient::Initialize(_devKey, _appId, &AppsFlyerCallbackReceiver::Instance());
    AppsFlyerClient::EnableTcfDataCollection(true);
    AppsFlyerClient::StartPurchaseConnector(
        {.logSubscriptions = true, .logInAppPurchases = true, .reportValidation = true});
    AppsFlyerUninstallTracking::Initialize();
    // Comes last, so that the choice on consent data, the purchase connector and the uninstall
    // tracking are set up before the client begins to report.
    AppsFlyerClient::Start();
}

void AppsFlyerAnalytics::LogEventImplementation(std::string_view eventName, const EventParameters& data) {
    AppsFlyerClient::SendEvent(eventName, data.ToTexts());
}

void AppsFlyerAnalytics::LogAdRevenue(const AdRevenue& revenue) {
    EventParameters values{{"ad_unit", revenue.adUnitName},
                           {"placement", revenue.placement},
                           {"ad_type", revenue.adType},
                           {"revenue_precision", revenue.revenuePrecision},
                           {"network_placement", revenue.networkPlacement}};
    // An unknown country is left out rather than sent as an empty text.
    if (!revenue.country.empty()) values.Set("country", revenue.country);
    // The names begin with "exp_", so they cannot clash with the fixed keys above.
    for (const auto& [name, variant] : ExperimentProperties())
        values.Set(name, variant);
    AppsFlyerClient::LogAdRevenue({.monetizationNetwork = revenue.networkName,
                                   .mediationNetwork = AppsFlyerClient::MediationNetwork(revenue.platform),
                                   .currency = revenue.currency,
                                   .revenue = revenue.revenue},
                                  values.ToTexts());
}

}  // namespace Velloria::Analytics
