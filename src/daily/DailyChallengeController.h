#pragma once

#include <cstddef>
#include <functional>
#include <optional>

#include "daily/DailyCatalogue.h"
#include "daily/DailyRecord.h"
#include "engine/scene/Component.h"
#include "shell/payment/RewardOffer.h"

namespace Korvane::Tessivar::Game {

/// Runs the daily tasks: draws three for each local date, notes their completion and pays their rewards. What is not
/// collected by midnight is lost. It stands in the game scene, after the clicker and the toast.
///
/// A slot is 0 to 2, or `AllThree` for the bonus.
class DailyChallengeController : public Component {
public:
    static constexpr std::size_t AllThree = DailyRecord::AllThree;
    static constexpr int TicketBoostPrice = 1;
    static inline Ref<DailyChallengeController> Instance;

    /// Anything that the daily screen shows has changed.
    Event<> DailyUpdated;
    /// The task's completion is saved.
    static inline Event<const DailyChallenge&> DailyCompleted;

    const DailyCatalogue& Catalogue() const { return *_catalogue; }
    /// Today's, by slot. None while a draw could not be saved.
    const DailyCatalogue::Tasks& ActiveChallenges() const { return _activeChallenges; }
    const DailyRecord& Record() const { return _record; }
    int GetCompletedCount() const { return _record.CountCompleted(); }
    /// The rewards that wait, the bonus among them.
    int NotCollectedChallenges() const;
    /// The series that runs is the best one.
    bool ActiveBestSeries() const;
    /// Until the next draw.
    static TimeSpan TimeLeft();

    /// It is today's, completed and not collected.
    bool CanCollect(std::size_t slot) const;
    /// False, and nothing is paid, when that is not possible or cannot be saved.
    bool CollectReward(std::size_t slot);
    /// Doubles what `CollectReward` will pay, once. It holds for this draw only.
    RewardOffer BoostOffer(std::size_t slot);

    /// Draws the day's tasks again.
    void ForceResetDailies();

    /// The save file is about to be loaded anew: stops counting until it is.
    void LetTasksGo();

    void OnCreated() override;

private:
    void LoadGame();
    void CheckDayTime();
    void SetDailies();
    void SelectAvailableChallenges();
    void LoadPreviousChallenges();
    /// Draws a task for each slot that has none, and saves them with the record. When that fails, there are no tasks.
    void FillSlots(DailyRecord record);
    double GenerateReward();
    void CountProgress();
    void SetCompletedFlag(std::size_t slot);
    bool IsToday() const;
    /// Saves a change of the record and announces it, or takes it back. May be the `write` of a payment.
    bool Change(const std::function<void(DailyRecord&)>& change);
    void ResetTasks();
    void Announce();

    std::optional<DailyCatalogue> _catalogue;
    DailyCatalogue::Tasks _activeChallenges;
    DailyRecord _record;
    RandomGenerator _chance{0};
    /// Changes whenever the slots get other tasks.
    int _drawNumber = 0;
    bool _isGameLoaded = false;
};

}  // namespace Korvane::Tessivar::Game
