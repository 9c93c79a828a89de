/*
 * Raises an old save file to the current schema, one version at a time. UpdateDatabase opens a
 * transaction and lets UpdateVersion pick steps from a table indexed by version until the current
 * one is reached; then the seeds are written, the new version number is stored and everything is
 * committed together. A step is a function that gets the file as an OldFile, whose helpers skip
 * tables and columns that exist. Steps build on earlier ones: columns are added before they are
 * filled, and some later steps extend or correct what former ones made.
 */
#include "save/migration/Migration.h"

#include <initializer_list>
#include <string>

#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "save/Connection.h"
#include "save/Schema.h"
#include "save/migration/CatalogueSteps.h"

// A step that has shipped is never edited, so each spells out its tables as they were then. A mistake gets a new step.

namespace Korvane::Tessivar::DataBase {
namespace {

/// The file on its way up. Some releases made a table or a column before its step: what is there already stays.
struct OldFile {
    // Borrowed for the length of one step; steps also use it directly for statements that the
    // helpers do not cover.
    Connection& connection;

    // A table that exists is left exactly as it is, even if its columns differ from the list; a
    // column it lacks has to come through Add. Names are joined into the text because SQLite binds
    // values, not identifiers.
    void Create(const std::string& table, const std::string& columns) const {
        connection.Run("CREATE TABLE IF NOT EXISTS " + table + " (" + columns + ")");
    }
    /// Each column as it would stand in CREATE TABLE.
    void Add(const std::string& table, std::initializer_list<std::string> columns) const {
        for (const std::string& column : columns) {
            // The name ends at the first space: "IMAGE_NAME TEXT" gives "IMAGE_NAME". A definition
            // therefore has to start with the name, without quotes or leading blanks.
            const std::string name = column.substr(0, column.find(' '));
            // SQLite has no ADD COLUMN IF NOT EXISTS, so the column list is asked first. The
            // comparison is case-sensitive. For a table that does not exist the query finds
            // nothing and the ALTER TABLE fails.
            if (!connection.Finds("SELECT 1 FROM pragma_table_info(?) WHERE name = ?", table, name))
                connection.Run("ALTER TABLE " + table + " ADD COLUMN " + column);
        }
    }
    /// Where a column held a text as the player read it, it holds the key of that text.
    void UseKey(const std::string& table, const std::string& column, const char* english, const char* russian,
                const char* key) const {
        // Both languages are tried, since the save may have been played in either. Other texts,
        // keys among them, match neither and stay, so a second run does no harm.
        connection.Run("UPDATE " + table + " SET " + column + " = ? WHERE " + column + " IN (?, ?)", key, english,
                       russian);
    }
};

/// A file as old as these steps keeps no offset of its own yet: it will get the device's.
std::int64_t LocalNow() {
    // Has the form of LocalTicks but goes past SavedTime, whose offset would otherwise have to be
    // loaded first.
    return Clock::ToLocal(Clock::UtcNow()).Ticks();
}

// Fills the place of a version that changed no tables, so that the positions in Steps keep
// matching the versions.
void Nothing(const OldFile&) {}

// Has the booster columns from the start, while the tax columns and OPEN_TIME follow in the steps
// 10 to 11 and 11 to 12.
void SuperBusinesses(const OldFile& file) {
    file.Create("SUPER_BUSINESSES_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, TYPE INTEGER, STAGE INTEGER, PROFIT REAL, "
                "CAPITALIZATION REAL, IS_UPDATING BOOL, IS_BOOSTED BOOL, TIME_LEFT INTEGER, "
                "BOOSTER_TIME_LEFT INTEGER, IS_BOOSTER_ACTIVE BOOL, ALL_TIME_EARNINGS REAL");
}

// The tables as they were with one sport: CLUB_TYPE is missing on purpose and comes with 17 to 18,
// which also gives the rows made until then their type.
void Football(const OldFile& file) {
    file.Create("FOOTBALL_PLAYERS_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, NAME TEXT, COUNTRY_CODE TEXT, TRANSFER_PRICE REAL, "
                "RATING INTEGER, OWNER_ID INTEGER");
    file.Create("FOOTBALL_CLUBS_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, CAPITALIZATION REAL, ALL_TIME_EARNINGS REAL, "
                "RECENT_RESULTS TEXT, IS_CHAMPIONSHIP_ACTIVE BOOL, MATCH_TIME_LEFT INTEGER, ENEMIES_ID TEXT, "
                "RESULTS_ID TEXT, STAGES TEXT, PLACE INTEGER, POINTS_EARNED INTEGER, MONEY_EARNED INTEGER, "
                "CHAMPIONSHIP_TYPE INTEGER, IS_TRANSFER_ACTIVE BOOL, TRANSFER_TIME_LEFT INTEGER, "
                "TRANSFER_PLAYER_ID INTEGER, LOCAL_TROPHIES TEXT, MINOR_TROPHIES TEXT, MAJOR_TROPHIES TEXT, "
                "SUPER_TROPHIES TEXT, BOOSTER_TIME_LEFT INTEGER, IS_BOOSTER_ACTIVE BOOL");
    file.Create("FOOTBALL_AD_CONTRACTS_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, PAYMENT REAL, TIME_LEFT INTEGER, "
                "BOOSTER_TIME_LEFT INTEGER, IS_BOOSTER_ACTIVE BOOL, OWNER_ID INTEGER");
    // No key of its own: a row is told apart just by the ids it holds.
    file.Create("FOOTBALL_MATCH_RESULTS_TABLE",
                "OWNER_ID INTEGER, ENEMY_ID INTEGER, RESULT_ID INTEGER, CHAMPIONSHIP_ID INTEGER, STAGE_ID INTEGER, "
                "MY_RATING INTEGER");
}

// Titles are stored in both languages; TITLE_KEY is added and filled in 11 to 12 by looking up
// TITLE_EN. INTEGER is an affinity in SQLite, so a price with a fraction would still be kept as a
// real number.
void Collections(const OldFile& file) {
    file.Create("COLLECTIONS_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TYPE TEXT, TITLE_RU TEXT, TITLE_EN TEXT, PRICE INTEGER, "
                "IS_OWNED INTEGER, IMAGE_NAME TEXT");
}

// Both kinds of text here are replaced later: islands get key columns beside their titles, while
// IT projects have TITLE itself overwritten with the key, both in 11 to 12.
void ItAndIslands(const OldFile& file) {
    file.Create("IT_COMPANIES_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, CAPITALIZATION REAL, ALL_TIME_EARNINGS REAL, "
                "IS_UPDATING INTEGER, TIME_LEFT INTEGER, CAR_EXPANSION_TYPE INTEGER, IS_REFRESH_AVAILABLE INTEGER, "
                "REFRESH_TIME_LEFT INTEGER, MAX_CAPACITY INTEGER");
    file.Create("IT_PROJECTS_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, OWNER_ID INTEGER, TITLE TEXT, COST REAL, IMAGE_NAME TEXT, "
                "TIME_LEFT INTEGER, EMPLOYEES_ID TEXT, IS_COMPLETED INTEGER");
    file.Create("IT_EMPLOYEES_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, OWNER_ID INTEGER, TYPE INTEGER, SALARY INTEGER, SKILL INTEGER, "
                "NAME TEXT, PROJECT_ID INTEGER");
    file.Create("ISLANDS_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE_RU TEXT, TITLE_EN TEXT, PRICE INTEGER, IS_OWNED INTEGER, "
                "IMAGE_NAME TEXT, DESC_RU TEXT, DESC_EN TEXT");
}

void StockCharts(const OldFile& file) {
    // The columns come first, because NameStockPictures writes IMAGE_NAME right after. LAST_PRICES
    // stays null in old rows.
    file.Add("STOCKS_TABLE", {"IMAGE_NAME TEXT", "LAST_PRICES TEXT"});
    NameStockPictures(file.connection);
}

// Both tables begin empty; rows for them come from the catalogues and not from this step.
void CoinsAndNfts(const OldFile& file) {
    file.Create("CRYPTO_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, SHORT_TITLE TEXT, LOTS_COUNT REAL, "
                "SOLD_LOTS_COUNT REAL, DECLARED_PRICE REAL, VOLATILITY REAL, LAST_PRICE REAL, "
                "LAST_UPDATE_HOUR INTEGER, LAST_UPDATE_MINUTE INTEGER, LAST_UPDATE_MILLIS INTEGER, "
                "MONEY_SPENT_ON_IT REAL, LAST_DIFF REAL, LAST_DIFF_PERCENT REAL, IMAGE_NAME TEXT, LAST_PRICES TEXT");
    file.Create("NFT_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, COLLECTION_NAME TEXT, PAYMENT_TYPE TEXT, "
                "PRICE REAL, IMAGE_NAME TEXT, IS_OWNED INTEGER");
    // Empties the table but keeps it. The statement has no condition, so the step must not run on
    // a file that has already passed it.
    file.connection.Run("DELETE FROM PURCHASED_CARS_TABLE");
}

void OilAndYachts(const OldFile& file) {
    // Old cars keep a null picture, as nothing here fills it in.
    file.Add("TAXI_TRANSPORTATION_CARS_TABLE", {"IMAGE_NAME TEXT"});
    // Created with its booster columns but without the tax ones, which Taxes adds together with
    // those of the older businesses.
    file.Create("OIL_GAS_COMPANIES_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, STAGE INTEGER, UPDATE_TIME INTEGER, PROFIT REAL, "
                "CAPITALIZATION REAL, IS_UPDATING BOOL, TIME_LEFT INTEGER, BOOSTER_TIME_LEFT INTEGER, "
                "IS_BOOSTER_ACTIVE BOOL, ALL_TIME_EARNINGS REAL, OIL_PRODUCTION REAL, GAS_PRODUCTION REAL, "
                "NEXT_STAGE_OIL REAL, NEXT_STAGE_GAS REAL");
    file.Create("OWNED_BOATS_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, PRICE REAL, IMAGE_NAME TEXT, TEAM TEXT, "
                "DESIGN_TYPE TEXT, MONEY_SPENT_ON_IT REAL, ISLAND_ID INTEGER");
}

// The dealership has an updating flag, a time left and an update type for each of its three
// upgrades, so they can run side by side.
void DealersAndInsignias(const OldFile& file) {
    file.Create("CAR_DEALERSHIP_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, CAPITALIZATION REAL, ALL_TIME_EARNINGS REAL, "
                "CAR_SERVICE_CAPACITY INTEGER, SHOWROOM_CAPACITY INTEGER, SPECIALIZATION INTEGER, "
                "IS_CAR_SERVICE_UPDATING INTEGER, IS_SHOWROOM_UPDATING INTEGER, IS_SPECIALIZATION_UPDATING INTEGER, "
                "CAR_SERVICE_TIME_LEFT INTEGER, SHOWROOM_TIME_LEFT INTEGER, SPECIALIZATION_TIME_LEFT INTEGER, "
                "CAR_SERVICE_UPDATE_TYPE INTEGER, SHOWROOM_UPDATE_TYPE INTEGER, SPECIALIZATION_UPDATE_TYPE INTEGER, "
                "REPAIR_WORKS_COUNT TEXT, LAST_USED_CAR_MARKET_UPDATE_TIME INTEGER");
    file.Create("USED_CAR_MARKET_CARD",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, PRICE REAL, IMAGE_NAME TEXT, CONDITION TEXT, "
                "LOWER_BOUNDS TEXT, UPPER_BOUNDS TEXT, SPECIALIZATION INTEGER, BUY_PRICE REAL, IS_FAVORITE INTEGER, "
                "IS_DIAGNOSED INTEGER");
    file.Create("CAR_DEALERSHIP_OWNED_CARS",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, PRICE REAL, IMAGE_NAME TEXT, CONDITION TEXT, "
                "BUY_PRICE REAL, REPAIRS_IN_PROCESS TEXT, SPEND_ON_REPAIR REAL, IS_REPAIRING INTEGER, "
                "IS_SELLING INTEGER, OWNER_ID INTEGER, TIME_LEFT INTEGER, MARKET_VALUE REAL");
    // DESC_KEY is absent here; 11 to 12 adds it and finds the rows by DESC_EN.
    file.Create("INSIGNIA_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, CODE INTEGER, TITLE TEXT, DESC_RU TEXT, DESC_EN TEXT, "
                "IMAGE_NAME TEXT, IS_OWNED INTEGER, SLOT INTEGER");
}

// Gives the existing businesses and the player the tax columns. Their clocks start at the moment
// of migration: with 0 as the last update, the whole time since the epoch would look untaxed.
void Taxes(const OldFile& file) {
    // SQLite takes a NOT NULL column into a table with rows just with a constant default, so the
    // time is worked out here and written into the definition as a number. It stays there: a later
    // insert that leaves the column out gets this same moment.
    const std::string ticks = " INTEGER NOT NULL DEFAULT " + std::to_string(LocalNow());
    for (const char* table :
         {"SHOPS_FACTORIES_TABLE", "BANKS_TABLE", "OIL_GAS_COMPANIES_TABLE", "SUPER_BUSINESSES_TABLE"}) {
        file.Add(table, {"LAST_TAX_UPDATE" + ticks, "TAX_PAID REAL NOT NULL DEFAULT 0",
                         "INSURANCE_TYPE INTEGER NOT NULL DEFAULT 0", "TAX_TO_PAY REAL NOT NULL DEFAULT 0"});
    }
    // The player's tax times are kept in Unix milliseconds, unlike the local ticks of the
    // businesses above. Mixing up the two defaults would put the times far off.
    const std::string millis = " INTEGER NOT NULL DEFAULT " + std::to_string(ToUnixMilliseconds(Clock::UtcNow()));
    file.Add(
        "PLAYER_TABLE",
        {"STOCKS_SAVED_TIME_STAMP" + millis, "STOCKS_TAX_UPDATE" + millis, "STOCKS_TAX_TO_PAY REAL NOT NULL DEFAULT 0",
         "COLUMN_STOCKS_TAX_SYSTEM_TRANSITION_TIME INTEGER NOT NULL DEFAULT 0", "REAL_ESTATE_TAX_UPDATE" + millis,
         "REAL_ESTATE_TAX_TO_PAY REAL NOT NULL DEFAULT 0",
         "COLUMN_REAL_ESTATE_TAX_SYSTEM_TRANSITION_TIME INTEGER NOT NULL DEFAULT 0",
         "STOCKS_TAX_SYSTEM_TYPE INTEGER NOT NULL DEFAULT 0", "STOCKS_TAX_PENALTY REAL NOT NULL DEFAULT 0",
         "REAL_ESTATE_TAX_PENALTY REAL NOT NULL DEFAULT 0"});
}

// Adds the key columns and has AddTextKeys fill them, then gives the businesses an opening time
// and turns displayed words into keys. AddTextKeys needs all four columns, so it follows the
// additions.
void TextKeysAndOpenTimes(const OldFile& file) {
    file.Add("COLLECTIONS_TABLE", {"TITLE_KEY TEXT"});
    file.Add("ISLANDS_TABLE", {"TITLE_KEY TEXT", "DESC_KEY TEXT"});
    file.Add("INSIGNIA_TABLE", {"DESC_KEY TEXT"});
    AddTextKeys(file.connection);

    // Old businesses get 0, since the file does not say when they were opened. The airlines are
    // not in this list because their table comes in 18 to 19 and has the column from the start.
    for (const char* table : {"BANKS_TABLE", "BUILDING_COMPANIES_TABLE", "CAR_DEALERSHIP_TABLE", "FOOTBALL_CLUBS_TABLE",
                              "IT_COMPANIES_TABLE", "OIL_GAS_COMPANIES_TABLE", "SHOPS_FACTORIES_TABLE",
                              "SUPER_BUSINESSES_TABLE", "TAXI_TRANSPORTATION_TABLE"})
        file.Add(table, {"OPEN_TIME INTEGER NOT NULL DEFAULT 0"});

    // A car saved as "Standard" and one saved as "Стандарт" both end up as "standart". The keys
    // are data in the saves, so they have to keep this exact spelling.
    file.UseKey("OWNED_CARS_TABLE", "DESIGN_TYPE", "Standard", "Стандарт", "standart");
    file.UseKey("OWNED_CARS_TABLE", "DESIGN_TYPE", "Premium", "Премиум", "premium");
    // Aircraft and boats share the same words, but their second design is "lux" where cars have
    // "premium". The words for the team are replaced in the same pass.
    for (const char* table : {"OWNED_AIRCRAFTS_TABLE", "OWNED_BOATS_TABLE"}) {
        file.UseKey(table, "DESIGN_TYPE", "Standard", "Стандарт", "standart");
        file.UseKey(table, "DESIGN_TYPE", "Luxury", "Люкс", "lux");
        file.UseKey(table, "TEAM", "Team", "Команда", "team");
        file.UseKey(table, "TEAM", "No team", "Без команды", "no_team");
    }
}

void BankCards(const OldFile& file) {
    file.Add("PLAYER_TABLE", {"BANK_CARD_ID INTEGER", "MAX_OPENED_BANK_CARD_ID INTEGER"});
    // New columns are null in the existing row, so the starting values are written by a statement
    // of their own.
    file.connection.Run("UPDATE PLAYER_TABLE SET BANK_CARD_ID = 0, MAX_OPENED_BANK_CARD_ID = 0");
    // Runs while the real estate table may still lack the sale columns; it must not name them. Its
    // result matters for 15 to 16, where buildings are flagged by the values that are aligned
    // here.
    MatchBuildings(file.connection);
    file.Add("PLAYER_TABLE", {"STOCK_CATEGORY_UPDATE INTEGER"});
    file.Add("STOCKS_TABLE", {"GROWTH_POTENTIAL REAL"});
}

// Three of the six tables, the super businesses, the clubs and the oil companies, are created with
// both columns by earlier steps, and Add passes over them. Old rows of a table that gains the
// columns hold null.
void Boosters(const OldFile& file) {
    file.Add("PLAYER_TABLE", {"BOOSTER_ALL_ENABLED BOOL", "BOOSTER_ALL_TIME_LEFT INTEGER"});
    for (const char* table : {"SHOPS_FACTORIES_TABLE", "TAXI_TRANSPORTATION_TABLE", "SUPER_BUSINESSES_TABLE",
                              "BANKS_TABLE", "FOOTBALL_CLUBS_TABLE", "OIL_GAS_COMPANIES_TABLE"})
        file.Add(table, {"IS_BOOSTER_ACTIVE BOOL", "BOOSTER_TIME_LEFT INTEGER"});
}

void AdvertRemoval(const OldFile& file) {
    file.Add("PLAYER_TABLE", {"NO_ADS_END_TIME INTEGER", "NO_ADS_LIFETIME BOOL", "INTERSTITIAL_SHOWN_COUNT INTEGER"});
    // A negative debt becomes 0 and the tax clock of that bank restarts now, in the same local
    // ticks that Taxes used. Banks that owe nothing or a positive amount keep their time.
    file.connection.Run("UPDATE BANKS_TABLE SET TAX_TO_PAY = 0, LAST_TAX_UPDATE = ? WHERE TAX_TO_PAY < 0", LocalNow());
}

// FlagBuildings writes both columns for old rows and for the buildings it adds, so they have to
// exist before it is called.
void NewYear(const OldFile& file) {
    file.Add("REAL_ESTATE_TABLE", {"AVAILABLE_PURCHASE BOOL", "ASSOCIATED_EVENT_TYPE INTEGER"});
    FlagBuildings(file.connection);
}

void TicketsAndBundles(const OldFile& file) {
    // This is also where the save keeps its time offset, so a file from before this step has no
    // place for one. That is why the steps take local time from the device.
    file.Create("PREFS_TABLE", "NAME STRING, INT_VALUE INTEGER, DOUBLE_VALUE REAL, STRING_VALUE TEXT");
    file.Add("PLAYER_TABLE", {"TICKET_BALANCE INTEGER NOT NULL DEFAULT 0"});
    file.Add("ISLANDS_TABLE", {"CAN_BE_BOUGHT BOOL"});
    // All islands of an old file become buyable, whatever the catalogue says; the column would
    // otherwise be null.
    file.connection.Run("UPDATE ISLANDS_TABLE SET CAN_BE_BOUGHT = 1");
    // Relies on the sale columns of 15 to 16, because the added building is flagged at once.
    AddBundleBuilding(file.connection);
}

void SlotsSportsAndResidence(const OldFile& file) {
    // The start time is null and the slot -1 until a slot is being expanded; 0 is not used as the
    // default for the slot.
    file.Add("PLAYER_TABLE", {"SLOTS_EXPANDING_START_TIME INTEGER", "SLOT_ID_EXPANDING INTEGER NOT NULL DEFAULT -1"});
    file.Create("BOUGHT_BUSINESS_SLOTS_TABLE", "COLUMN_SLOT_ID INTEGER PRIMARY KEY, SLOT_PRICE REAL");

    // Declared as a string, not a pointer, so that the name can be joined to the statement below.
    for (const std::string table : {"FOOTBALL_CLUBS_TABLE", "FOOTBALL_PLAYERS_TABLE"}) {
        file.Add(table, {"CLUB_TYPE INTEGER"});
        // Clubs and players saved until now belong to the one sport that existed, so all of them
        // get type 1. Without it they would hold null and match no type.
        file.connection.Run("UPDATE " + table + " SET CLUB_TYPE = 1");
    }

    file.Create("RESIDENCE_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, RESIDENCE_DATA_ID INTEGER, SECURITY_LEVEL INTEGER, "
                "STAFF_LEVEL INTEGER, IMPROVEMENT_STAGE INTEGER, IS_SECURITY_UPGRADING INTEGER, "
                "SECURITY_UPGRADE_TYPE INTEGER, SECURITY_UPGRADE_FINISH_TIME INTEGER, IS_STAFF_UPGRADING INTEGER, "
                "STAFF_UPGRADE_TYPE INTEGER, STAFF_UPGRADE_FINISH_TIME INTEGER, SPENT_ON_SECURITY REAL, "
                "SPENT_ON_STAFF REAL, SPENT_ON_VAULT_EXPAND REAL");
    // Points to its residence by RESIDENCE_ID, but there is no foreign key: deleting a residence
    // leaves its resources behind unless they are deleted too.
    file.Create("RESIDENCE_RESOURCE_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, RESIDENCE_ID INTEGER, CAPACITY INTEGER, AMOUNT INTEGER, "
                "LAST_PRICES TEXT, LAST_UPDATE_MILLIS INTEGER, LAST_DIFF REAL, LAST_DIFF_PERCENT REAL, "
                "MONEY_SPENT_ON_IT REAL, IS_UPGRADING INTEGER, UPGRADE_TYPE INTEGER, UPGRADE_FINISH_TIME INTEGER, "
                "CURRENT_TASK INTEGER, TASK_COMPLETION_STAGE INTEGER, TASK_FINISH_TIME INTEGER");
    // Inserts and flags in one go, for which the columns of 15 to 16 are needed.
    AddLaterBuildings(file.connection);

    file.Add("BUILDING_COMPANIES_TABLE",
             {"MAX_OPENED_BUILDING_ID INTEGER", "CONDITION_COMPLETED_PROJECTS INTEGER", "UNIQUE_PROJECT_STATUS INTEGER",
              "UNIQUE_PROJECT_STATUS_END_TIME INTEGER", "UNIQUE_PROJECT_ID INTEGER", "UNIQUE_PROJECT_STAGE INTEGER",
              "UNIQUE_PROJECT_STAGE_STARTED BOOL", "UNIQUE_PROJECT_STAGE_END_TIME INTEGER",
              "UNIQUE_PROJECT_IS_STAGE_BOOSTED BOOL", "UNIQUE_PROJECT_REROLL_END_TIME INTEGER",
              "UNIQUE_PROJECT_SELL_STATISTIC TEXT", "UNIQUE_PROJECT_OFFER_SHOWN BOOL"});
    // Just these two columns get a starting value. The others describe a unique project and stay
    // null in companies from before this step, so readers have to cope with null.
    file.connection.Run(
        "UPDATE BUILDING_COMPANIES_TABLE SET MAX_OPENED_BUILDING_ID = 4, CONDITION_COMPLETED_PROJECTS = 0");
    file.Create("OWNED_RETRO_CARS_TABLE", "ID INTEGER PRIMARY KEY, PRICE REAL");
}

// The airlines' table is new, so tax, booster and opening time stand in its definition at once.
// The tax columns allow null here, unlike those that Taxes adds to older businesses with defaults.
void AirlinesAndClothing(const OldFile& file) {
    file.Create("AIRLINES_REGIONS_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, OWNER_ID INTEGER, NAME TEXT, HUB_LEVEL INTEGER, "
                "FLIGHT_LEVEL INTEGER, HUB_TIME INTEGER, FLIGHT_TIME INTEGER, FLIGHT_IN_PROGRESS INTEGER, "
                "HUB_IN_PROGRESS INTEGER");
    file.Create("AIRLINES_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, TITLE TEXT, FLEET TEXT, PROFIT REAL, CAPITALIZATION REAL, "
                "BOOSTER_TIME_LEFT INTEGER, IS_BOOSTER_ACTIVE BOOL, ALL_TIME_EARNINGS REAL, FLEET_SERVICE_TIME LONG, "
                "HAS_INTERNATIONAL_LICENSE BOOL, LAST_TAX_UPDATE INTEGER, TAX_PAID REAL, INSURANCE_TYPE INTEGER, "
                "TAX_TO_PAY REAL, OPEN_TIME INTEGER NOT NULL DEFAULT 0");
    file.Create("CLOTHING_COLLECTIONS_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, OWNER_ID INTEGER, COLLECTION_SLOT INTEGER, NAME TEXT, "
                "COLLECTION_BUDGET TEXT, COLLECTION_BUDGET_MIN TEXT, COLLECTION_BUDGET_MAX TEXT, "
                "COLLECTION_INCOME_MULT TEXT, COLLECTION_TIME INTEGER");
    file.Create("CLOTHING_BRAND_LEVEL_TABLE",
                "ID INTEGER PRIMARY KEY AUTOINCREMENT, OWNER_ID INTEGER, LEVEL INTEGER, TASKS TEXT, "
                "EXPERIENCE INTEGER, LAST_REWARD INTEGER, LAST_COLLECTION INTEGER, COLLECTION_TIME_SLOT_1 INTEGER, "
                "COLLECTION_TIME_SLOT_2 INTEGER");
    // Old banks get null as their base profit, while the statistics column below has a default and
    // starts at 0 for existing rows.
    file.Add("BANKS_TABLE", {"BASE_PROFIT REAL"});
    file.Add("STATS_TABLE", {"EARNED_ON_JEWELRY_SELLING REAL NOT NULL DEFAULT 0.0"});
}

// Moves players saved with type 0 to type 1, the type that 17 to 18 gave to the old ones. Rows
// with null are untouched, since a comparison with null is never true in SQL.
void PlayersWithoutSport(const OldFile& file) {
    file.connection.Run("UPDATE FOOTBALL_PLAYERS_TABLE SET CLUB_TYPE = 1 WHERE CLUB_TYPE = 0");
}

// The position is the version: the entry at index 0 leads from 1 to 2, the one at index 14 from 15
// to 16. New steps go at the end; inserting or removing one in between would run the wrong step on
// files already in use.
constexpr void (*Steps[])(const OldFile&) = {
    SuperBusinesses,          // 1 to 2
    Nothing,                  // 2 to 3
    Football,                 // 3 to 4
    Collections,              // 4 to 5
    ItAndIslands,             // 5 to 6
    StockCharts,              // 6 to 7
    CoinsAndNfts,             // 7 to 8
    OilAndYachts,             // 8 to 9
    DealersAndInsignias,      // 9 to 10
    Taxes,                    // 10 to 11
    TextKeysAndOpenTimes,     // 11 to 12
    BankCards,                // 12 to 13
    Boosters,                 // 13 to 14
    AdvertRemoval,            // 14 to 15
    NewYear,                  // 15 to 16
    TicketsAndBundles,        // 16 to 17
    SlotsSportsAndResidence,  // 17 to 18
    AirlinesAndClothing,      // 18 to 19
    Nothing,                  // 19 to 20
    PlayersWithoutSport,      // 20 to 21
};
// 21 versions have 20 transitions between them. Raising the version without adding a step stops
// the build here, before the lookup in UpdateVersion could read past the end.
static_assert(std::size(Steps) == CURRENT_DATABASE_VERSION - 1, "each new version needs its step");

}  // namespace

// Runs one step and returns the version reached. A number outside the steps, such as 0 or 21,
// changes nothing and returns the current version, which ends the caller's loop and keeps the
// index in range.
int UpdateVersion(Connection& connection, int currentVersion) {
    if (currentVersion < 1 || currentVersion >= CURRENT_DATABASE_VERSION) return CURRENT_DATABASE_VERSION;
    // With version 15 this calls NewYear at index 14 and the result is 16. The braces build the
    // OldFile in place.
    Steps[currentVersion - 1]({connection});
    return currentVersion + 1;
}

// All steps share one transaction. If one of them throws, COMMIT is not reached and the tables and
// the version number are not saved half-way; undoing the open transaction is left to the caller.
void UpdateDatabase(Connection& connection, int version) {
    connection.Run("BEGIN");
    Log::Info(FormatInvariant("Start Update Database from version {0} to {1}", version, CURRENT_DATABASE_VERSION));
    // UpdateVersion returns a higher number each time, so the loop ends: a file of version 18 goes
    // to 19, 20 and 21.
    while (version < CURRENT_DATABASE_VERSION) {
        Log::Info(FormatInvariant("Updating database {0}...", version));
        version = UpdateVersion(connection, version);
        Log::Info(FormatInvariant("Database updated to version {0}", version));
    }
    // The seeds name today's columns, so they wait until the file has them all.
    Seed(connection);
    connection.Run("PRAGMA user_version = " + std::to_string(CURRENT_DATABASE_VERSION));
    connection.Run("COMMIT");
    // Logged after COMMIT, so the line means that the new version is in the file.
    Log::Info(FormatInvariant("Database Successfully updated to version {0}", CURRENT_DATABASE_VERSION));
}

}  // namespace Korvane::Tessivar::DataBase
