#pragma once

#include <functional>
#include <string>

#include "lib/services/analytics/BaseAnalytics.h"

namespace Velloria::Analytics {

/// Writes every call as a line: "[Analytics] LogEvent: […]" with the arguments as JSON. For developers who build a
/// service of their own; the game does not use it.
class DebugLoggingAnalytics : public BaseAnalytics {
public:
    using Logger = std::function<void(const std::string& line)>;

    DebugLoggingAnalytics(Logger logger, std::shared_ptr<Session::IStatsService> stats)
        : BaseAnalytics(std::move(stats)), _logger(std::move(logger)) {}

    void Initialize() override { Write("Initialize", {}); }
    void SetUserProperty(std::string_view name, const EventValue& value) override;
    void LogAdRevenue(const AdRevenue& revenue) override;
    void LogPurchase(const PurchaseRevenue& purchase) override;

protected:
    void LogEventImplementation(std::string_view eventName, const EventParameters& data) override;

private:
    void Write(std::string_view operation, const std::string& arguments) {
        _logger("[Analytics] " + std::string(operation) + ": [" + arguments + "]");
    }

    Logger _logger;
};

}  // namespace Velloria::Analytics
