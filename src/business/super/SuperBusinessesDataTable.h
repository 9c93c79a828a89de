#pragma once

#include "business/framework/BusinessRow.h"

namespace Korvane::Tessivar::Game {

/// A super business of any kind.
struct SuperBusinessesDataTable : BusinessRow {
    // What `Type` holds.
    static constexpr int CLOTHING_BRAND_ID = 1;
    static constexpr int SPACE_AGENCY_ID = 2;
    static constexpr int HOLDING_COMPANY_BRAND_ID = 3;
    static constexpr int HOTEL_INDUSTRY_ID = 4;
    static constexpr int BLOCKCHAIN_PLATFORM_ID = 5;

    int Type = 0;
    int Stage = 1;
    /// An hour's, without boosters. It follows from the stage and the capitalization, whatever was saved.
    double Profit = 0;
    /// The one build that can be shortened has been.
    bool IsBoosted = false;

    TimeSpan UpgradeDuration() const;
};
void Describe(DataBase::Columns<SuperBusinessesDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
