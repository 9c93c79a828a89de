/*
 * Fills the tables of a new save with rows built from the settings' catalogues. SeedCatalogues
 * fetches the lists and hands them, one table after another, to functions that insert a row per
 * entry over the given connection. Entries are shared pointers, so the ids assigned on the way are
 * seen by whoever else holds the same entry: players get the id the database generated, lists that
 * pass through Number get their position. Nothing here opens a transaction, so rows inserted
 * before a failure stay unless the caller's transaction undoes them.
 */
#include "save/Seeds.h"

#include "core/config/EnumNames.h"
#include "core/settings/SettingsContainer.h"
#include "markets/Cryptocurrency.h"
#include "markets/Stock.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::DataBase {

using namespace Game;

namespace {

// Joins the prices with commas in list order. The separator depends on whether text has been
// written yet, so there is none at the front, and an empty list gives an empty text.
std::string PriceHistory(const std::vector<double>& prices) {
    std::string text;
    for (const double price : prices)
        text += (text.empty() ? "" : ",") + DatabaseService::ConvertDouble(price);
    return text;
}

// The list is const but its entries are not: ids are written through the shared pointers. Counting
// restarts at 1 with each call, so entries of two lists can carry the same id, and an entry passed
// twice keeps the number of the later call.
template <class T>
void Number(const Entries<T>& entries) {
    int id = 0;
    for (const auto& entry : entries)
        entry->Id = ++id;
}

// Takes the list by value and erases from that copy. The caller's list keeps its length and order,
// which Section relies on for its positions.
Entries<RealEstateBuildingInfo> Available(Entries<RealEstateBuildingInfo> buildings) {
    std::erase_if(buildings, [](const auto& building) { return !building->AvailableForPurchase; });
    return buildings;
}

// Takes the half-open range from `first`, counted from 0: first 3 and count 2 give the entries at
// positions 3 and 4. A catalogue that is too short makes `at` throw instead of seeding fewer rows.
Entries<RealEstateBuildingInfo> Section(const Entries<RealEstateBuildingInfo>& buildings, std::size_t first,
                                        std::size_t count) {
    Entries<RealEstateBuildingInfo> section;
    for (std::size_t i = first; i < first + count; ++i)
        section.push_back(buildings.at(i));
    return section;
}

}  // namespace

void SeedCatalogues(Connection& connection, const SettingsContainer& settings) {
    using Estates = RealEstatevaluesContainer;
    // The whole list, including what is not for sale, because the positions of the later sections
    // count over all of it.
    const Entries<RealEstateBuildingInfo> buildings = settings.RealEstateBuildingsContainer.GetItemsList();
    const ItemsContainer& items = settings.ItemsContainer;

    AddStocksToDB(connection, settings);
    // A building of the two later sections that is also available has two rows.
    AddRealEstateBuildingsListToDB(connection, Available(buildings));
    // Cut from the unfiltered list: with two unavailable buildings removed in front, every later
    // position would be off by two.
    AddRealEstateBuildingsListToDB(connection,
                                   Section(buildings, Estates::FirstNewYearPosition, Estates::NewYearCount));
    AddRealEstateBuildingsListToDB(connection, Section(buildings, Estates::BundlePosition, 1));
    AddSportClubPlayers(connection, settings);
    // Five catalogues share one table, told apart by the TYPE text. Each call numbers its own list
    // from 1, while the inserts name no ID, so the id of an entry is not a key into the table.
    AddItemsToDB(connection, items.paintingsContainer.GetItemsList());
    AddItemsToDB(connection, items.uniqueItemsContainer.GetItemsList());
    AddItemsToDB(connection, items.coinsValuesContainer.GetItemsList());
    AddItemsToDB(connection, items.jewelryContainer.GetItemsList());
    AddItemsToDB(connection, items.stampsContainer.GetItemsList());
    AddIslandsToDB(connection, items.GetIslandValues());
    AddNFTToDB(connection, items.nftContainer1.GetItemsList());
    AddNFTToDB(connection, items.nftContainer2.GetItemsList());
    AddCryptocurrencyToDB(connection, settings);
    AddInsigniaToDB(connection, settings);
}

