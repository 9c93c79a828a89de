#pragma once

#include <string>

#include "lib/services/analytics/BaseAnalytics.h"

namespace Velloria::Analytics {

/// Starts DevToDev and reports to it: the events of the allow-list, or all of them.
class DtdAnalytics : public BaseAnalytics {
public:
    DtdAnalytics(std::string appKey, bool enableLogs, bool ignoreAllowlist,
                 std::shared_ptr<Session::IStatsService> stats);

    /// Throws when AppsFlyer was not started before: its device id links the two services.
    void Initialize() override;
    void SetUserProperty(std::string_view name, const EventValue& value) override;
    void LogAdRevenue(const AdRevenue& revenue) override;
    void LogPurchase(const PurchaseRevenue& purchase) override;
    void LogTutorialProgress(const TutorialProgress& progress) override;
    void LogProgressionStart(const ProgressionStart& start) override;
    void LogProgressionEnd(const ProgressionEnd& end) override;

protected:
    void LogEventImplementation(std::string_view eventName, const EventParameters& data) override;

private:
    std::string _appKey;
    bool _enableLogs;
    bool _ignoreAllowlist;
};

}  // namespace Velloria::Analytics
