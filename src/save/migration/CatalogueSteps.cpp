/*
 * Brings rows that an old save already holds into line with the current catalogues, called by
 * single migration steps. Rows are found by their content, such as a title, a picture or a price,
 * because the catalogues carry no row ids. For buildings the order matters: MatchBuildings first
 * aligns rows with entries, and the later functions then flag rows by those exact values or add
 * what is absent. The flags have columns of their own from a later step on, which is why adding
 * and flagging are separate statements.
 */
#include "save/migration/CatalogueSteps.h"

#include <algorithm>
#include <vector>

#include "business/it/ITProjectsContainer.h"
#include "markets/real_estate/RealEstateBuildingInfo.h"
#include "markets/stocks/StockInfo.h"
#include "possessions/ItemsContainer.h"
#include "save/Connection.h"

namespace Korvane::Tessivar::DataBase {

using namespace Game;

namespace {

using Building = RealEstateBuildingInfo;

// The unfiltered catalogue, in its own order; the fixed positions used below index into it.
const Records<Building>& Buildings() {
    return Settings::RealEstateBuildingsContainer->Items;
}

/// False when the file has this building already.
bool AddBuilding(Connection& connection, const Building& entry) {
    // The picture is the identity here: ?4 is both inserted and looked up, so the check and the
    // insert are one statement. It leaves out the sale columns, since MatchBuildings calls it on
    // files that do not have them yet.
    return connection.Run(
               "INSERT INTO REAL_ESTATE_TABLE (CITY, COUNTRY, PRICE, IMAGE_NAME, TYPE, IS_OWNED, OPTION_1, OPTION_2, "
               "OPTION_3, OPTION_4, OPTION_5) SELECT ?1, ?2, ?3, ?4, ?5, 0, 0, 0, 0, 0, 0 "
               "WHERE NOT EXISTS (SELECT 1 FROM REAL_ESTATE_TABLE WHERE IMAGE_NAME = ?4)",
               entry.BuildingCity, entry.BuildingCountry, Money(entry.buildingPrice), entry.buildingImage,
               entry.buildingType) > 0;
}

// All four values must agree, so a row that MatchBuildings did not align is left unflagged. The
// price goes through Money because it was rounded that way when written; the raw catalogue value
// might not compare equal.
void FlagBuilding(Connection& connection, const Building& entry) {
    connection.Run(
        "UPDATE REAL_ESTATE_TABLE SET AVAILABLE_PURCHASE = ?, ASSOCIATED_EVENT_TYPE = ? "
        "WHERE CITY = ? AND COUNTRY = ? AND PRICE = ? AND IMAGE_NAME = ?",
        entry.AvailableForPurchase, entry.EventType, entry.BuildingCity, entry.BuildingCountry,
        Money(entry.buildingPrice), entry.buildingImage);
}

// Flags a row just after inserting it. Where the picture is already in the file, the row keeps the
// flags it has.
void AddFlaggedBuilding(Connection& connection, const Building& entry) {
    if (AddBuilding(connection, entry)) FlagBuilding(connection, entry);
}

/// Two of picture, place and price are the same.
bool Resembles(const RealEstateDataTable& row, const Building& entry) {
    // Truth values added up as 0 or 1. A building with a new price but the same picture and place
    // scores 0 + 1 + 1 and matches; one that shares just the picture scores 1 and does not. City
    // and country count as one feature.
    const int picture = row.ImageName == entry.buildingImage;
    const int place = row.City == entry.BuildingCity && row.Country == entry.BuildingCountry;
    const int price = static_cast<double>(row.Price) == entry.buildingPrice;
    return picture + place + price >= 2;
}

}  // namespace

void NameStockPictures(Connection& connection) {
    for (const auto& stock : Settings::stockValueContainer->GetStockInfoList())
        connection.Run("UPDATE STOCKS_TABLE SET IMAGE_NAME = ? WHERE TITLE = ?", stock->Image, stock->Title);
}

// Links rows to entries by their English text, since the key is what the rows lack. A row whose
// English text has changed since then matches nothing and its key stays null.
void AddTextKeys(Connection& connection) {
    for (const auto* catalogue :
         {&Settings::paintingsContainer, &Settings::uniqueItemsContainer, &Settings::coinsValuesContainer,
          &Settings::jewelryContainer, &Settings::stampsContainer}) {
        for (const auto& item : (*catalogue)->Items)
            connection.Run("UPDATE COLLECTIONS_TABLE SET TITLE_KEY = ? WHERE TITLE_EN = ?", item->NameID, item->enName);
    }
    for (const auto& island : ItemsContainer::GetIslandValues()) {
        connection.Run("UPDATE ISLANDS_TABLE SET TITLE_KEY = ?, DESC_KEY = ? WHERE TITLE_EN = ?", island->NameID,
                       island->DescID, island->NameEn);
    }
    for (const auto& insignia : Settings::insigniaContainer->Items) {
        connection.Run("UPDATE INSIGNIA_TABLE SET DESC_KEY = ? WHERE DESC_EN = ?", insignia->ConditionsID,
                       insignia->ConditionsEn);
    }
    // This title held the text in the player's language, so either one is accepted and replaced by
    // the key itself.
    for (const ITProjectTemplate& project : Settings::ITProjectsContainer->itProjects) {
        connection.Run("UPDATE IT_PROJECTS_TABLE SET TITLE = ? WHERE TITLE IN (?, ?)", project.NameKey, project.NameEn,
                       project.NameRu);
    }
}

// Pairs entries with rows in catalogue order; each entry takes the first row that resembles it,
// the cheapest and then the one with the lowest id. The file is read once, and the list in memory
// shrinks as rows are paired. Rows that no entry resembles stay as they are.
void MatchBuildings(Connection& connection) {
    std::vector<RealEstateDataTable> rows;
    connection.ReadRows("SELECT * FROM REAL_ESTATE_TABLE ORDER BY PRICE, ID", {}, Columns<RealEstateDataTable>::Get(),
                        [&rows] { return &rows.emplace_back(); });
    Records<Building> missing;
    for (const auto& entry : Buildings()) {
        const auto row = std::ranges::find_if(rows, [&](const auto& each) { return Resembles(each, *entry); });
        if (row == rows.end()) {
            // An entry without a row matters just when it can be bought. It waits until the loop
            // is over, because AddBuilding looks for the picture in the file and a row not yet
            // updated or deleted might still carry it.
            if (entry->AvailableForPurchase) missing.push_back(entry);
            continue;
        }
        // An owned building is kept even when it is no longer sold; the player must not lose it.
        if (row->IsOwned || entry->AvailableForPurchase) {
            connection.Run("UPDATE REAL_ESTATE_TABLE SET CITY = ?, COUNTRY = ?, PRICE = ?, IMAGE_NAME = ? WHERE ID = ?",
                           entry->BuildingCity, entry->BuildingCountry, Money(entry->buildingPrice),
                           entry->buildingImage, row->Id);
        } else {
            connection.Run("DELETE FROM REAL_ESTATE_TABLE WHERE ID = ?", row->Id);
        }
        // A row is one building: a second entry that resembles it would take the first one's place.
        rows.erase(row);
    }
    for (const auto& entry : missing)
        AddBuilding(connection, *entry);
}

void FlagBuildings(Connection& connection) {
    for (const auto& entry : Buildings())
        FlagBuilding(connection, *entry);
    // Runs after the catalogue's flags so that it overrides them: an owned building counts as
    // available even if its entry says otherwise.
    connection.Run("UPDATE REAL_ESTATE_TABLE SET AVAILABLE_PURCHASE = 1 WHERE IS_OWNED = 1");
    for (std::size_t i = 0; i < RealEstateValuesContainer::NewYearCount; ++i)
        AddFlaggedBuilding(connection, *Buildings().at(RealEstateValuesContainer::FirstNewYearPosition + i));
}

// The position is checked by `at`, so a catalogue without it makes the step throw.
void AddBundleBuilding(Connection& connection) {
    AddFlaggedBuilding(connection, *Buildings().at(RealEstateValuesContainer::BundlePosition));
}

void AddLaterBuildings(Connection& connection) {
    // A position counted from 0. With 84 entries the loop looks at 81, 82 and 83; with 81 or fewer
    // it does nothing.
    constexpr std::size_t FirstLater = 81;
    for (std::size_t i = FirstLater; i < Buildings().size(); ++i) {
        if (Buildings()[i]->AvailableForPurchase) AddFlaggedBuilding(connection, *Buildings()[i]);
    }
}

}  // namespace Korvane::Tessivar::DataBase