void AddStocksToDB(Connection& connection, const SettingsContainer& settings) {
    for (const auto& entry : settings.stockValueContainer.GetStockInfoList()) {
        // The starting figures come from a fresh Stock built on the entry, so a new save begins
        // with the state that the constructor gives and not with raw settings.
        const Stock stock(*entry);
        // Columns, placeholders and values are matched by position alone; a new column has to go
        // into all three at the same place. Lot counts are bound as they are, while prices and
        // percentages are rounded to four decimals.
        connection.Run(
            "INSERT INTO STOCKS_TABLE (TITLE, LOTS_COUNT, SOLD_LOTS_COUNT, DECLARED_PRICE, LAST_PRICE, "
            "DIVIDEND_PERCENT, LAST_UPDATE_HOUR, LAST_UPDATE_MINUTE, LAST_UPDATE_MILLIS, MONEY_SPENT_ON_IT, LAST_DIFF, "
            "LAST_DIFF_PERCENT, IMAGE_NAME, LAST_PRICES) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
            stock.Title, stock.LotsCount, stock.SoldLotsCount, Fraction(stock.DeclaredPrice), Fraction(stock.LastPrice),
            Fraction(stock.DividendPercent), stock.LastUpdateHour, stock.LastUpdateMinute, stock.LastUpdateMillis,
            Fraction(stock.MoneySpentOnIt), Fraction(stock.LastDiff), Fraction(stock.LastDiffPercent), stock.Image,
            PriceHistory(stock.LastPriceStack));
    }
}

// Works like AddStocksToDB through a fresh Cryptocurrency, but both lot counts go through Fraction
// too, since a quantity of coins may have decimals: 0.123456 is saved as 0.1235.
void AddCryptocurrencyToDB(Connection& connection, const SettingsContainer& settings) {
    for (const auto& entry : settings.cryptocurrencyValueContainer.GetCryptocurrencyInfoList()) {
        const Cryptocurrency coin(*entry);
        connection.Run(
            "INSERT INTO CRYPTO_TABLE (TITLE, SHORT_TITLE, LOTS_COUNT, SOLD_LOTS_COUNT, DECLARED_PRICE, LAST_PRICE, "
            "VOLATILITY, LAST_UPDATE_HOUR, LAST_UPDATE_MINUTE, LAST_UPDATE_MILLIS, MONEY_SPENT_ON_IT, LAST_DIFF, "
            "LAST_DIFF_PERCENT, IMAGE_NAME, LAST_PRICES) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
            coin.Title, coin.ShortTitle, Fraction(coin.LotsCount), Fraction(coin.SoldLotsCount),
            Fraction(coin.DeclaredPrice), Fraction(coin.LastPrice), Fraction(coin.Volatility), coin.LastUpdateHour,
            coin.LastUpdateMinute, coin.LastUpdateMillis, Fraction(coin.MoneySpentOnIt), Fraction(coin.LastDiff),
            Fraction(coin.LastDiffPercent), coin.Image, PriceHistory(coin.LastPriceStack));
    }
}

// Ownership and the five options are literal zeros in the statement, so a seeded building starts
// unowned whatever the entry holds. The sale flag and the event type come from the catalogue, as
// FlagBuildings sets them in older files.
void AddRealEstateBuildingsListToDB(Connection& connection, const Entries<RealEstateBuildingInfo>& buildings) {
    Number(buildings);
    for (const auto& building : buildings) {
        connection.Run(
            "INSERT INTO REAL_ESTATE_TABLE (CITY, COUNTRY, PRICE, IS_OWNED, IMAGE_NAME, TYPE, OPTION_1, OPTION_2, "
            "OPTION_3, OPTION_4, OPTION_5, AVAILABLE_PURCHASE, ASSOCIATED_EVENT_TYPE) "
            "VALUES (?, ?, ?, 0, ?, ?, 0, 0, 0, 0, 0, ?, ?)",
            building->BuildingCity, building->BuildingCountry, Money(building->buildingPrice), building->buildingImage,
            building->buildingType, building->AvailableForPurchase, building->EventType);
    }
}

