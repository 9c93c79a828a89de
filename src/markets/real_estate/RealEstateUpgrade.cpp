#include "markets/real_estate/RealEstateUpgrade.h"

#include "core/config/Fields.h"
#include "markets/real_estate/RealEstateBuildingInfo.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string RealEstateBuildingUpgrade::GetName() const {
    return Localization::Localize(nameId);
}

void Describe(Fields<RealEstateBuildingUpgrade>& fields) {
    fields("nameId", &RealEstateBuildingUpgrade::nameId).Required().Key();
    fields("upgradePrice", &RealEstateBuildingUpgrade::upgradePrice).AboveZero();
    fields("upgradeImage", &RealEstateBuildingUpgrade::upgradeImage).Required().Picture();
    fields("upgradeType", &RealEstateBuildingUpgrade::upgradeType).Required();
}

namespace {

void CheckUpgrades(RealEstateUpgradesContainer& upgrades, const Place& place, ConfigReport& report) {
    constexpr int SlotsOfABuilding = 5;
    std::map<int, int> countOfType;
    for (const auto& building : Settings::RealEstateBuildingsContainer->Items)
        countOfType[building->buildingType] = 0;
    for (const auto& upgrade : upgrades.Items) {
        if (countOfType.contains(upgrade->upgradeType)) ++countOfType[upgrade->upgradeType];
    }
    for (const auto& [type, count] : countOfType) {
        if (count != SlotsOfABuilding) report.Add(place, "must hold five upgrades of the type " + std::to_string(type));
    }
}

}  // namespace

const ConfigFile<RealEstateUpgradesContainer> Settings::RealEstateUpgradesContainer("RealEstateUpgradesContainer",
                                                                                    CheckUpgrades);

}  // namespace Korvane::Tessivar::Game
