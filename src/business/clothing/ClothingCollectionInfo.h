#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::DataBase {
template <class Row>
class Columns;
}

namespace Korvane::Tessivar::Game {

namespace Taxes {
class ITax;
}

/// The row of a collection: first an offer in one of the brand's slots, and from its launch a source of income.
struct ClothingCollectionInfo {
    /// The `Slot` of one that has been launched.
    static constexpr int Running = -1;
    static constexpr TimeSpan Duration = TimeSpan::FromHours(48);

    int Id = 0;
    int OwnerId = 0;
    int Slot = Running;
    /// Of its trend.
    std::string Name = {};
    double Budget = 0;
    double BudgetMin = 0;
    double BudgetMax = 0;
    /// The share of the budget that it earns in an hour. Negative for one that missed its trend.
    double ProfitMult = 0;
    UtcTime EndTime = {};

    bool IsRunning() const { return Slot == Running; }
    UtcTime StartTime() const { return EndTime - Duration; }
    /// An hour's, without boosters.
    double CollectionIncome() const { return Budget * ProfitMult; }
    /// What it earns in all its time, after tax and without boosters, against its budget. Negative for a loss.
    double Profit(const Taxes::ITax& tax) const;

    /// Draws the limits of an offer's budget.
    void SetBudgetNumbers(int ceoLevel);
    /// What no offer's budget exceeds at that level.
    static double HighestBudget(int ceoLevel);
    /// Brings what a running one earns by into the limits of the game.
    void KeepSound();
};
void Describe(DataBase::Columns<ClothingCollectionInfo>& columns);

}  // namespace Korvane::Tessivar::Game
