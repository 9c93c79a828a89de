/*
 * Plain records of what a save keeps about the residence and each resource in its vault, with
 * `Describe` linking them to the database. The defaults are those of a fresh row; the residence
 * raises levels below the starting ones when it takes a row over.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::DataBase {

template <class Row>
class Columns;

/// The residence that the player owns.
struct ResidenceDataTable {
    int Id = 0;
    // Position in the catalogue's `ResidencesInfo`, so reordering that list would turn saved
    // houses into others.
    int DataId = 0;
    int SecurityLevel = 0;
    int StaffLevel = 0;
    // How many improvements are bought, counted from the start of the shared list: 3 means the
    // first three.
    int ImprovementStage = 0;
    bool IsSecurityUpgrading = false;
    int SecurityUpgradeType = 0;
    UtcTime SecurityUpgradeFinishTime;
    bool IsStaffUpgrading = false;
    int StaffUpgradeType = 0;
    UtcTime StaffUpgradeFinishTime;
    std::int64_t SpentOnSecurity = 0;
    std::int64_t SpentOnStaff = 0;
    std::int64_t SpentOnVaultExpand = 0;
};
void Describe(Columns<ResidenceDataTable>& columns);

/// A resource in the vault of the residence.
struct ResidenceResourceDataTable {
    int Id = 0;
    int ResidenceId = 0;
    std::int64_t Capacity = 0;
    std::int64_t Amount = 0;
    std::string LastPrices;
    UtcTime LastUpdateTime;
    double LastDiff = 0;
    double LastDiffPercent = 0;
    double MoneySpentOnIt = 0;
    bool IsUpgrading = false;
    int UpgradeType = 0;
    UtcTime UpgradeFinishTime;
    int CurrentTask = 0;
    int TaskCompletionStage = 0;
    UtcTime TaskFinishTime;
};
void Describe(Columns<ResidenceResourceDataTable>& columns);

}  // namespace Korvane::Tessivar::DataBase
