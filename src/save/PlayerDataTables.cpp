/*
 * Ties the columns of the tables about the player to the fields of their row types, with one
 * `Describe` for each type. Every overload names its table first and then pairs each column with a
 * member. The column names are what a save on disk contains, so a field may be renamed freely but
 * a column may not. Some of these names are also spelled out in the SQL that wipes the progress
 * and have to agree with it.
 */
#include "save/PlayerDataTables.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

// Times are stored in two ways, as Unix milliseconds or as local ticks, though all of these fields
// have the same type. Exchanging the two calls would misread the times in existing saves.
void Describe(Columns<PlayerDataTable>& columns) {
    using Row = PlayerDataTable;
    columns.Table("PLAYER_TABLE");
    columns("BALANCE", &Row::Balance);
    columns("TICKET_BALANCE", &Row::TicketBalance);
    // The wipe writes this column as milliseconds of the UTC clock, which fits `UnixMillis`.
    columns.UnixMillis("SAVED_TIME_STAMP", &Row::SavedTimeStamp);
    columns("PRIMARY_CAR_ID", &Row::PrimaryCarId);
    columns("PRIMARY_AIRCRAFT_ID", &Row::PrimaryAircraftId);
    columns.UnixMillis("STOCKS_SAVED_TIME_STAMP", &Row::StocksSavedTimeStamp);
    columns.UnixMillis("STOCKS_TAX_UPDATE", &Row::StockTaxUpdate);
    columns("STOCKS_TAX_TO_PAY", &Row::StockTaxToPay);
    columns("STOCKS_TAX_SYSTEM_TYPE", &Row::StocksTaxSystemType);
    columns("STOCKS_TAX_PENALTY", &Row::StocksTaxPenalty);
    // The prefix COLUMN_ is part of the stored name, here and for the real estate below.
    columns.UnixMillis("COLUMN_STOCKS_TAX_SYSTEM_TRANSITION_TIME", &Row::StockTaxSystemTransitionTime);
    columns.UnixMillis("REAL_ESTATE_TAX_UPDATE", &Row::RealEstateTaxUpdate);
    columns("REAL_ESTATE_TAX_TO_PAY", &Row::RealEstateTaxToPay);
    columns("REAL_ESTATE_TAX_PENALTY", &Row::RealEstateTaxPenalty);
    columns.UnixMillis("COLUMN_REAL_ESTATE_TAX_SYSTEM_TRANSITION_TIME", &Row::RealEstateTaxSystemTransitionTime);
    columns("BANK_CARD_ID", &Row::BankCardId);
    columns("MAX_OPENED_BANK_CARD_ID", &Row::MaxOpenedBankCardId);
    // One of the two columns in local ticks; the other is NO_ADS_END_TIME.
    columns.LocalTicks("STOCK_CATEGORY_UPDATE", &Row::StockCategoryUpdate);
    columns("BOOSTER_ALL_ENABLED", &Row::BoosterAllActive);
    // Kept as a point in time like its neighbours, not as a number of seconds.
    columns.UnixMillis("BOOSTER_ALL_TIME_LEFT", &Row::BoosterAllTimeLeft);
    columns.LocalTicks("NO_ADS_END_TIME", &Row::NoAdsEndTime);
    columns("NO_ADS_LIFETIME", &Row::NoAdsLifetime);
    columns("INTERSTITIAL_SHOWN_COUNT", &Row::InterstitialShownCount);
    columns.UnixMillis("SLOTS_EXPANDING_START_TIME", &Row::ExpandingSlotsStartTime);
    columns("SLOT_ID_EXPANDING", &Row::SlotIdExpanding);
}

// The wipe sets each of these columns to 0 by name, so a new one has to be added there too.
void Describe(Columns<StatsDataTable>& columns) {
    using Row = StatsDataTable;
    columns.Table("STATS_TABLE");
    columns("EARNED_IN_CLICKER", &Row::EarnedInClicker);
    columns("EARNED_IN_BUSINESS", &Row::EarnedInBusiness);
    columns("EARNED_ON_REAL_ESTATE", &Row::EarnedOnRealState);
    columns("EARNED_ON_DIVIDEND", &Row::EarnedOnDividend);
    columns("EARNED_ON_STOCKS_SELLING", &Row::EarnedOnStocksSelling);
    columns("EARNED_ON_CRYPTO_SELLING", &Row::EarnedOnCryptoSelling);
    columns("EARNED_ON_JEWELRY_SELLING", &Row::EarnedOnJewelrySelling);
}

void Describe(Columns<ClickerDataTable>& columns) {
    using Row = ClickerDataTable;
    columns.Table("CLICKER_TABLE");
    columns("PAY_PER_CLICK", &Row::PayPerClick);
    columns("LEVEL", &Row::Level);
    columns("TO_LEVEL_UP", &Row::ToLevelUp);
}

// A row has a column for each type of value, next to the name it is stored under.
void Describe(Columns<PrefsDataTable>& columns) {
    using Row = PrefsDataTable;
    columns.Table("PREFS_TABLE");
    columns("NAME", &Row::Name);
    columns("INT_VALUE", &Row::IntValue);
    columns("DOUBLE_VALUE", &Row::DoubleValue);
    columns("STRING_VALUE", &Row::StringValue);
}

// The slot's own number is the key, hence `GivenKey`; the other tables here declare none.
void Describe(Columns<BoughtSlotsDataTable>& columns) {
    using Row = BoughtSlotsDataTable;
    columns.Table("BOUGHT_BUSINESS_SLOTS_TABLE");
    columns.GivenKey("COLUMN_SLOT_ID", &Row::ID);
    columns("SLOT_PRICE", &Row::Price);
}

}  // namespace Korvane::Tessivar::DataBase
