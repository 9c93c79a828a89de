#include "possessions/collections/SavedCollections.h"

#include "core/config/EnumNames.h"
#include "core/config/RecordSearch.h"
#include "possessions/OwnedFlag.h"
#include "possessions/PossessionDataTables.h"
#include "save/Connection.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

struct Kind {
    ItemType type;
    const ConfigFile<CollectionItemValuesContainer>& catalogue;
    Records<CollectionItemInfo>& items;
};

/// In the order of their rows.
constexpr std::array<Kind, 5> Kinds{
    {{ItemType::painting, Settings::paintingsContainer, SavedCollections::Paintings},
     {ItemType::unique_item, Settings::uniqueItemsContainer, SavedCollections::UniqueItems},
     {ItemType::coin, Settings::coinsValuesContainer, SavedCollections::Coins},
     {ItemType::jewelry, Settings::jewelryContainer, SavedCollections::Jewelry},
     {ItemType::stamp, Settings::stampsContainer, SavedCollections::Stamps}}};

void AddCollectionsToDB(Connection& connection) {
    for (const Kind& kind : Kinds) {
        if (connection.Finds("SELECT 1 FROM COLLECTIONS_TABLE WHERE TYPE = ?", NameOf(kind.type))) continue;
        NumberFromOne(kind.catalogue->Items);
        for (const auto& item : kind.catalogue->Items) {
            connection.Run(
                "INSERT INTO COLLECTIONS_TABLE (TYPE, TITLE_RU, TITLE_EN, PRICE, IS_OWNED, IMAGE_NAME, TITLE_KEY) "
                "VALUES (?, ?, ?, ?, 0, ?, ?)",
                NameOf(item->Type), item->ruName, item->enName, Money(item->price), item->ImageName, item->NameID);
        }
    }
}

std::shared_ptr<CollectionItemInfo> BuildItem(const CollectionsDataTable& row, const Kind& kind) {
    auto item = std::make_shared<CollectionItemInfo>();
    item->Id = row.Id;
    item->Type = kind.type;
    item->NameID = row.TitleKey;
    item->enName = row.TitleEn;
    item->ruName = row.TitleRu;
    item->price = row.Price;
    item->IsBought = row.IsOwned;
    if (const auto entry = FindRecord(kind.catalogue->Items, &CollectionItemInfo::ImageName, row.ImageName)) {
        item->ImageName = row.ImageName;
        if (row.Price <= 0) item->price = entry->price;
    }
    return item;
}

void Load(DatabaseService& database) {
    for (const Kind& kind : Kinds) {
        kind.items =
            BuildEach(database.Query<CollectionsDataTable>(
                          "SELECT * FROM COLLECTIONS_TABLE WHERE TYPE = ? ORDER BY PRICE, ID", NameOf(kind.type)),
                      [&kind](const auto& row) { return BuildItem(row, kind); });
    }
}

void Release() {
    for (const Kind& kind : Kinds)
        kind.items.clear();
}

void ClearItems(DatabaseService& database) {
    database.ExecuteCommand("UPDATE COLLECTIONS_TABLE SET IS_OWNED = 0");
}

const SavedFeature::Registered saved({.name = "collections",
                                      .keptTables = {"COLLECTIONS_TABLE"},
                                      .keyColumn = "TITLE_EN",
                                      .seed = AddCollectionsToDB,
                                      .load = Load,
                                      .release = Release,
                                      .wipe = ClearItems});

}  // namespace

const Records<CollectionItemInfo>& SavedCollections::Of(ItemType type) {
    static const Records<CollectionItemInfo> none;
    const auto kind = std::ranges::find(Kinds, type, &Kind::type);
    return kind == Kinds.end() ? none : kind->items;
}

bool SavedCollections::SetBought(DatabaseService& database, const std::shared_ptr<CollectionItemInfo>& item,
                                 bool isBought) {
    return Holds(Of(item->Type), item) &&
           SaveOwnedFlag<CollectionsDataTable>(database, item, &CollectionItemInfo::IsBought, isBought);
}

}  // namespace Korvane::Tessivar::Game
