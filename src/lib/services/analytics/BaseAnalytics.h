#pragma once

#include <memory>

#include "lib/services/analytics/IAnalytics.h"
#include "lib/services/session/StatsService.h"

namespace Velloria::Analytics {

/// Base of the back ends: adds the active experiments to every event, and turns records that a service has no call of
/// its own for into events.
class BaseAnalytics : public IAnalyticsService {
public:
    explicit BaseAnalytics(std::shared_ptr<Session::IStatsService> stats) : _stats(std::move(stats)) {}

    using IAnalytics::LogEvent;
    void LogEvent(std::string_view eventName, const EventParameters& data) final;
    void LogAdImpression(const AdImpression& impression) override;
    void LogExperimentAssignment(const ExperimentInfo& experiment, ExperimentAssignmentStatus status) override;
    void LogTutorialProgress(const TutorialProgress& progress) override;
    void LogProgressionStart(const ProgressionStart& start) override;
    void LogProgressionEnd(const ProgressionEnd& end) override;
    void SetActiveExperiments(const std::vector<ExperimentInfo>& experiments) override;
    void OnAdsInitializationFinished() override {}

protected:
    virtual void LogEventImplementation(std::string_view eventName, const EventParameters& data) = 0;
    /// "exp_" and the experiment's id, with the variant.
    const EventParameters& ExperimentProperties() const { return _experimentProperties; }

private:
    std::shared_ptr<Session::IStatsService> _stats;
    EventParameters _experimentProperties;
};

}  // namespace Velloria::Analytics
