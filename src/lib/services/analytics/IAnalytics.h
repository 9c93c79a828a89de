#pragma once

#include <string_view>
#include <vector>

#include "lib/services/analytics/AnalyticsRecords.h"
#include "platform/analytics/EventValue.h"

namespace Velloria::Analytics {

using Platform::EventParameters;
using Platform::EventValue;

/// Where the libraries report what happens. `AnalyticsVocabulary.h` has the names they share.
class IAnalytics {
public:
    virtual ~IAnalytics() = default;

    virtual void SetUserProperty(std::string_view name, const EventValue& value) = 0;
    virtual void LogEvent(std::string_view eventName, const EventParameters& data) = 0;
    void LogEvent(std::string_view eventName) { LogEvent(eventName, {}); }
    virtual void LogAdRevenue(const AdRevenue& revenue) = 0;
    virtual void LogAdImpression(const AdImpression& impression) = 0;
    virtual void LogPurchase(const PurchaseRevenue& purchase) = 0;
    virtual void LogTutorialProgress(const TutorialProgress& progress) = 0;
    virtual void LogProgressionStart(const ProgressionStart& start) = 0;
    virtual void LogProgressionEnd(const ProgressionEnd& end) = 0;
    /// All experiments that are active from now on. Every later event carries them.
    virtual void SetActiveExperiments(const std::vector<ExperimentInfo>& experiments) = 0;
    virtual void OnAdsInitializationFinished() = 0;
};

/// A back end, or the service that passes every call on to several of them.
class IAnalyticsService : public IAnalytics {
public:
    using IAnalytics::LogEvent;

    /// Called once the player's consent is settled. Calls that come earlier are passed on all the same.
    virtual void Initialize() = 0;
    virtual void LogExperimentAssignment(const ExperimentInfo& experiment, ExperimentAssignmentStatus status) = 0;
};

}  // namespace Velloria::Analytics
