// Erasing the player's progress. The rows of the catalogues stay and lose their owner.
#include "business/sport/FootballPlayer.h"
#include "core/PrefsService.h"
#include "core/TimeFormatter.h"
#include "engine/time/Clock.h"
#include "markets/real_estate/RealEstateBuildingInfo.h"
#include "possessions/vehicles/AircraftInfo.h"
#include "possessions/vehicles/CarInfo.h"
#include "possessions/collections/CollectionItemInfo.h"
#include "possessions/insignias/InsigniaInfo.h"
#include "possessions/islands/IslandInfo.h"
#include "possessions/nfts/NFTInfo.h"
#include "possessions/vehicles/YachtInfo.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"

namespace Korvane::Tessivar::DataBase {

using namespace Game;
using Services::GameServices;
using Services::PrefsService;

// Every row in these tables goes with the progress, so they are emptied whole. A table that also
// holds catalogue rows must not be listed: FOOTBALL_PLAYERS_TABLE, for one, is updated by
// `ClearFootballPlayers` instead.
const std::vector<std::string> DatabaseService::BusinessesTables = {
    "SHOPS_FACTORIES_TABLE",
    "TAXI_TRANSPORTATION_TABLE",
    "TAXI_TRANSPORTATION_CARS_TABLE",
    "BUILDING_COMPANIES_TABLE",
    "BUILDINGS_TABLE",
    "BANKS_TABLE",
    "FOOTBALL_CLUBS_TABLE",
    "FOOTBALL_AD_CONTRACTS_TABLE",
    "IT_COMPANIES_TABLE",
    "IT_PROJECTS_TABLE",
    "IT_EMPLOYEES_TABLE",
    "OIL_GAS_COMPANIES_TABLE",
    "CAR_DEALERSHIP_TABLE",
    "USED_CAR_MARKET_CARD",
    "CAR_DEALERSHIP_OWNED_CARS",
    "SUPER_BUSINESSES_TABLE",
    "AIRLINES_TABLE",
    "AIRLINES_REGIONS_TABLE",
    "CLOTHING_COLLECTIONS_TABLE",
    "CLOTHING_BRAND_LEVEL_TABLE",
};

// Apart from the businesses because `ClearTransportations` also has to empty a list in memory for
// each of these three tables.
const std::vector<std::string> DatabaseService::PurchasedTransportTables = {
    "OWNED_CARS_TABLE",
    "OWNED_AIRCRAFTS_TABLE",
    "OWNED_BOATS_TABLE",
};

// Runs all steps in one transaction, so that a failure can't leave a save with, say, no businesses
// but the old balance. The steps hand their changes to the objects in memory to `AfterCommit`,
// which keeps these in line with the file when the statements are undone.
bool DatabaseService::ClearProgress() {
    const bool isCleared = RunInTransaction([this] {
        ClearPlayerTableData();
        // Half an hour before now: a wipe at 12:00 sets 11:30. This takes `Clock::Now`, while the
        // columns of the player's table are filled from `Clock::UtcNow`.
        GameData::SetAllTaxesPaidDateTime(Clock::Now() - TimeSpan::FromMinutes(30));
        ClearTablesData(BusinessesTables);
        ClearFootballPlayers();
        ClearStocks();
        ClearCrypto();
        ClearRealEstate();
        ClearTransportations();
        ClearItems();
        ClearInsignias();
        ClearNFTs();
        ClearIslands();
        ClearRetroCars();
        ClearResidence();
        ClearStatsTableData();
        ClearBusinessSlots();
    });
    // The store has the values of the undone statements in memory.
    if (!isCleared) GameServices::Get<PrefsService>()->ReloadValuesFromDatabase();
    return isCleared;
}

// The names become part of the SQL as they stand, since a table can't be bound as a parameter.
// Pass only names fixed in the code.
void DatabaseService::ClearTablesData(const std::vector<std::string>& tables) {
    for (const std::string& table : tables)
        ExecuteCommand("DELETE FROM " + table);
}

// Updates the player's row and doesn't delete it, as the table has to keep exactly one. Columns
// that aren't named keep their values, among them TICKET_BALANCE, NO_ADS_END_TIME, NO_ADS_LIFETIME
// and INTERSTITIAL_SHOWN_COUNT.
void DatabaseService::ClearPlayerTableData() {
    const std::int64_t now = TimeFormatter::GetDateTimeMillis(Clock::UtcNow());
    // The numbered parameter ?1 is bound once and used for seven columns, which therefore all get
    // the very same time. The car, the aircraft and the slot get -1, which is no valid row number,
    // since those count from 1.
    ExecuteCommand(
        "UPDATE PLAYER_TABLE SET BALANCE = 0, SAVED_TIME_STAMP = ?1, STOCKS_SAVED_TIME_STAMP = ?1, PRIMARY_CAR_ID = "
        "-1, "
        "PRIMARY_AIRCRAFT_ID = -1, STOCKS_TAX_UPDATE = ?1, STOCKS_TAX_TO_PAY = 0, STOCKS_TAX_SYSTEM_TYPE = 0, "
        "STOCKS_TAX_PENALTY = 0, COLUMN_STOCKS_TAX_SYSTEM_TRANSITION_TIME = ?1, REAL_ESTATE_TAX_UPDATE = ?1, "
        "REAL_ESTATE_TAX_TO_PAY = 0, REAL_ESTATE_TAX_PENALTY = 0, "
        "COLUMN_REAL_ESTATE_TAX_SYSTEM_TRANSITION_TIME = ?1, BANK_CARD_ID = 0, MAX_OPENED_BANK_CARD_ID = 0, "
        "BOOSTER_ALL_ENABLED = 0, BOOSTER_ALL_TIME_LEFT = 0, SLOTS_EXPANDING_START_TIME = ?1, SLOT_ID_EXPANDING = -1",
        now);
}

// The players are a catalogue: their rows remain and only the owner changes.
void DatabaseService::ClearFootballPlayers() {
    ExecuteCommand("UPDATE FOOTBALL_PLAYERS_TABLE SET OWNER_ID = ?", FootballPlayer::InPool);
    AfterCommit([this] {
        // Copies the list, not the players. Both lists point to the same objects, so the loop over
        // one is enough.
        FreePlayers = AllPlayers;
        for (const auto& player : AllPlayers)
            player->OwnerId = FootballPlayer::InPool;
    });
}

// Resets what the player holds and has paid; the other columns of a stock are left alone.
// `ClearCrypto` does the same for its table.
void DatabaseService::ClearStocks() {
    ExecuteCommand("UPDATE STOCKS_TABLE SET SOLD_LOTS_COUNT = 0, MONEY_SPENT_ON_IT = 0");
}

void DatabaseService::ClearCrypto() {
    ExecuteCommand("UPDATE CRYPTO_TABLE SET SOLD_LOTS_COUNT = 0, MONEY_SPENT_ON_IT = 0");
}

// The five OPTION columns are the upgrades of a building, which in memory are the entries of
// `options`. Both have to be cleared, or an upgrade would come back with the next load or stay
// until then.
void DatabaseService::ClearRealEstate() {
    ExecuteCommand(
        "UPDATE REAL_ESTATE_TABLE SET IS_OWNED = 0, OPTION_1 = 0, OPTION_2 = 0, OPTION_3 = 0, OPTION_4 = 0, OPTION_5 = "
        "0");
    AfterCommit([this] {
        for (const auto& building : RealEstateBuildings) {
            building->IsOwned = false;
            for (BuildingUpgrade& upgrade : building->options)
                upgrade.SetOwned(false);
        }
    });
}

// The numbers of the chosen car and aircraft point into these tables; `ClearPlayerTableData`
// resets them in the same transaction.
void DatabaseService::ClearTransportations() {
    ClearTablesData(PurchasedTransportTables);
    AfterCommit([this] {
        OwnedCars.clear();
        OwnedAircrafts.clear();
        OwnedBoats.clear();
    });
}

// One table holds the items of all five lists, so a single statement covers them.
void DatabaseService::ClearItems() {
    ExecuteCommand("UPDATE COLLECTIONS_TABLE SET IS_OWNED = 0");
    AfterCommit([this] {
        // Goes over addresses, so that no list is copied. This needs all five to be of the same
        // type.
        for (const auto* items : {&Coins, &Paintings, &UniqueItems, &Jewelry, &Stamps}) {
            for (const auto& item : *items)
                item->IsBought = false;
        }
    });
}

// An insignia that is no longer owned may not keep its slot, so both are reset together, in the
// table and in memory, with -1 for no slot.
void DatabaseService::ClearInsignias() {
    ExecuteCommand("UPDATE INSIGNIA_TABLE SET IS_OWNED = 0, SLOT = -1");
    AfterCommit([this] {
        for (const auto& insignia : Insignias) {
            insignia->IsOwned = false;
            insignia->Slot = -1;
        }
    });
}

// Both collections share one table. The column IS_OWNED corresponds to `IsBought` in memory.
void DatabaseService::ClearNFTs() {
    ExecuteCommand("UPDATE NFT_TABLE SET IS_OWNED = 0");
    AfterCommit([this] {
        for (const auto* items : {&NftCollection1, &NftCollection2}) {
            for (const auto& item : *items)
                item->IsBought = false;
        }
    });
}

// The islands stay in the list, since they can be bought again; only the mark of ownership goes.
void DatabaseService::ClearIslands() {
    ExecuteCommand("UPDATE ISLANDS_TABLE SET IS_OWNED = 0");
    AfterCommit([this] {
        for (const auto& island : Islands)
            island->IsOwned = false;
    });
}

// This table has rows only for owned cars, so here the rows are deleted and the list is emptied.
void DatabaseService::ClearRetroCars() {
    ClearTablesData({"OWNED_RETRO_CARS_TABLE"});
    AfterCommit([this] { OwnedRetroCars.clear(); });
}

void DatabaseService::ClearResidence() {
    // TODO(residence): forget the owned residence after the commit.
    ClearTablesData({"RESIDENCE_TABLE", "RESIDENCE_RESOURCE_TABLE"});
    PrefsService* prefs = GameServices::Get<PrefsService>();
    // These values belong to the progress but are kept by `PrefsService`, where deleting the rows
    // above doesn't reach them. The keys must match those under which the values are stored,
    // letter by letter.
    for (const char* key : {"residence_5_reward_claimed", "residence_max_vault_expand", "residence_gold_bought",
                            "residence_silver_bought", "residence_diamonds_bought", "residence_14_upgrades_bought",
                            "business_booster_used", "residence_everything_bought", "unique_card_activated",
                            "resource_task_numberDiamonds", "resource_task_numberGold", "resource_task_numberSilver"}) {
        // Changes the value in the service at once, not after the commit. This is why
        // `ClearProgress` reloads the service when the transaction fails.
        prefs->SetIntValue(key, 0);
    }
}

// Names all seven sums of `StatsDataTable`. A sum that is added to the type but not here would
// survive the wipe.
void DatabaseService::ClearStatsTableData() {
    ExecuteCommand(
        "UPDATE STATS_TABLE SET EARNED_IN_CLICKER = 0, EARNED_IN_BUSINESS = 0, EARNED_ON_REAL_ESTATE = 0, "
        "EARNED_ON_DIVIDEND = 0, EARNED_ON_STOCKS_SELLING = 0, EARNED_ON_CRYPTO_SELLING = 0, "
        "EARNED_ON_JEWELRY_SELLING = 0");
}

// The slot that was being expanded is reset elsewhere, with SLOT_ID_EXPANDING in
// `ClearPlayerTableData`.
void DatabaseService::ClearBusinessSlots() {
    ClearTablesData({"BOUGHT_BUSINESS_SLOTS_TABLE"});
    AfterCommit([this] { BoughtSlots.clear(); });
}

}  // namespace Korvane::Tessivar::DataBase
