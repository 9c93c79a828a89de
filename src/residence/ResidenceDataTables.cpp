/*
 * Binds the fields of the two residence rows to their columns in the save database. The strings
 * are the format of existing saves, while the C++ fields can be renamed freely. A new field is
 * stored only if it gets a line here as well.
 */
#include "residence/ResidenceDataTables.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

void Describe(Columns<ResidenceDataTable>& columns) {
    using Row = ResidenceDataTable;
    // `Residence.cpp` spells out both table names again in its DELETE commands, so a renamed table
    // has to be changed there too.
    columns.Table("RESIDENCE_TABLE");
    columns.Key("ID", &Row::Id);
    columns("RESIDENCE_DATA_ID", &Row::DataId);
    columns("SECURITY_LEVEL", &Row::SecurityLevel);
    columns("STAFF_LEVEL", &Row::StaffLevel);
    columns("IMPROVEMENT_STAGE", &Row::ImprovementStage);
    columns("IS_SECURITY_UPGRADING", &Row::IsSecurityUpgrading);
    columns("SECURITY_UPGRADE_TYPE", &Row::SecurityUpgradeType);
    columns.LocalTicks("SECURITY_UPGRADE_FINISH_TIME", &Row::SecurityUpgradeFinishTime);
    columns("IS_STAFF_UPGRADING", &Row::IsStaffUpgrading);
    columns("STAFF_UPGRADE_TYPE", &Row::StaffUpgradeType);
    columns.LocalTicks("STAFF_UPGRADE_FINISH_TIME", &Row::StaffUpgradeFinishTime);
    columns("SPENT_ON_SECURITY", &Row::SpentOnSecurity);
    columns("SPENT_ON_STAFF", &Row::SpentOnStaff);
    columns("SPENT_ON_VAULT_EXPAND", &Row::SpentOnVaultExpand);
}

void Describe(Columns<ResidenceResourceDataTable>& columns) {
    using Row = ResidenceResourceDataTable;
    columns.Table("RESIDENCE_RESOURCE_TABLE");
    columns.Key("ID", &Row::Id);
    columns("RESIDENCE_ID", &Row::ResidenceId);
    columns("CAPACITY", &Row::Capacity);
    columns("AMOUNT", &Row::Amount);
    columns("LAST_PRICES", &Row::LastPrices);
    // In milliseconds, unlike the finish times of this table, which are bound as ticks. Swapping
    // the two would misread the times in existing saves.
    columns.LocalMillis("LAST_UPDATE_MILLIS", &Row::LastUpdateTime);
    columns.Fraction("LAST_DIFF", &Row::LastDiff);
    columns.Fraction("LAST_DIFF_PERCENT", &Row::LastDiffPercent);
    columns.Fraction("MONEY_SPENT_ON_IT", &Row::MoneySpentOnIt);
    columns("IS_UPGRADING", &Row::IsUpgrading);
    columns("UPGRADE_TYPE", &Row::UpgradeType);
    columns.LocalTicks("UPGRADE_FINISH_TIME", &Row::UpgradeFinishTime);
    columns("CURRENT_TASK", &Row::CurrentTask);
    columns("TASK_COMPLETION_STAGE", &Row::TaskCompletionStage);
    columns.LocalTicks("TASK_FINISH_TIME", &Row::TaskFinishTime);
}

}  // namespace Korvane::Tessivar::DataBase
