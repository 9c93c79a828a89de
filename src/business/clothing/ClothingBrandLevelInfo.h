#pragma once

#include <vector>

#include "business/clothing/ClothingBrandTask.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::DataBase {
template <class Row>
class Columns;
}

namespace Korvane::Tessivar::Game {

/// The row of a brand's CEO: tasks give experience, experience gives levels, some levels give a reward. It also keeps
/// where the brand stands in the round of trends.
struct ClothingBrandLevelInfo {
    /// The experience within one step of the career.
    struct Progress {
        int done;
        int needed;
    };

    int Id = 0;
    int OwnerId = 0;
    int Level = 1;
    int Experience = 0;
    /// The level of the last reward that was taken.
    int LastReward = 0;
    /// The place in the catalogue of the next trend to offer.
    int LastCollection = 0;
    /// By the id of the task.
    std::vector<double> TaskValues;
    /// From when the slots get their next offer.
    UtcTime TimeSlot1;
    UtcTime TimeSlot2;

    /// Makes the numbers of a new or a saved row fit the catalogues. Everything else relies on it.
    void Repair();

    /// Adds to the open tasks of a kind. Each that it completes gives its experience.
    void Count(ClothingTaskKind kind, double amount = 1);
    /// Rises by every level that the total is enough for.
    void AddExperience(int value);
    bool IsMaxLevel() const;
    /// Towards the next level; at the top, the last step.
    Progress GetLevelProgress() const;
    /// In the order of the catalogue.
    std::vector<ClothingBrandTask> GetTasks() const;
    /// The numbers of the rewards that are due, the lowest first.
    std::vector<int> GetRewardsList() const;
};
void Describe(DataBase::Columns<ClothingBrandLevelInfo>& columns);

}  // namespace Korvane::Tessivar::Game
