/*
 * The row types for the player's own tables, each with an overload of `Describe` that maps its
 * fields to columns. The initial values are those of a row object that nothing has been read into
 * yet; they are not in every case what a wiped save contains.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::DataBase {

// Declared only, as the functions below take it by reference; users of the rows needn't include
// `save/Columns.h`.
template <class Row>
class Columns;

/// The one row of the player.
struct PlayerDataTable {
    double Balance = 0;
    int TicketBalance = 0;
    UtcTime SavedTimeStamp;
    // Starts at 0, while the wipe stores -1 here, for the aircraft and for the slot being
    // expanded. Code that asks whether one is chosen meets both values.
    int PrimaryCarId = 0;
    int PrimaryAircraftId = 0;
    UtcTime StocksSavedTimeStamp;
    UtcTime StockTaxUpdate;
    double StockTaxToPay = 0;
    int StocksTaxSystemType = 0;
    double StocksTaxPenalty = 0;
    UtcTime StockTaxSystemTransitionTime;
    UtcTime RealEstateTaxUpdate;
    double RealEstateTaxToPay = 0;
    double RealEstateTaxPenalty = 0;
    UtcTime RealEstateTaxSystemTransitionTime;
    int BankCardId = 0;
    int MaxOpenedBankCardId = 0;
    // Stored as local ticks, unlike `StockTaxUpdate`, although the type is the same.
    UtcTime StockCategoryUpdate;
    bool BoosterAllActive = false;
    UtcTime BoosterAllTimeLeft;
    UtcTime NoAdsEndTime;
    bool NoAdsLifetime = false;
    std::int64_t InterstitialShownCount = 0;
    UtcTime ExpandingSlotsStartTime;
    int SlotIdExpanding = 0;
};
void Describe(Columns<PlayerDataTable>& columns);

/// The one row of what each source has earned.
struct StatsDataTable {
    double EarnedInClicker = 0;
    double EarnedInBusiness = 0;
    // Belongs to the column EARNED_ON_REAL_ESTATE.
    double EarnedOnRealState = 0;
    double EarnedOnDividend = 0;
    double EarnedOnStocksSelling = 0;
    double EarnedOnCryptoSelling = 0;
    double EarnedOnJewelrySelling = 0;
};
void Describe(Columns<StatsDataTable>& columns);

/// The one row of the clicker.
struct ClickerDataTable {
    double PayPerClick = 0;
    int Level = 0;
    double ToLevelUp = 0;
};
void Describe(Columns<ClickerDataTable>& columns);

/// A value of `PrefsService`.
struct PrefsDataTable {
    std::string Name;
    int IntValue = 0;
    double DoubleValue = 0;
    std::string StringValue;
};
void Describe(Columns<PrefsDataTable>& columns);

/// A business slot that the player has bought.
struct BoughtSlotsDataTable {
    int ID = 0;
    // A text, not a number as the other amounts in this header.
    std::string Price;
};
void Describe(Columns<BoughtSlotsDataTable>& columns);

}  // namespace Korvane::Tessivar::DataBase
