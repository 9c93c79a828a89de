#pragma once

#include <optional>
#include <vector>

#include "business/construction/ConstructionBuildingsValuesContainer.h"
#include "core/Wait.h"

namespace Korvane::Tessivar::Game {

/// Saved as its number.
enum class UniqueProjectStatus { Inactive = 0, WaitForOffer, Offer, UnderConstruction, Failed, Completed };

/// Where a company stands in the endless round of unique projects: offer, stages against a deadline, sale or failure,
/// and the wait for the next offer. A part of the company's row, and changed through `ConstructionBusiness`.
struct ConstructionUniqueProject {
    static constexpr TimeSpan OfferTime = TimeSpan::FromHours(12);
    static constexpr TimeSpan WaitForOfferTime = TimeSpan::FromHours(24);
    /// The kind of building with which the offers begin.
    static constexpr int ActivationLevel = 5;
    /// Divides the time that a stage has left.
    static constexpr int BoostFactor = 4;

    UniqueProjectStatus Status = UniqueProjectStatus::Inactive;
    /// The end of the wait, the end of the offer or the deadline.
    UtcTime StatusEndTime;
    /// Of the present or the last project.
    int Id = 0;
    /// The one that runs or comes next, from 0.
    int CurrentStage = 0;
    bool IsStageStarted = false;
    UtcTime EndStageTime;
    bool IsBoosted = false;
    UtcTime RerollEndTime;
    /// How often each project was sold.
    std::vector<int> BuildCount;
    bool OfferShown = false;

    const UniqueProjectValues& Values() const;
    const ConstructionWork& Stage(int stage) const { return Values().Stages.at(static_cast<std::size_t>(stage)); }
    int StageCount() const { return static_cast<int>(Values().Stages.size()); }
    bool IsStageComplete(int stage) const { return Status == UniqueProjectStatus::Completed || stage < CurrentStage; }
    bool IsStageRunning() const { return Status == UniqueProjectStatus::UnderConstruction && IsStageStarted; }
    bool IsStageWaiting() const { return Status == UniqueProjectStatus::UnderConstruction && !IsStageStarted; }
    /// The player has something to do: start a stage that is not in vain, or sell.
    bool NeedsPlayer() const { return (IsStageWaiting() && IsInReach()) || Status == UniqueProjectStatus::Completed; }
    /// The materials of the project that is under construction or waits for its sale.
    double SpentOnStages() const;
    /// From 0 to 1; 0 while no stage runs.
    double StageProgress() const;

    /// Up to `StatusEndTime`; nothing for a status that lasts until the player acts.
    std::optional<Period> StatusPeriod() const;
    /// Of the running stage, unless the deadline comes first: then it never completes.
    std::optional<Period> StagePeriod() const;

    /// All stages that are left end before the deadline, if none is sped up and none has to wait for the player.
    bool IsInTime() const;
    /// They could still do so if every one was sped up.
    bool IsInReach() const;
    bool CanStartStage() const;
    /// Only where the project is in reach.
    bool CanBoostStage() const;
    bool CanReroll() const;

    // The steps. They check nothing.

    /// Fits what was read from a save to the catalogue.
    void Repair();
    void SetOffer(int id, UtcTime until);
    /// Any project but the present one.
    void SetAnotherOffer(UtcTime until);
    void SetWaitForOfferStatus();
    void Accept();
    void StartStage();
    void BoostStage();
    /// After the last one the project is completed.
    void CompleteStage();

private:
    /// What the current stage still takes, and the later ones.
    TimeSpan TimeNeeded() const;
};

}  // namespace Korvane::Tessivar::Game
