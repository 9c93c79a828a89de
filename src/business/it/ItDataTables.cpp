/*
 * Ties the fields of the three IT rows to their tables and columns. The column names are part of
 * the saved format and often differ from the fields, so a field can be renamed freely but a column
 * cannot.
 */
#include "business/it/ItDataTables.h"

#include "business/it/ITOffice.h"

namespace Korvane::Tessivar::Game {

using DataBase::Columns;

TimeSpan ItCompaniesDataTable::UpgradeDuration() const {
    return ITOfficeOf(UpgradeLevel).duration;
}

void Describe(Columns<ItCompaniesDataTable>& columns) {
    using Row = ItCompaniesDataTable;
    DescribeBusiness(columns, "IT_COMPANIES_TABLE");
    columns("IS_UPDATING", &Row::IsUpdating);
    // Written in local ticks, unlike the two UTC times in this file. Swapping the kinds would
    // shift a saved end by the time zone's offset.
    columns.LocalTicks("TIME_LEFT", &Row::UpgradeEndTime).OrTimeLeft();
    // Holds an index into `ITOffices`: 1 is the expansion by 70 workstations.
    columns("CAR_EXPANSION_TYPE", &Row::UpgradeLevel);
    columns("IS_REFRESH_AVAILABLE", &Row::IsRefreshAvailable);
    columns.UtcTicks("REFRESH_TIME_LEFT", &Row::RefreshEndTime).OrTimeLeft();
    columns("MAX_CAPACITY", &Row::MaxCapacity);
}

void Describe(Columns<ItProjectsDataTable>& columns) {
    using Row = ItProjectsDataTable;
    columns.Table("IT_PROJECTS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnerId);
    columns("TITLE", &Row::NameKey);
    columns("COST", &Row::Cost);
    columns("IMAGE_NAME", &Row::ImageName);
    columns.UtcTicks("TIME_LEFT", &Row::EndProjectTime).OrTimeLeft();
    columns.List("EMPLOYEES_ID", &Row::EmployeesID);
    columns("IS_COMPLETED", &Row::IsCompleted);
}

void Describe(Columns<ITEmployeeDataTable>& columns) {
    using Row = ITEmployeeDataTable;
    // `ITProject` names this table, `ID` and `PROJECT_ID` in its own SQL, so they must change
    // together.
    columns.Table("IT_EMPLOYEES_TABLE");
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnerId);
    columns("TYPE", &Row::Type);
    columns("SALARY", &Row::Salary);
    columns("SKILL", &Row::Skill);
    columns("NAME", &Row::Name);
    columns("PROJECT_ID", &Row::ProjectId);
}

}  // namespace Korvane::Tessivar::Game
