#include "possessions/collections/SavedCollections.h"

#include "core/config/EnumNames.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void AddItemsToDB(Connection& connection, const Records<CollectionItemInfo>& items) {
    NumberFromOne(items);
    for (const auto& item : items) {
        connection.Run(
            "INSERT INTO COLLECTIONS_TABLE (TYPE, TITLE_RU, TITLE_EN, PRICE, IS_OWNED, IMAGE_NAME, TITLE_KEY) "
            "VALUES (?, ?, ?, ?, 0, ?, ?)",
            NameOf(item->Type), item->ruName, item->enName, Money(item->price), item->ImageName, item->NameID);
    }
}

void AddCollectionsToDB(Connection& connection) {
    using namespace Settings;
    for (const auto* file :
         {&paintingsContainer, &uniqueItemsContainer, &coinsValuesContainer, &jewelryContainer, &stampsContainer})
        AddItemsToDB(connection, (*file)->Items);
}

void Release() {
    SavedCollections::Paintings.clear();
    SavedCollections::UniqueItems.clear();
    SavedCollections::Coins.clear();
    SavedCollections::Jewelry.clear();
    SavedCollections::Stamps.clear();
}

void ClearItems(DatabaseService& database) {
    database.ExecuteCommand("UPDATE COLLECTIONS_TABLE SET IS_OWNED = 0");
}

const SavedFeature::Registered saved({.name = "collections",
                                      .keptTables = {"COLLECTIONS_TABLE"},
                                      .seed = AddCollectionsToDB,
                                      .release = Release,
                                      .wipe = ClearItems});

}  // namespace

}  // namespace Korvane::Tessivar::Game
