/*
 * Fans each analytics call out to the back ends through ForEach, which keeps a failing one from
 * stopping the rest. Experiments are the one thing with state: SetActiveExperiments compares the
 * new list with the stored one, reports the differences and then stores the new list. Initialize
 * starts the back ends first and then gives them the list stored by an earlier call.
 */
#include "lib/services/analytics/MultipleAnalyticsService.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace Velloria::Analytics {
namespace {

// The pointer leads into the given vector and is good only while that vector lives unchanged. Null
// means the id is not there; with duplicate ids the first one counts.
const ExperimentInfo* Find(const std::vector<ExperimentInfo>& experiments, const std::string& id) {
    const auto found = std::find_if(experiments.begin(), experiments.end(),
                                    [&](const ExperimentInfo& experiment) { return experiment.experimentId == id; });
    return found == experiments.end() ? nullptr : &*found;
}

}  // namespace

MultipleAnalyticsService::MultipleAnalyticsService(std::vector<std::unique_ptr<IAnalyticsService>> backEnds,
                                                   std::unique_ptr<Storage::IStorage<Experiments>> experiments)
    : _backEnds(std::move(backEnds)), _experiments(std::move(experiments)) {}

void MultipleAnalyticsService::ForEach(std::string_view operation,
                                       const std::function<void(IAnalyticsService&)>& call) {
    for (const auto& backEnd : _backEnds) {
        // The try sits inside the loop, so a throw costs one back end this one call and the next
        // still gets its turn. Only exceptions derived from std::exception are held back. The
        // operation name serves the log alone.
        try {
            call(*backEnd);
        } catch (const std::exception& error) {
            Log::Error("[Analytics] " + std::string(operation) + " failed: " + error.what());
        }
    }
}

void MultipleAnalyticsService::Initialize() {
    ForEach("Initialize", [](IAnalyticsService& backEnd) { backEnd.Initialize(); });
    // The back ends do not get the list from storage themselves, so it is handed to them here. It
    // is compared with the same stored list, so no assignment is reported again at each start.
    SetActiveExperiments(_experiments->Load());
}

void MultipleAnalyticsService::SetUserProperty(std::string_view name, const EventValue& value) {
    ForEach("SetUserProperty", [&](IAnalyticsService& backEnd) { backEnd.SetUserProperty(name, value); });
}
void MultipleAnalyticsService::LogEvent(std::string_view eventName, const EventParameters& data) {
    ForEach("LogEvent", [&](IAnalyticsService& backEnd) { backEnd.LogEvent(eventName, data); });
}
void MultipleAnalyticsService::LogAdRevenue(const AdRevenue& revenue) {
    ForEach("LogAdRevenue", [&](IAnalyticsService& backEnd) { backEnd.LogAdRevenue(revenue); });
}
void MultipleAnalyticsService::LogAdImpression(const AdImpression& impression) {
    ForEach("LogAdImpression", [&](IAnalyticsService& backEnd) { backEnd.LogAdImpression(impression); });
}
void MultipleAnalyticsService::LogPurchase(const PurchaseRevenue& purchase) {
    ForEach("LogPurchase", [&](IAnalyticsService& backEnd) { backEnd.LogPurchase(purchase); });
}
void MultipleAnalyticsService::LogTutorialProgress(const TutorialProgress& progress) {
    ForEach("LogTutorialProgress", [&](IAnalyticsService& backEnd) { backEnd.LogTutorialProgress(progress); });
}
void MultipleAnalyticsService::LogProgressionStart(const ProgressionStart& start) {
    ForEach("LogProgressionStart", [&](IAnalyticsService& backEnd) { backEnd.LogProgressionStart(start); });
}
void MultipleAnalyticsService::LogProgressionEnd(const ProgressionEnd& end) {
    ForEach("LogProgressionEnd", [&](IAnalyticsService& backEnd) { backEnd.LogProgressionEnd(end); });
}
void MultipleAnalyticsService::OnAdsInitializationFinished() {
    ForEach("OnAdsInitializationFinished", [](IAnalyticsService& backEnd) { backEnd.OnAdsInitializationFinished(); });
}
void MultipleAnalyticsService::LogExperimentAssignment(const ExperimentInfo& experiment,
                                                       ExperimentAssignmentStatus status) {
    ForEach("LogExperimentAssignment",
            [&](IAnalyticsService& backEnd) { backEnd.LogExperimentAssignment(experiment, status); });
}

void MultipleAnalyticsService::SetActiveExperiments(const Experiments& experiments) {
    // First of all, so that the reports below carry the new experiments already.
    ForEach("SetActiveExperiments", [&](IAnalyticsService& backEnd) { backEnd.SetActiveExperiments(experiments); });

    // Must be read before the Save below, or the new list would be compared with itself and no
    // change found.
    const Experiments stored = _experiments->Load();
    for (const ExperimentInfo& experiment : experiments) {
        // Experiments are matched by id, then compared by variant. With X in variant 1 and Y
        // stored, and X in variant 2 and Z given, X is reported as Changed, Z as Assigned and, in
        // the second loop, Y as Unassigned.
        const ExperimentInfo* old = Find(stored, experiment.experimentId);
        if (!old) {
            LogExperimentAssignment(experiment, ExperimentAssignmentStatus::Assigned);
        } else if (old->variantId != experiment.variantId) {
            LogExperimentAssignment(experiment, ExperimentAssignmentStatus::Changed);
        }
    }
    for (const ExperimentInfo& old : stored) {
        // Carries the stored record, and so the variant the player had, since the new list has
        // none for it.
        if (!Find(experiments, old.experimentId)) LogExperimentAssignment(old, ExperimentAssignmentStatus::Unassigned);
    }
    // Saved even when a back end failed to report, as ForEach has swallowed that error; the change
    // is not reported to it again.
    _experiments->Save(experiments);
}

}  // namespace Velloria::Analytics
