/*
 * Maps the rows of what the player owns, from vehicles to residences, to their tables. Each
 * `Describe` names the table, then the key if there is one, then the other columns. Tables differ
 * in their key: most use `Key`, the retro cars use `GivenKey`, and the purchased cars declare
 * none. The column names are those found in existing saves and must stay, even where a field is
 * spelled differently.
 */
#include "save/PossessionDataTables.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

// PRIMARY_AIRCRAFT_ID in the player's table refers to an aircraft by number, so the wipe, which
// empties this table, resets that column as well.
void Describe(Columns<OwnedAircraftsDataTable>& columns) {
    using Row = OwnedAircraftsDataTable;
    columns.Table("OWNED_AIRCRAFTS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("PRICE", &Row::Price);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("TEAM", &Row::Team);
    columns("DESIGN_TYPE", &Row::DesignType);
    columns("MONEY_SPENT_ON_IT", &Row::MoneySpentOnIt);
}

// The same columns as for aircraft, and the island in addition.
void Describe(Columns<OwnedBoatsDataTable>& columns) {
    using Row = OwnedBoatsDataTable;
    columns.Table("OWNED_BOATS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("PRICE", &Row::Price);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("TEAM", &Row::Team);
    columns("DESIGN_TYPE", &Row::DesignType);
    columns("MONEY_SPENT_ON_IT", &Row::MoneySpentOnIt);
    columns("ISLAND_ID", &Row::IslandId);
}

void Describe(Columns<OwnedRetroCarsTable>& columns) {
    using Row = OwnedRetroCarsTable;
    columns.Table("OWNED_RETRO_CARS_TABLE");
    // The row brings its number along. If this were a `Key`, the mending of odd rows could no
    // longer be relied on to leave the number alone.
    columns.GivenKey("ID", &Row::ID);
    columns("PRICE", &Row::Price);
}

// Not the OWNED_CARS_TABLE, which is the one that the wipe lists among the bought vehicles.
void Describe(Columns<PurchasedCarsDataTable>& columns) {
    using Row = PurchasedCarsDataTable;
    columns.Table("PURCHASED_CARS_TABLE");
    columns("TITLE", &Row::Title);
    columns("PRICE", &Row::Price);
    columns("LEVEL", &Row::Level);
    columns("IMAGE_NAME", &Row::ImageName);
}

// Security and staff each have the same set of columns: a level, a running upgrade with its type
// and finish time, and the money spent.
void Describe(Columns<ResidenceDataTable>& columns) {
    using Row = ResidenceDataTable;
    columns.Table("RESIDENCE_TABLE");
    columns.Key("ID", &Row::Id);
    // Two numbers that are easily confused: ID is that of this row, RESIDENCE_DATA_ID is a
    // separate value.
    columns("RESIDENCE_DATA_ID", &Row::DataId);
    columns("SECURITY_LEVEL", &Row::SecurityLevel);
    columns("STAFF_LEVEL", &Row::StaffLevel);
    columns("IMPROVEMENT_STAGE", &Row::ImprovementStage);
    columns("IS_SECURITY_UPGRADING", &Row::IsSecurityUpgrading);
    columns("SECURITY_UPGRADE_TYPE", &Row::SecurityUpgradeType);
    // The field lacks a letter that the column has; only the column's spelling matters to the
    // save.
    columns("SECURITY_UPGRADE_FINISH_TIME", &Row::SecurityUpgradeFinshTime);
    columns("IS_STAFF_UPGRADING", &Row::IsStaffUpgrading);
    columns("STAFF_UPGRADE_TYPE", &Row::StaffUpgradeType);
    columns("STAFF_UPGRADE_FINISH_TIME", &Row::StaffUpgradeFinshTime);
    columns("SPENT_ON_SECURITY", &Row::SpentOnSecurity);
    columns("SPENT_ON_STAFF", &Row::SpentOnStaff);
    columns("SPENT_ON_VAULT_EXPAND", &Row::SpentOnVaultExpand);
}

// The wipe empties this table together with RESIDENCE_TABLE, so that no resource is left without
// its residence.
void Describe(Columns<ResidenceResourceDataTable>& columns) {
    using Row = ResidenceResourceDataTable;
    columns.Table("RESIDENCE_RESOURCE_TABLE");
    columns.Key("ID", &Row::Id);
    columns("RESIDENCE_ID", &Row::ResidenceId);
    columns("CAPACITY", &Row::Capacity);
    columns("AMOUNT", &Row::Amount);
    columns("LAST_PRICES", &Row::LastPrices);
    columns("LAST_UPDATE_MILLIS", &Row::LastUpdateMillis);
    // The two differences go through `Fraction`, not the plain call used for CAPACITY and AMOUNT.
    // Changing the call may change how stored values are read.
    columns.Fraction("LAST_DIFF", &Row::LastDiff);
    columns.Fraction("LAST_DIFF_PERCENT", &Row::LastDiffPercent);
    columns("MONEY_SPENT_ON_IT", &Row::MoneySpentOnIt);
    columns("IS_UPGRADING", &Row::IsUpgrading);
    columns("UPGRADE_TYPE", &Row::UpgradeType);
    columns("UPGRADE_FINISH_TIME", &Row::UpgradeFinshTime);
    // The task has its own stage and finish time, apart from those of the upgrade above.
    columns("CURRENT_TASK", &Row::CurrentTask);
    columns("TASK_COMPLETION_STAGE", &Row::TaskCompletionStage);
    columns("TASK_FINISH_TIME", &Row::TaskFinishTime);
}

}  // namespace Korvane::Tessivar::DataBase
