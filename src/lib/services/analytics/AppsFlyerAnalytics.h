#pragma once

#include <string>

#include "lib/services/analytics/BaseAnalytics.h"

namespace Velloria::Analytics {

/// Starts AppsFlyer and reports to it. Purchases reach it through its own connector to the store.
class AppsFlyerAnalytics : public BaseAnalytics {
public:
    AppsFlyerAnalytics(std::string devKey, std::string appId, std::shared_ptr<Session::IStatsService> stats);

    /// Throws without keys, or when somebody else has started AppsFlyer.
    void Initialize() override;
    void SetUserProperty(std::string_view, const EventValue&) override {}
    void LogAdRevenue(const AdRevenue& revenue) override;
    void LogPurchase(const PurchaseRevenue&) override {}

protected:
    void LogEventImplementation(std::string_view eventName, const EventParameters& data) override;

private:
    std::string _devKey;
    std::string _appId;
};

}  // namespace Velloria::Analytics
