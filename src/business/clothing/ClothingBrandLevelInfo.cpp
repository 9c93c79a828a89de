/*
 * Keeps the progress of a brand's CEO: counted amounts fill tasks, a filled task gives experience,
 * and experience lifts the level. `Repair` has to come first, because the other methods use task
 * ids as indexes into `TaskValues` and look up `Level` in the catalogue without checking either.
 * The rewards that are due are not stored but worked out from `Level` and `LastReward`.
 */
#include "business/clothing/ClothingBrandLevelInfo.h"

#include <algorithm>
#include <limits>

#include "business/clothing/ClothingBrandLevels.h"
#include "business/clothing/ClothingCollectionData.h"
#include "save/Columns.h"

namespace Korvane::Tessivar::Game {

void ClothingBrandLevelInfo::Repair() {
    Level = std::clamp(Level, 1, ClothingBrandLevel::MaxLevel());
    Experience = std::max(Experience, 0);
    if (LastCollection < 0 || LastCollection >= std::ssize(ClothingCollectionData::All())) LastCollection = 0;
    // A longer list is of a later version, which may want it back.
    TaskValues.resize(std::max(TaskValues.size(), ClothingBrandTaskInfo::All().size()));
}

void ClothingBrandLevelInfo::Count(ClothingTaskKind kind, double amount) {
    for (const auto& task : ClothingBrandTaskInfo::All()) {
        double& value = TaskValues[static_cast<std::size_t>(task->Id)];
        // A full task takes nothing more, so its experience is given once. With a target of 10, a
        // value of 9 and an amount of 3, the value becomes 12 and pays; the next call skips it.
        if (task->Kind() != kind || value >= task->TargetValue) continue;
        value += amount;
        if (value >= task->TargetValue) AddExperience(task->ExpReward);
    }
}

void ClothingBrandLevelInfo::AddExperience(int value) {
    // Adds only what still fits into an int, as overflow of a signed number is undefined.
    Experience += std::min(value, std::numeric_limits<int>::max() - Experience);
    // One gain can pass several levels. The test for the top comes first, so that no level beyond
    // the last is looked up.
    while (!IsMaxLevel() && Experience >= ClothingBrandLevel::Get(Level + 1).Experience)
        ++Level;
}

bool ClothingBrandLevelInfo::IsMaxLevel() const {
    return Level == ClothingBrandLevel::MaxLevel();
}

ClothingBrandLevelInfo::Progress ClothingBrandLevelInfo::GetLevelProgress() const {
    // At the top there is no next level, so the last step is shown as full. Below it, with levels
    // at 100 and 250, an experience of 180 gives 80 of 150.
    const int step = IsMaxLevel() ? Level - 1 : Level;
    const int from = ClothingBrandLevel::Get(step).Experience;
    const int needed = ClothingBrandLevel::Get(step + 1).Experience - from;
    return {std::clamp(Experience - from, 0, needed), needed};
}

std::vector<ClothingBrandTask> ClothingBrandLevelInfo::GetTasks() const {
    std::vector<ClothingBrandTask> tasks;
    for (const auto& task : ClothingBrandTaskInfo::All())
        tasks.push_back({task.get(), std::min(TaskValues[static_cast<std::size_t>(task->Id)], task->TargetValue)});
    return tasks;
}

std::vector<int> ClothingBrandLevelInfo::GetRewardsList() const {
    std::vector<int> due;
    for (int number = 0; const ClothingBrandReward& reward : ClothingBrandRewards) {
        // With `LastReward` 4 and `Level` 10, the rewards of levels 7 and 10 are due, which are
        // numbers 1 and 2.
        if (LastReward < reward.level && reward.level <= Level) due.push_back(number);
        ++number;
    }
    return due;
}

void Describe(DataBase::Columns<ClothingBrandLevelInfo>& columns) {
    using Row = ClothingBrandLevelInfo;
    columns.Table("CLOTHING_BRAND_LEVEL_TABLE");
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnerId);
    columns("LEVEL", &Row::Level);
    columns.JsonList("TASKS", &Row::TaskValues);
    columns("EXPERIENCE", &Row::Experience);
    columns("LAST_REWARD", &Row::LastReward);
    columns("LAST_COLLECTION", &Row::LastCollection);
    columns.LocalTicks("COLLECTION_TIME_SLOT_1", &Row::TimeSlot1);
    columns.LocalTicks("COLLECTION_TIME_SLOT_2", &Row::TimeSlot2);
}

}  // namespace Korvane::Tessivar::Game
