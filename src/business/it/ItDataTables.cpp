#include "business/it/ItDataTables.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

void Describe(Columns<ItCompaniesDataTable>& columns) {
    using Row = ItCompaniesDataTable;
    columns.Table("IT_COMPANIES_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("CAPITALIZATION", &Row::Capitalization);
    columns("ALL_TIME_EARNINGS", &Row::AllTimeEarnings);
    columns("IS_UPDATING", &Row::IsUpdating);
    columns("TIME_LEFT", &Row::TimeLeft);
    columns("CAR_EXPANSION_TYPE", &Row::ExpansionType);
    columns("IS_REFRESH_AVAILABLE", &Row::IsRefreshAvailable);
    columns("REFRESH_TIME_LEFT", &Row::RefreshTimeLeft);
    columns("MAX_CAPACITY", &Row::MaxCapacity);
    columns("OPEN_TIME", &Row::OpenTime);
}

void Describe(Columns<ItProjectsDataTable>& columns) {
    using Row = ItProjectsDataTable;
    columns.Table("IT_PROJECTS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnedId);
    columns("TITLE", &Row::Title);
    columns("COST", &Row::Cost);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("TIME_LEFT", &Row::TimeLeft);
    columns("EMPLOYEES_ID", &Row::EmployeesId);
    columns("IS_COMPLETED", &Row::IsCompleted);
}

void Describe(Columns<EmployeesProjectsDataTable>& columns) {
    using Row = EmployeesProjectsDataTable;
    columns.Table("IT_EMPLOYEES_TABLE");
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnedId);
    columns("TYPE", &Row::Type);
    columns("SALARY", &Row::Salary);
    columns("SKILL", &Row::Skill);
    columns("NAME", &Row::Name);
    columns("PROJECT_ID", &Row::ProjectId);
}

}  // namespace Korvane::Tessivar::DataBase
