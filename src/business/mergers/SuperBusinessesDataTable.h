/*
 * One row layout that super businesses of all kinds share, told apart by the number in `Type`,
 * with the function that maps its members to columns.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

// A declaration is enough here, as the function below only takes a reference.
template <class Row>
class Columns;

/// A super business of any kind.
struct SuperBusinessesDataTable {
    // What `Type` holds.
    static constexpr int CLOTHING_BRAND_ID = 1;
    static constexpr int SPACE_AGENCY_ID = 2;
    static constexpr int HOLDING_COMPANY_BRAND_ID = 3;
    static constexpr int HOTEL_INDUSTRY_ID = 4;
    static constexpr int BLOCKCHAIN_PLATFORM_ID = 5;

    // Every member has an initial value, so a default-constructed row holds no indeterminate ones.
    int Id = 0;
    std::string Title;
    int Type = 0;
    int Stage = 0;
    double Profit = 0;
    double Capitalization = 0;
    bool IsUpdating = false;
    bool IsBoosted = false;
    std::int64_t TimeLeft = 0;
    std::int64_t BoosterTimeLeft = 0;
    bool IsBoosterActive = false;
    double AllTimeEarnings = 0;
    std::int64_t LastTaxUpdate = 0;
    double TaxPaid = 0;
    int InsuranceType = 0;
    double TaxToPay = 0;
    std::int64_t OpenTime = 0;
};
void Describe(Columns<SuperBusinessesDataTable>& columns);

}  // namespace Korvane::Tessivar::DataBase
