/*
 * Loads the tasks and words them for the player. The id of a task does three jobs: it is its place
 * in the catalogue, the index of its saved progress and, by the range it lies in, its kind. Moving
 * or inserting a task therefore shifts progress and kinds alike, and `CheckIds` reports ids that
 * don't match their place.
 */
#include "business/clothing/ClothingBrandTask.h"

#include "core/MoneyProgress.h"
#include "core/StringFormatter.h"
#include "core/config/Fields.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<ClothingBrandTaskInfo>& fields) {
    fields("Id", &ClothingBrandTaskInfo::Id).Required();
    fields("DescriptionString", &ClothingBrandTaskInfo::DescriptionString).Required().Key();
    fields("ExpReward", &ClothingBrandTaskInfo::ExpReward).AboveZero();
    fields("TargetValue", &ClothingBrandTaskInfo::TargetValue).AboveZero();
}

namespace {

/// Where the ids of each `ClothingTaskKind` but the first begin. Saves rely on them.
constexpr std::array FirstIds = {11, 39, 48, 57, 66, 75};

void CheckIds(Catalogue<ClothingBrandTaskInfo>& catalogue, const Place& place, ConfigReport& report) {
    for (int id = 0; const auto& task : catalogue.Items) {
        if (task->Id != id) report.Add(place, "has another task in the place of " + std::to_string(id));
        ++id;
    }
}

const ConfigFile<Catalogue<ClothingBrandTaskInfo>> catalogue("ClothingBrandTaskValuesContainer", CheckIds);

}  // namespace

ClothingTaskKind ClothingBrandTaskInfo::Kind() const {
    // Counts the starts that are not above the id, and that count is the enum's value. Id 10 gives
    // 0, `Collections`; 11 gives 1, `Earned`; 75 gives 6, `Perfect`. `FirstIds` must stay sorted
    // and in the order of the enum.
    return static_cast<ClothingTaskKind>(std::ranges::upper_bound(FirstIds, Id) - FirstIds.begin());
}

const Records<ClothingBrandTaskInfo>& ClothingBrandTaskInfo::All() {
    return catalogue->Items;
}

std::string ClothingBrandTask::GetDescription() const {
    // The number itself comes second, for the forms of the words around it.
    return Localization::Localize(info->DescriptionString, "<b>" + Format(info->TargetValue) + "</b>",
                                  info->TargetValue);
}

std::string ClothingBrandTask::GetProgressText() const {
    if (IsMoneyTarget()) return MoneyProgress::Of(currentValue, info->TargetValue).Text();
    return Localization::Localize("slash_template", Format(currentValue), Format(info->TargetValue));
}

std::string ClothingBrandTask::Format(double value) const {
    return IsMoneyTarget() ? StringFormatter::FormatNumberMoney(value) : StringFormatter::FormatNumber(value);
}

std::vector<ClothingBrandTask> SortTasks(std::vector<ClothingBrandTask> tasks) {
    // The result is the range of complete tasks, so its begin is where the open ones end. Tasks at
    // 3/10, 10/10 and 1/2 come out as 1/2, 3/10, 10/10; equals keep their order.
    const auto complete = std::ranges::stable_partition(tasks, std::not_fn(&ClothingBrandTask::IsComplete));
    std::ranges::stable_sort(tasks.begin(), complete.begin(), std::greater(), &ClothingBrandTask::CompletionPercent);
    return tasks;
}

}  // namespace Korvane::Tessivar::Game
