#pragma once

#include <functional>
#include <memory>

#include "lib/services/analytics/IAnalytics.h"
#include "lib/services/storage/Storage.h"

namespace Velloria::Analytics {

/// Passes every call on to all back ends, in their order. What one of them throws is logged; the others go on. Keeps
/// the active experiments between runs and reports which of them are new, changed or gone.
class MultipleAnalyticsService : public IAnalyticsService {
public:
    using Experiments = std::vector<ExperimentInfo>;

    MultipleAnalyticsService(std::vector<std::unique_ptr<IAnalyticsService>> backEnds,
                             std::unique_ptr<Storage::IStorage<Experiments>> experiments);

    using IAnalytics::LogEvent;
    void Initialize() override;
    void SetUserProperty(std::string_view name, const EventValue& value) override;
    void LogEvent(std::string_view eventName, const EventParameters& data) override;
    void LogAdRevenue(const AdRevenue& revenue) override;
    void LogAdImpression(const AdImpression& impression) override;
    void LogPurchase(const PurchaseRevenue& purchase) override;
    void LogTutorialProgress(const TutorialProgress& progress) override;
    void LogProgressionStart(const ProgressionStart& start) override;
    void LogProgressionEnd(const ProgressionEnd& end) override;
    void SetActiveExperiments(const Experiments& experiments) override;
    void LogExperimentAssignment(const ExperimentInfo& experiment, ExperimentAssignmentStatus status) override;
    void OnAdsInitializationFinished() override;

private:
    void ForEach(std::string_view operation, const std::function<void(IAnalyticsService&)>& call);

    std::vector<std::unique_ptr<IAnalyticsService>> _backEnds;
    std::unique_ptr<Storage::IStorage<Experiments>> _experiments;
};

}  // namespace Velloria::Analytics
