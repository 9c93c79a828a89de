#pragma once

#include <cstdint>
#include <string>

#include "save/Columns.h"

namespace Korvane::Tessivar::Game {

// What the column TYPE holds.
inline constexpr int SHOP_ID = 0;
inline constexpr int FACTORY_ID = 1;

/// A row of a shop or factory.
struct ShopsFactoriesDataTable {
    int Id = 0;
    std::string Title;
    int Type = 0;
    int Stage = 1;
    /// The `BusinessSize`.
    int Level = 0;
    // Nothing reads these two.
    double UpdateCost = 0;
    double UpdateTime = 0;
    double Profit = 0;
    double Capitalization = 0;
    bool IsUpdating = false;
    /// When the upgrade started; see `DefaultBusinessInfo::ToStartTime` for old saves.
    std::int64_t TimeLeft = 0;
    std::int64_t BoosterTimeLeft = 0;
    bool IsBoosterActive = false;
    double AllTimeEarnings = 0;
    UtcTime LastTaxUpdate;
    double TaxPaid = 0;
    int InsuranceType = 0;
    double TaxToPay = 0;
    UtcTime OpenTime;
};
void Describe(DataBase::Columns<ShopsFactoriesDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
