#include "markets/real_estate/SavedRealEstate.h"

#include "engine/time/Clock.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

Records<RealEstateBuildingInfo> Available(Records<RealEstateBuildingInfo> buildings) {
    std::erase_if(buildings, [](const auto& building) { return !building->AvailableForPurchase; });
    return buildings;
}

Records<RealEstateBuildingInfo> Section(const Records<RealEstateBuildingInfo>& buildings, std::size_t first,
                                        std::size_t count) {
    Records<RealEstateBuildingInfo> section;
    for (std::size_t i = first; i < first + count; ++i)
        section.push_back(buildings.at(i));
    return section;
}

void AddRealEstateBuildingsListToDB(Connection& connection, const Records<RealEstateBuildingInfo>& buildings) {
    NumberFromOne(buildings);
    for (const auto& building : buildings) {
        connection.Run(
            "INSERT INTO REAL_ESTATE_TABLE (CITY, COUNTRY, PRICE, IS_OWNED, IMAGE_NAME, TYPE, OPTION_1, OPTION_2, "
            "OPTION_3, OPTION_4, OPTION_5, AVAILABLE_PURCHASE, ASSOCIATED_EVENT_TYPE) "
            "VALUES (?, ?, ?, 0, ?, ?, 0, 0, 0, 0, 0, ?, ?)",
            building->BuildingCity, building->BuildingCountry, Money(building->buildingPrice), building->buildingImage,
            building->buildingType, building->AvailableForPurchase, building->EventType);
    }
}

void AddRealEstateBuildingsToDB(Connection& connection) {
    if (connection.Finds("SELECT 1 FROM REAL_ESTATE_TABLE")) return;
    using Estates = RealEstatevaluesContainer;
    const Records<RealEstateBuildingInfo>& buildings = Settings::RealEstateBuildingsContainer->Items;
    AddRealEstateBuildingsListToDB(connection, Available(buildings));
    AddRealEstateBuildingsListToDB(connection,
                                   Section(buildings, Estates::FirstNewYearPosition, Estates::NewYearCount));
    AddRealEstateBuildingsListToDB(connection, Section(buildings, Estates::BundlePosition, 1));
}

void Release() {
    SavedRealEstate::RealEstateBuildings.clear();
}

void ClearRealEstate(DatabaseService& database) {
    database.ExecuteCommand(
        "UPDATE REAL_ESTATE_TABLE SET IS_OWNED = 0, OPTION_1 = 0, OPTION_2 = 0, OPTION_3 = 0, "
        "OPTION_4 = 0, OPTION_5 = 0");
    database.ExecuteCommand(
        "UPDATE PLAYER_TABLE SET REAL_ESTATE_TAX_UPDATE = ?1, REAL_ESTATE_TAX_TO_PAY = 0, "
        "REAL_ESTATE_TAX_PENALTY = 0, COLUMN_REAL_ESTATE_TAX_SYSTEM_TRANSITION_TIME = ?1",
        UnixMillis(Clock::UtcNow()));
}

const SavedFeature::Registered saved({.name = "real estate",
                                      .keptTables = {"REAL_ESTATE_TABLE"},
                                      .seed = AddRealEstateBuildingsToDB,
                                      .release = Release,
                                      .wipe = ClearRealEstate});

}  // namespace

}  // namespace Korvane::Tessivar::Game
