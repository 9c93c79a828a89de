/*
 * Holds the rules and steps of a company's unique project. An offer is accepted, its stages are
 * started one by one against a deadline, and the last one completes the project; a wait leads to
 * the next offer. The Can... methods decide whether a step is allowed, while the steps only set
 * fields, so the caller has to ask first. Two clocks run side by side: StatusEndTime for the
 * status and EndStageTime for the stage.
 */
#include "business/construction/ConstructionUniqueProject.h"

#include <algorithm>

#include "core/TimeFormatter.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"
#include "save/Limits.h"
#include "shell/developer/CheatsConfig.h"

namespace Korvane::Tessivar::Game {

using enum UniqueProjectStatus;

namespace {

int ProjectCount() {
    return static_cast<int>(Settings::ConstructionBuildings->uniqueProjects.size());
}

}  // namespace

const UniqueProjectValues& ConstructionUniqueProject::Values() const {
    return Settings::ConstructionBuildings->uniqueProjects.at(static_cast<std::size_t>(Id));
}

// A stage counts from its start: with CurrentStage 2 and that stage started, stages 0, 1 and 2 are
// summed. In statuses other than these two the loop never runs and the result is 0.
double ConstructionUniqueProject::SpentOnStages() const {
    if (Status == Completed) return Values().Cost().Value();
    double money = 0;
    for (int stage = 0; Status == UnderConstruction && stage < CurrentStage + (IsStageStarted ? 1 : 0); ++stage)
        money += Stage(stage).Cost().Value();
    return money;
}

double ConstructionUniqueProject::StageProgress() const {
    // Worked out before the status is checked, so Id and CurrentStage must be valid even when no
    // stage runs. With 2 of 8 hours left this is 0.25, and the progress 0.75.
    const double left = TimeFormatter::GetRemainingTime(EndStageTime) / Stage(CurrentStage).Duration();
    return IsStageRunning() ? std::max(0.0, 1 - left) : 0;
}

std::optional<Period> ConstructionUniqueProject::StatusPeriod() const {
    if (Status == UnderConstruction)
        return Period::Until(true, StatusEndTime, TimeSpan::FromHours(Values().DeadlineTime));
    if (Status == Offer) return Period::Until(true, StatusEndTime, OfferTime);
    return Period::Until(Status == WaitForOffer, StatusEndTime, WaitForOfferTime);
}

std::optional<Period> ConstructionUniqueProject::StagePeriod() const {
    // A stage that would end exactly at the deadline is too late as well.
    if (!IsStageRunning() || EndStageTime >= StatusEndTime) return std::nullopt;
    return Period::Until(true, EndStageTime, Stage(CurrentStage).Duration());
}

// A running stage counts with its remaining time, a waiting one in full: 2 hours left and later
// stages of 6 and 4 hours make 12.
TimeSpan ConstructionUniqueProject::TimeNeeded() const {
    TimeSpan needed = IsStageStarted ? TimeFormatter::GetRemainingTime(EndStageTime) : Stage(CurrentStage).Duration();
    for (int stage = CurrentStage + 1; stage < StageCount(); ++stage)
        needed += Stage(stage).Duration();
    return needed;
}

bool ConstructionUniqueProject::IsInTime() const {
    return Clock::UtcNow() + TimeNeeded() < StatusEndTime;
}

// Those 12 hours shrink to 3, so a deadline 5 hours away is in reach although IsInTime is false.
bool ConstructionUniqueProject::IsInReach() const {
    return Clock::UtcNow() + TimeNeeded() * (1.0 / BoostFactor) < StatusEndTime;
}

bool ConstructionUniqueProject::CanStartStage() const {
    return IsStageWaiting() && Clock::UtcNow() < StatusEndTime;
}

bool ConstructionUniqueProject::CanBoostStage() const {
    return IsStageRunning() && Clock::UtcNow() < EndStageTime && IsInReach() && (!IsBoosted || CheatsConfig::SkipAd);
}

bool ConstructionUniqueProject::CanReroll() const {
    return Status == Offer && (RerollEndTime <= Clock::UtcNow() || CheatsConfig::SkipAd);
}

void ConstructionUniqueProject::Repair() {
    // Only ever grows the list; the new entries are 0.
    if (std::ssize(BuildCount) < ProjectCount()) BuildCount.resize(static_cast<std::size_t>(ProjectCount()));
    for (int& count : BuildCount)
        DataBase::KeepCountSound(count);
    // Must come before the stage is clamped, because StageCount looks Id up in the catalogue and
    // would throw on a bad one.
    if (Id < 0 || Id >= ProjectCount() || Status < Inactive || Status > Completed) {
        Log::Warning("A unique project that the catalogue does not have is dropped: " + std::to_string(Id));
        Status = Inactive;
        Id = 0;
    }
    CurrentStage = std::clamp(CurrentStage, 0, StageCount() - 1);
    // Clears a started flag left over in any status but UnderConstruction; the boost flag depends
    // on it and follows.
    IsStageStarted = IsStageRunning();
    IsBoosted = IsBoosted && IsStageStarted;
}

// Resets the stage fields on which Accept and StartStage rely. RerollEndTime, BuildCount and
// OfferShown stay as they are.
void ConstructionUniqueProject::SetOffer(int id, UtcTime until) {
    Status = Offer;
    StatusEndTime = until;
    Id = id;
    CurrentStage = 0;
    IsStageStarted = IsBoosted = false;
    EndStageTime = {};
}

void ConstructionUniqueProject::SetAnotherOffer(UtcTime until) {
    // The remainder wraps past the last id: with 5 projects, id 3 and a step of 3 give 6 % 5 = 1.
    // A step below the project count cannot lead back to the same id.
    SetOffer((Id + Random::Integer(1, ProjectCount())) % ProjectCount(), until);
}

void ConstructionUniqueProject::SetWaitForOfferStatus() {
    Status = WaitForOffer;
    StatusEndTime = Clock::UtcNow() + WaitForOfferTime;
    OfferShown = false;
}

void ConstructionUniqueProject::Accept() {
    Status = UnderConstruction;
    StatusEndTime = Clock::UtcNow().AddHours(Values().DeadlineTime);
    OfferShown = false;
}

void ConstructionUniqueProject::StartStage() {
    IsStageStarted = true;
    EndStageTime = Clock::UtcNow() + Stage(CurrentStage).Duration();
}

// With 8 hours left the stage now ends in 2. The flag is what makes CanBoostStage refuse a second
// boost.
void ConstructionUniqueProject::BoostStage() {
    EndStageTime = Clock::UtcNow() + TimeFormatter::GetRemainingTime(EndStageTime) * (1.0 / BoostFactor);
    IsBoosted = true;
}

// The next stage does not start by itself but waits for StartStage. Of three stages, 0 and 1 move
// the index on; after stage 2 it stays there and the status changes.
void ConstructionUniqueProject::CompleteStage() {
    IsStageStarted = IsBoosted = false;
    if (CurrentStage + 1 < StageCount()) {
        ++CurrentStage;
    } else {
        Status = Completed;
    }
}

}  // namespace Korvane::Tessivar::Game
