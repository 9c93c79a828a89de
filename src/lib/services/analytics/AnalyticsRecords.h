#pragma once

#include <optional>
#include <string>

#include "engine/time/TimeSpan.h"
#include "lib/services/json/JsonFields.h"

namespace Velloria::Analytics {

/// One advert impression.
struct AdImpression {
    std::string country;
    std::string adUnit;
    std::string placement;
    std::string adType;
    std::string revenuePrecision;
    std::string networkPlacement;
    std::string dspName;
    double revenue = 0;
    std::string networkName;
    std::string mediationId;
};

/// What one shown advert earned.
struct AdRevenue {
    double revenue = 0;
    /// The mediation platform, such as "ApplovinMax".
    std::string platform;
    std::string currency;
    std::string adUnitName;
    std::string adType;
    std::string networkName;
    std::string demandSource;
    std::string placement;
    std::string revenuePrecision;
    std::string networkPlacement;
    std::string country;

    void Describe(JsonUtility::JsonFields& fields);
};

/// One store purchase.
struct PurchaseRevenue {
    std::string productId;
    std::string orderId;
    double price = 0;
    std::string currencyCode;

    /// "product (order): price currency"
    std::string ToString() const;
    /// Leaves the order id out: the description serves logs only.
    void Describe(JsonUtility::JsonFields& fields);
};

/// A level or stage begins.
struct ProgressionStart {
    std::string eventName;
    std::string previousEventName;
    int difficulty = 0;
};

/// A level or stage ends.
struct ProgressionEnd {
    ProgressionEnd(std::string name, bool success, int seconds)
        : eventName(std::move(name)), successfulCompletion(success), duration(seconds) {}
    ProgressionEnd(std::string name, bool success, TimeSpan span)
        : ProgressionEnd(std::move(name), success, static_cast<int>(span.TotalSeconds())) {}

    std::string eventName;
    bool successfulCompletion = false;
    /// Whole seconds
    int duration = 0;
};

enum class TutorialState { Finished = -2, Started = -1, Skipped = 0, Progressing = 1 };

/// A step of the tutorial, counted from 1, or its start or end.
class TutorialProgress {
public:
    explicit TutorialProgress(int step) : _step(step) {}
    explicit TutorialProgress(TutorialState state) : _step(static_cast<int>(state)) {}

    static TutorialProgress TutorialStarted() { return TutorialProgress(TutorialState::Started); }
    static TutorialProgress TutorialFinished() { return TutorialProgress(TutorialState::Finished); }
    static TutorialProgress TutorialSkipped() { return TutorialProgress(TutorialState::Skipped); }
    /// Throws `std::invalid_argument` below 1.
    static TutorialProgress TutorialStepProgress(int step);

    int Step() const { return _step; }
    TutorialState State() const;

private:
    int _step;
};

/// An active remote experiment and the variant that this player sees.
struct ExperimentInfo {
    std::string experimentId;
    std::string variantId;

    void Describe(JsonUtility::JsonFields& fields);
    bool operator==(const ExperimentInfo&) const = default;
};

enum class ExperimentAssignmentStatus { Assigned, Changed, Unassigned };

}  // namespace Velloria::Analytics
