#include "possessions/islands/SavedIslands.h"

#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void AddIslandsToDB(Connection& connection, const Records<IslandInfo>& islands) {
    NumberFromOne(islands);
    for (const auto& island : islands) {
        connection.Run(
            "INSERT INTO ISLANDS_TABLE (TITLE_RU, TITLE_EN, PRICE, IS_OWNED, IMAGE_NAME, DESC_RU, DESC_EN, TITLE_KEY, "
            "DESC_KEY, CAN_BE_BOUGHT) VALUES (?, ?, ?, 0, ?, ?, ?, ?, ?, ?)",
            island->NameRU, island->NameEn, Money(island->Price), island->Image1 + "," + island->Image2, island->DescRu,
            island->DescEn, island->NameID, island->DescID, island->CanBeBought);
    }
}

void Release() {
    SavedIslands::Islands.clear();
}

void ClearIslands(DatabaseService& database) {
    database.ExecuteCommand("UPDATE ISLANDS_TABLE SET IS_OWNED = 0");
}

const SavedFeature::Registered saved(
    {.name = "islands",
     .keptTables = {"ISLANDS_TABLE"},
     .seed = [](Connection& connection) { AddIslandsToDB(connection, Settings::islandsContainer->Items); },
     .release = Release,
     .wipe = ClearIslands});

}  // namespace

}  // namespace Korvane::Tessivar::Game
