/*
 * Gives the back ends their common path for events. The methods for impressions, experiments,
 * tutorials and progression turn a record into a name with parameters and call `LogEvent`, which
 * adds the active experiments and hands the result to the back end's `LogEventImplementation`.
 * `SetActiveExperiments` decides what is added from then on.
 */
#include "lib/services/analytics/BaseAnalytics.h"

#include "engine/text/Format.h"
#include "lib/services/analytics/AnalyticsVocabulary.h"

namespace Velloria::Analytics {
namespace {

std::string_view ToText(ExperimentAssignmentStatus status) {
    switch (status) {
        case ExperimentAssignmentStatus::Assigned:
            return "assigned";
        case ExperimentAssignmentStatus::Changed:
            return "changed";
        case ExperimentAssignmentStatus::Unassigned:
            return "unassigned";
    }
    // Reached only by a value outside the enum. With no `default` in the switch, compilers can
    // warn when a new status is not handled.
    return {};
}

}  // namespace

void BaseAnalytics::LogEvent(std::string_view eventName, const EventParameters& data) {
    // With no active experiment the caller's parameters go on without a copy.
    if (_experimentProperties.IsEmpty()) return LogEventImplementation(eventName, data);
    // The parameters arrive as const, so the experiments are added to a copy and the caller's set
    // stays unchanged.
    EventParameters all = data;
    for (const auto& [name, variant] : _experimentProperties)
        all.Set(name, variant);
    LogEventImplementation(eventName, all);
}

void BaseAnalytics::LogAdImpression(const AdImpression& impression) {
    // The cast drops any fraction, so 1500.9 ms is reported as "1500". Uptime and revenue are both
    // sent as formatted texts, not as numbers.
    const auto uptime = static_cast<std::int64_t>(_stats->SessionDuration().TotalMilliseconds());
    LogEvent(AnalyticsEventNames::Impression, {{"country", impression.country},
                                               {"ad_unit", impression.adUnit},
                                               {"placement", impression.placement},
                                               {"ad_type", impression.adType},
                                               {"revenue_precision", impression.revenuePrecision},
                                               {"network_placement", impression.networkPlacement},
                                               {"dsp_name", impression.dspName},
                                               {"session_id", _stats->SessionId()},
                                               {"session_uptime", FormatInvariant("{0}", uptime)},
                                               {"revenue", FormatInvariant("{0}", impression.revenue)},
                                               {"network_name", impression.networkName},
                                               {"mediation_id", impression.mediationId}});
}

void BaseAnalytics::LogExperimentAssignment(const ExperimentInfo& experiment, ExperimentAssignmentStatus status) {
    // Goes through `LogEvent` like the rest, so besides its own three parameters it carries the
    // experiments active at that moment.
    LogEvent(AnalyticsEventNames::ExperimentAssignment,
             {{"experiment", experiment.experimentId}, {"variant", experiment.variantId}, {"status", ToText(status)}});
}

void BaseAnalytics::LogTutorialProgress(const TutorialProgress& progress) {
    // This name and the two for progression are written out here; `AnalyticsEventNames` has no
    // constants for them.
    LogEvent("tutorial", {{"tutorial_step", progress.Step()}});
}

void BaseAnalytics::LogProgressionStart(const ProgressionStart& start) {
    LogEvent("progression_start", {{"event_name", start.eventName},
                                   {"previous_event_name", start.previousEventName},
                                   {"difficulty", start.difficulty}});
}

void BaseAnalytics::LogProgressionEnd(const ProgressionEnd& end) {
    LogEvent("progression_finish",
             {{"event_name", end.eventName}, {"success", end.successfulCompletion}, {"duration", end.duration}});
}

void BaseAnalytics::SetActiveExperiments(const std::vector<ExperimentInfo>& experiments) {
    // The new list replaces the old one: without this reset, experiments that have ended would
    // still be added to events. An empty list therefore turns the additions off.
    _experimentProperties = {};
    // Experiment "7" with variant "b" becomes the parameter "exp_7" = "b".
    for (const ExperimentInfo& experiment : experiments)
        _experimentProperties.Set("exp_" + experiment.experimentId, experiment.variantId);
}

}  // namespace Velloria::Analytics