// Goes through the sports in the order of the enumeration and puts all their players into one
// table. Players get the key of their row as id, not a position, so ids stay distinct across
// sports.
void AddSportClubPlayers(Connection& connection, const SettingsContainer& settings) {
    for (const auto& [sport, name] : EnumNames(SportClubType{})) {
        for (const auto& player : settings.SportClubValueContainer.GetSportClubData(sport).Players) {
            // SqlValue keeps views of texts, not copies, so this array is valid just as long as
            // the player's strings; it must not be kept beyond the loop. The owner is the InPool
            // constant, not the id of a club.
            const std::array<SqlValue, 6> values = {
                player->Name,   player->CountryCode,    Money(player->TransferPrice),
                player->Rating, FootballPlayer::InPool, player->ClubType};
            const std::optional<int> id = connection.ExecuteInsert(
                "INSERT INTO FOOTBALL_PLAYERS_TABLE (NAME, COUNTRY_CODE, TRANSFER_PRICE, RATING, OWNER_ID, CLUB_TYPE) "
                "VALUES (?, ?, ?, ?, ?, ?)",
                values);
            // An insert that yields no id makes `value` throw, so no player goes on without a key.
            player->Id = id.value();
        }
    }
}

// The type is written as the name of its enumerator, not as its number, so renaming an enumerator
// would part new rows from saved ones, while reordering them would not.
void AddItemsToDB(Connection& connection, const Entries<CollectionItemInfo>& items) {
    Number(items);
    for (const auto& item : items) {
        connection.Run(
            "INSERT INTO COLLECTIONS_TABLE (TYPE, TITLE_RU, TITLE_EN, PRICE, IS_OWNED, IMAGE_NAME, TITLE_KEY) "
            "VALUES (?, ?, ?, ?, 0, ?, ?)",
            NameOf(item->Type), item->ruName, item->enName, Money(item->price), item->ImageName, item->NameID);
    }
}

void AddIslandsToDB(Connection& connection, const Entries<IslandInfo>& islands) {
    Number(islands);
    for (const auto& island : islands) {
        // Both pictures share one column, separated by a comma, first picture first; a name
        // containing a comma could not be split again. The joined text is a temporary that lives
        // until Run has returned, which is as long as its SqlValue needs it.
        connection.Run(
            "INSERT INTO ISLANDS_TABLE (TITLE_RU, TITLE_EN, PRICE, IS_OWNED, IMAGE_NAME, DESC_RU, DESC_EN, TITLE_KEY, "
            "DESC_KEY, CAN_BE_BOUGHT) VALUES (?, ?, ?, 0, ?, ?, ?, ?, ?, ?)",
            island->NameRU, island->NameEn, Money(island->Price), island->Image1 + "," + island->Image2, island->DescRu,
            island->DescEn, island->NameID, island->DescID, island->CanBeBought);
    }
}

// The currency is saved by its name, as the type of a collection item is. The price is an amount
// in that currency, and every row starts unowned.
void AddNFTToDB(Connection& connection, const Entries<NFTInfo>& items) {
    Number(items);
    for (const auto& item : items) {
        connection.Run(
            "INSERT INTO NFT_TABLE (TITLE, COLLECTION_NAME, PAYMENT_TYPE, PRICE, IMAGE_NAME, IS_OWNED) "
            "VALUES (?, ?, ?, ?, ?, 0)",
            item->Name, item->Collection, NameOf(item->Currency), Money(item->PriceInCryptocurrency), item->Image);
    }
}

// Fetches its list itself, unlike the other numbered catalogues, which are passed in. New rows
// start with IS_OWNED 0 and SLOT -1, both fixed in the statement.
void AddInsigniaToDB(Connection& connection, const SettingsContainer& settings) {
    const Entries<InsigniaInfo> insignias = settings.ItemsContainer.insigniaContainer.GetItemsList();
    Number(insignias);
    for (const auto& insignia : insignias) {
        connection.Run(
            "INSERT INTO INSIGNIA_TABLE (CODE, TITLE, DESC_RU, DESC_EN, IMAGE_NAME, IS_OWNED, SLOT, DESC_KEY) "
            "VALUES (?, ?, ?, ?, ?, 0, -1, ?)",
            insignia->Code, insignia->Name, insignia->ConditionsRu, insignia->ConditionsEn, insignia->Image,
            insignia->ConditionsID);
    }
}

}  // namespace Korvane::Tessivar::DataBase
