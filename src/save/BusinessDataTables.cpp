/*
 * Maps the saved rows of the businesses to database tables. Each `Describe` overload serves one
 * row type: it names the table, marks the key and ties column names to fields through member
 * pointers. The overload is picked by the type of `Columns`, so a new table needs an overload of
 * its own. The compiler checks the fields but not the strings, so a mistyped or duplicated column
 * name still compiles.
 */
#include "save/BusinessDataTables.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

// The strings are the names in the database, while the fields are names in the code only. A field
// can be renamed freely, but a changed string no longer matches the column in existing saves.
void Describe(Columns<BuildingCompaniesDataTable>& columns) {
    using Row = BuildingCompaniesDataTable;
    columns.Table("BUILDING_COMPANIES_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("PROFIT", &Row::Profit);
    columns("CAPITALIZATION", &Row::Capitalization);
    columns("ALL_TIME_EARNINGS", &Row::AllTimeEarnings);
    columns("WORKERS", &Row::Workers);
    // Each material has a column of its own, so a further material needs a further field and
    // column.
    columns("METAL", &Row::Metal);
    columns("WOOD", &Row::Wood);
    columns("CONCRETE", &Row::Concrete);
    columns("OPEN_TIME", &Row::OpenTime);
    columns("MAX_OPENED_BUILDING_ID", &Row::MaxOpenedBuildingId);
    columns("CONDITION_COMPLETED_PROJECTS", &Row::ConditionCompletedProjects);
    // The state of the unique project sits in the company's own row, from here to the end, so a
    // row has room for just one such project.
    columns("UNIQUE_PROJECT_STATUS", &Row::UniqueProjectStatus);
    columns("UNIQUE_PROJECT_STATUS_END_TIME", &Row::UniqueProjectStatusEndTime);
    columns("UNIQUE_PROJECT_ID", &Row::UniqueProjectId);
    columns("UNIQUE_PROJECT_STAGE", &Row::UniqueProjectStage);
    columns("UNIQUE_PROJECT_STAGE_STARTED", &Row::UniqueProjectStageStarted);
    columns("UNIQUE_PROJECT_STAGE_END_TIME", &Row::UniqueProjectStageEndTime);
    columns("UNIQUE_PROJECT_IS_STAGE_BOOSTED", &Row::UniqueProjectIsStageBoosted);
    columns("UNIQUE_PROJECT_REROLL_END_TIME", &Row::UniqueProjectRerollEndTime);
    columns("UNIQUE_PROJECT_SELL_STATISTIC", &Row::UniqueProjectSellStatistic);
    columns("UNIQUE_PROJECT_OFFER_SHOWN", &Row::UniqueProjectOfferShown);
}

void Describe(Columns<BuildingsDataTable>& columns) {
    using Row = BuildingsDataTable;
    columns.Table("BUILDINGS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TYPE", &Row::Type);
    columns("IS_BOOSTED", &Row::IsBoosted);
    columns("TIME_LEFT", &Row::TimeLeft);
    // Buildings have their own key, and the owner is an ordinary column, so many rows can carry
    // the same owner.
    columns("OWNER_ID", &Row::OwnerId);
    columns("IS_BUILT", &Row::IsBuilt);
}

void Describe(Columns<ItCompaniesDataTable>& columns) {
    using Row = ItCompaniesDataTable;
    columns.Table("IT_COMPANIES_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("CAPITALIZATION", &Row::Capitalization);
    columns("ALL_TIME_EARNINGS", &Row::AllTimeEarnings);
    columns("IS_UPDATING", &Row::IsUpdating);
    columns("TIME_LEFT", &Row::TimeLeft);
    // The column name is longer than the field's and has to stay as it is to match stored data.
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
    // The column says `OWNER_ID` and the field `OwnedId`, here and in the employees table. Both
    // spellings are in use, so copy them with care.
    columns("OWNER_ID", &Row::OwnedId);
    columns("TITLE", &Row::Title);
    columns("COST", &Row::Cost);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("TIME_LEFT", &Row::TimeLeft);
    columns("EMPLOYEES_ID", &Row::EmployeesId);
    columns("IS_COMPLETED", &Row::IsCompleted);
}

// The row type speaks of projects, but the rows go to the employees table. The projects themselves
// are described by the overload above.
void Describe(Columns<EmployeesProjectsDataTable>& columns) {
    using Row = EmployeesProjectsDataTable;
    columns.Table("IT_EMPLOYEES_TABLE");
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnedId);
    columns("TYPE", &Row::Type);
    columns("SALARY", &Row::Salary);
    columns("SKILL", &Row::Skill);
    columns("NAME", &Row::Name);
    // Employees refer to a project here, and projects have an `EMPLOYEES_ID` column, so code that
    // changes one side has to consider the other.
    columns("PROJECT_ID", &Row::ProjectId);
}

void Describe(Columns<SuperBusinessesDataTable>& columns) {
    using Row = SuperBusinessesDataTable;
    columns.Table("SUPER_BUSINESSES_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("TYPE", &Row::Type);
    columns("STAGE", &Row::Stage);
    columns("PROFIT", &Row::Profit);
    columns("CAPITALIZATION", &Row::Capitalization);
    columns("IS_UPDATING", &Row::IsUpdating);
    columns("IS_BOOSTED", &Row::IsBoosted);
    columns("TIME_LEFT", &Row::TimeLeft);
    // The booster has its own time and flag, apart from `TIME_LEFT` and `IS_BOOSTED` above, so the
    // two pairs must not be swapped.
    columns("BOOSTER_TIME_LEFT", &Row::BoosterTimeLeft);
    columns("IS_BOOSTER_ACTIVE", &Row::IsBoosterActive);
    columns("ALL_TIME_EARNINGS", &Row::AllTimeEarnings);
    columns("LAST_TAX_UPDATE", &Row::LastTaxUpdate);
    columns("TAX_PAID", &Row::TaxPaid);
    columns("INSURANCE_TYPE", &Row::InsuranceType);
    columns("TAX_TO_PAY", &Row::TaxToPay);
    columns("OPEN_TIME", &Row::OpenTime);
}

void Describe(Columns<ClothingCollectionDataTable>& columns) {
    using Row = ClothingCollectionDataTable;
    columns.Table("CLOTHING_COLLECTIONS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnerId);
    columns("COLLECTION_SLOT", &Row::Slot);
    columns("NAME", &Row::Name);
    columns("COLLECTION_BUDGET", &Row::CollectionBudget);
    // The bounds are stored next to the budget in each row, so a collection keeps its own range
    // when it is loaded.
    columns("COLLECTION_BUDGET_MIN", &Row::CollectionBudgetMin);
    columns("COLLECTION_BUDGET_MAX", &Row::CollectionBudgetMax);
    // The only column here that is registered through `Fraction`. A plain call would bypass that
    // handling, so keep it when editing the list.
    columns.Fraction("COLLECTION_INCOME_MULT", &Row::CollectionMult);
    columns("COLLECTION_TIME", &Row::CollectionTime);
}

}  // namespace Korvane::Tessivar::DataBase
