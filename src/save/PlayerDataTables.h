#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

template <class Row>
class Columns;

/// The one row of the player.
struct PlayerDataTable {
    double Balance = 0;
    int TicketBalance = 0;
    std::int64_t SavedTimeStamp = 0;
    int PrimaryCarId = 0;
    int PrimaryAircraftId = 0;
    std::int64_t StocksSavedTimeStamp = 0;
    std::int64_t StockTaxUpdate = 0;
    double StockTaxToPay = 0;
    int StocksTaxSystemType = 0;
    double StocksTaxPenalty = 0;
    std::int64_t StockTaxSystemTransitionTime = 0;
    std::int64_t RealEstateTaxUpdate = 0;
    double RealEstateTaxToPay = 0;
    double RealEstateTaxPenalty = 0;
    std::int64_t RealEstateTaxSystemTransitionTime = 0;
    int BankCardId = 0;
    int MaxOpenedBankCardId = 0;
    std::int64_t StockCategoryUpdate = 0;
    bool BoosterAllActive = false;
    std::int64_t BoosterAllTimeLeft = 0;
    std::int64_t NoAdsEndTime = 0;
    bool NoAdsLifetime = false;
    std::int64_t InterstitialShownCount = 0;
    std::int64_t ExpandingSlotsStartTime = 0;
    int SlotIdExpanding = 0;
};
void Describe(Columns<PlayerDataTable>& columns);

/// The one row of what each source has earned.
struct StatsDataTable {
    double EarnedInClicker = 0;
    double EarnedInBusiness = 0;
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
    std::string Price;
};
void Describe(Columns<BoughtSlotsDataTable>& columns);

}  // namespace Korvane::Tessivar::DataBase
