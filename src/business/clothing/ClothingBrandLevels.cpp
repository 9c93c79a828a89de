/*
 * Loads the levels of the career and ties them to the fixed table of rewards. Levels, rewards,
 * tasks and vehicles are kept in separate places, so `CheckLevels` reports where they disagree.
 * The lookups lean on that agreement: `Get` takes a level for a position in the list. A vehicle
 * reward knows its vehicle only by picture, which leads to its name here and to the grant in
 * `Items`.
 */
#include "business/clothing/ClothingBrandLevels.h"

#include "business/clothing/ClothingBrandTask.h"
#include "business/clothing/ClothingCollectionInfo.h"
#include "core/StringFormatter.h"
#include "core/config/Fields.h"
#include "possessions/Items.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<ClothingBrandLevel>& fields) {
    fields("Level", &ClothingBrandLevel::Level).AboveZero();
    fields("Experience", &ClothingBrandLevel::Experience).Required();
    fields("Name", &ClothingBrandLevel::Name).Required().Unique().Key();
    fields("HasReward", &ClothingBrandLevel::HasReward);
}

namespace {

using Kind = ClothingBrandReward::Kind;

/// Empty when the catalogue lacks it.
std::string VehicleName(const ClothingBrandReward& reward) {
    // Cars and aircraft name their fields differently, so the search takes pointers to the members
    // for the picture and the name.
    const auto nameIn = [&](const auto& vehicles, auto picture, auto name) {
        const auto found = std::ranges::find(vehicles, reward.picture, picture);
        return found == vehicles.end() ? std::string() : (**found).*name;
    };
    return reward.kind == Kind::Car
               ? nameIn(Settings::carValuesContainer->Items, &CarInfo::carImage, &CarInfo::carName)
               : nameIn(Settings::aircraftValuesContainer->Items, &TransportInfo::Image, &TransportInfo::Name);
}

void CheckLevels(Catalogue<ClothingBrandLevel>& catalogue, const Place& place, ConfigReport& report) {
    int number = 0;
    // Starts below 0, so that the first level may ask for no experience at all.
    int reached = -1;
    for (const auto& level : catalogue.Items) {
        const std::string name = "level " + std::to_string(++number);
        if (level->Level != number) report.Add(place, "has another level in the place of " + name);
        if (level->Experience <= reached) report.Add(place, "asks no more for " + name + " than for the one before");
        // The flag and the table of rewards must agree both ways: a flag without a reward is
        // reported, and so is a reward without a flag.
        if (level->HasReward != (std::ranges::count(ClothingBrandRewards, number, &ClothingBrandReward::level) > 0))
            report.Add(place, "is wrong about the reward of " + name);
        reached = level->Experience;
    }

    int fromTasks = 0;
    for (const auto& task : ClothingBrandTaskInfo::All())
        fromTasks += task->ExpReward;
    // `reached` now holds the total of the last level. Each task pays only once, so tasks that
    // give 900 together could never lift a CEO to a top level at 1000.
    if (fromTasks < reached) report.Add(place, "asks for more experience than all tasks give");

    for (const ClothingBrandReward& reward : ClothingBrandRewards) {
        // `number` is now the count of levels. A catalogue of 20 would be reported for the
        // aircraft, which belongs to level 25.
        if (reward.level > number) report.Add(place, "lacks level " + std::to_string(reward.level));
        if (reward.kind != Kind::Budgets && VehicleName(reward).empty())
            report.Add(place, "has a reward that no catalogue holds: " + std::string(reward.picture));
    }
}

const ConfigFile<Catalogue<ClothingBrandLevel>> levels("ClothingBrandLevelsValuesContainer", CheckLevels);

}  // namespace

int ClothingBrandLevel::MaxLevel() {
    return static_cast<int>(levels->Items.size());
}

const ClothingBrandLevel& ClothingBrandLevel::Get(int level) {
    // Level 1 is at index 0. For 0 or a level past the last, `at` throws instead of reading
    // outside the list.
    return *levels->Items.at(static_cast<std::size_t>(level - 1));
}

std::string ClothingBrandReward::Name() const {
    if (kind != Kind::Budgets) return VehicleName(*this);
    return Localization::Localize("clothing_reward_budgets",
                                  StringFormatter::FormatNumberMoney(ClothingCollectionInfo::HighestBudget(level)));
}

bool ClothingBrandReward::Grant() const {
    // There is nothing to hand over for larger budgets, yet it must count as granted, or the
    // reward could not be noted as taken.
    if (kind == Kind::Budgets) return true;
    return kind == Kind::Car ? Items::Instance().GrantCar(picture) : Items::Instance().GrantAircraft(picture);
}

}  // namespace Korvane::Tessivar::Game
