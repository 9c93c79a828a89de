// The buildings and their taxes as the save file keeps them.
#include "core/BalanceCounter.h"
#include "engine/time/Clock.h"
#include "markets/real_estate/RealEstate.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/PlayerDataTables.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

/// Those that are always for sale, then those of the New Year, then the one of the bundle.
Records<RealEstateBuildingInfo> FirstBuildings() {
    using Estates = RealEstateValuesContainer;
    const Records<RealEstateBuildingInfo>& catalogue = Settings::RealEstateBuildingsContainer->Items;
    Records<RealEstateBuildingInfo> buildings = catalogue;
    std::erase_if(buildings, [](const auto& building) { return !building->AvailableForPurchase; });
    for (std::size_t i = 0; i < Estates::NewYearCount; ++i)
        buildings.push_back(catalogue.at(Estates::FirstNewYearPosition + i));
    buildings.push_back(catalogue.at(Estates::BundlePosition));
    return buildings;
}

void AddRealEstateBuildingsToDB(Connection& connection) {
    if (connection.Finds("SELECT 1 FROM REAL_ESTATE_TABLE")) return;
    for (const auto& building : FirstBuildings())
        connection.Insert(building->NewRow());
}

void ReadRealEstateFromDB(DatabaseService& database) {
    const PlayerDataTable player = LoadedGame::PlayerRow();
    TaxBooks taxes;
    taxes.Debt = player.RealEstateTaxToPay;
    taxes.LastPayment = player.RealEstateTaxUpdate;
    taxes.Penalty = player.RealEstateTaxPenalty;
    taxes.BecameSimple = player.RealEstateTaxSystemTransitionTime;
    BalanceCounter::Instance->GetRealEstate().Load(
        BuildEach(database.Query<RealEstateDataTable>("SELECT * FROM REAL_ESTATE_TABLE ORDER BY PRICE, ID"),
                  [](const auto& row) { return std::make_shared<RealEstateBuildingInfo>(row); }),
        taxes);
}

void Release() {
    if (BalanceCounter::Instance) BalanceCounter::Instance->GetRealEstate().Release();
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
                                      .keyColumn = "IMAGE_NAME",
                                      .seed = AddRealEstateBuildingsToDB,
                                      .load = ReadRealEstateFromDB,
                                      .release = Release,
                                      .wipe = ClearRealEstate});

}  // namespace

}  // namespace Korvane::Tessivar::Game
