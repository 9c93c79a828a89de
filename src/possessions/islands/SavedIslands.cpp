/*
 * Keeps the islands of the save in memory beside their rows in ISLANDS_TABLE. Seeding adds the
 * catalogue entries that the table lacks, and loading builds a record from each row, with the
 * catalogue supplying the current keys and pictures. Load fills the shared list and Release
 * empties it, while wiping resets ownership in the rows without deleting them.
 */
#include "possessions/islands/SavedIslands.h"

#include "core/config/RecordSearch.h"
#include "possessions/OwnedFlag.h"
#include "possessions/PossessionDataTables.h"
#include "save/Connection.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void AddIslandsToDB(Connection& connection) {
    Records<IslandInfo> islands = Settings::islandsContainer->GetItemsList();
    // A match on either the key or the English name counts as present, so an entry with only one
    // of them changed is not added a second time. The erasing works on a local list and leaves the
    // catalogue's own list whole.
    std::erase_if(islands, [&](const auto& island) {
        // A damaged save may have lost one of them.
        return connection.Finds("SELECT 1 FROM ISLANDS_TABLE WHERE TITLE_KEY = ? OR TITLE_EN = ?", island->NameID,
                                island->NameEn);
    });
    NumberFromOne(islands);
    for (const auto& island : islands) {
        // A new row starts unowned through the literal 0. Both picture names share one column, so
        // "a" and "b" are stored as "a,b".
        connection.Run(
            "INSERT INTO ISLANDS_TABLE (TITLE_RU, TITLE_EN, PRICE, IS_OWNED, IMAGE_NAME, DESC_RU, DESC_EN, TITLE_KEY, "
            "DESC_KEY, CAN_BE_BOUGHT) VALUES (?, ?, ?, 0, ?, ?, ?, ?, ?, ?)",
            island->NameRU, island->NameEn, Money(island->Price), island->Image1 + "," + island->Image2, island->DescRu,
            island->DescEn, island->NameID, island->DescID, island->CanBeBought);
    }
}

std::shared_ptr<IslandInfo> BuildIsland(const IslandsDataTable& row) {
    auto island = std::make_shared<IslandInfo>();
    island->Id = row.Id;
    island->NameID = row.TitleKey;
    island->DescID = row.DescKey;
    island->NameEn = row.TitleEn;
    island->NameRU = row.TitleRu;
    island->DescEn = row.DescEn;
    island->DescRu = row.DescRu;
    island->Price = row.Price;
    island->IsOwned = row.IsOwned;
    island->CanBeBought = row.CanBeBought;
    // The keys from the catalogue replace those of the row, which remain in use only when no entry
    // has this English name. The pictures have no such fallback and then stay empty.
    if (const auto entry = FindRecord(Settings::islandsContainer->Items, &IslandInfo::NameEn, row.TitleEn)) {
        island->NameID = entry->NameID;
        island->DescID = entry->DescID;
        island->Image1 = entry->Image1;
        island->Image2 = entry->Image2;
        // A saved price above zero wins over the catalogue. A row with 300 keeps 300 even if the
        // entry says 500; a row with 0 takes the 500.
        if (row.Price <= 0) island->Price = entry->Price;
    }
    return island;
}

void Load(DatabaseService& database) {
    // Each load builds new records, so a pointer taken from the list earlier is no longer one of
    // its members.
    SavedIslands::Islands =
        BuildEach(database.Query<IslandsDataTable>("SELECT * FROM ISLANDS_TABLE ORDER BY ID"), BuildIsland);
}

void Release() {
    SavedIslands::Islands.clear();
}

void ClearIslands(DatabaseService& database) {
    database.ExecuteCommand("UPDATE ISLANDS_TABLE SET IS_OWNED = 0");
}

const SavedFeature::Registered saved({.name = "islands",
                                      .keptTables = {"ISLANDS_TABLE"},
                                      .keyColumn = "TITLE_EN",
                                      .seed = AddIslandsToDB,
                                      .load = Load,
                                      .release = Release,
                                      .wipe = ClearIslands});

}  // namespace

bool SavedIslands::SetOwned(DatabaseService& database, const std::shared_ptr<IslandInfo>& island, bool isOwned) {
    // Membership is tested first, so nothing is written for an island outside the loaded list,
    // such as a catalogue entry.
    return Holds(Islands, island) && SaveOwnedFlag<IslandsDataTable>(database, island, &IslandInfo::IsOwned, isOwned);
}

}  // namespace Korvane::Tessivar::Game
