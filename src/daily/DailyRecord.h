#pragma once

#include <array>
#include <cstddef>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

/// The money that a task, or all three, bring today.
struct DailyReward {
    /// Before doubling.
    double amount = 0;
    /// The player has done what it is for.
    bool completed = false;
    bool boosted = false;
    bool collected = false;

    double Payout() const { return boosted ? 2 * amount : amount; }
    bool IsWaiting() const { return completed && !collected; }
};

/// All that the save file says about the daily tasks, but for what each task keeps itself.
struct DailyRecord {
    static constexpr std::size_t DAILIES_MAX_COUNT = 3;
    /// Stands in place of a slot for the bonus of all three.
    static constexpr std::size_t AllThree = DAILIES_MAX_COUNT;

    /// Of the last draw.
    LocalTime date;
    /// 1 before the first draw.
    int dayNumber = 1;
    /// The lists of the day could be read.
    bool hasTasks = false;
    /// By slot.
    std::array<int, DAILIES_MAX_COUNT> challenges{};
    std::array<DailyReward, DAILIES_MAX_COUNT + 1> rewards{};

    /// Ever, as the two below.
    int completedCount = 0;
    double earned = 0;
    int bestSeries = 0;
    int currentSeries = 0;
    /// The last day on which all three were completed.
    LocalTime completedDate;

    static DailyRecord Read();
    void Save() const;

    bool IsFirstDay() const { return dayNumber <= 2; }
    /// The tasks were drawn on that day, or so little after it that a journey to the west explains it.
    bool HoldsOn(LocalTime today) const { return today <= date && date <= today.AddDays(2); }
    /// Of today's tasks.
    int CountCompleted() const;
    /// Moves on to another day, and ends a series that has a gap.
    void BeginDay(LocalTime today);
    /// Nothing of them is completed, doubled or collected.
    void SetRewards(const std::array<double, DAILIES_MAX_COUNT>& amounts);
    /// The last of the three also completes the bonus and adds the day to the series.
    void Complete(std::size_t slot);
};

}  // namespace Korvane::Tessivar::Game
