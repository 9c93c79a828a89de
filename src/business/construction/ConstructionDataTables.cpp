/*
 * Ties the members of the two saved structs to named columns, with one Describe overload for each
 * table. The company's table is flat: the nested Stock and UniqueProject are spread over columns
 * of their own, each reached by a pointer to the outer member and one to the inner. The SQL in
 * ConstructionRows.cpp spells out several of these names again, so a renamed column has to change
 * in both places.
 */
#include "business/construction/ConstructionDataTables.h"

namespace Korvane::Tessivar::Game {

void Describe(DataBase::Columns<BuildingCompaniesDataTable>& columns) {
    using Row = BuildingCompaniesDataTable;
    using Unique = ConstructionUniqueProject;
    DescribeBusiness(columns, "BUILDING_COMPANIES_TABLE");
    columns("PROFIT", &Row::Pending);
    // Column names and members differ in places: PROFIT holds Pending, and WORKERS holds the
    // Builders of the stock.
    columns("WORKERS", &Row::Stock, &ConstructionResources::Builders);
    columns("METAL", &Row::Stock, &ConstructionResources::Metal);
    columns("WOOD", &Row::Stock, &ConstructionResources::Wood);
    columns("CONCRETE", &Row::Stock, &ConstructionResources::Concrete);
    columns("MAX_OPENED_BUILDING_ID", &Row::MaxOpenedBuildingId);
    columns("CONDITION_COMPLETED_PROJECTS", &Row::ConditionCompletedProjects);
    columns("UNIQUE_PROJECT_STATUS", &Row::UniqueProject, &Unique::Status);
    columns.UtcTicks("UNIQUE_PROJECT_STATUS_END_TIME", &Row::UniqueProject, &Unique::StatusEndTime);
    columns("UNIQUE_PROJECT_ID", &Row::UniqueProject, &Unique::Id);
    columns("UNIQUE_PROJECT_STAGE", &Row::UniqueProject, &Unique::CurrentStage);
    columns("UNIQUE_PROJECT_STAGE_STARTED", &Row::UniqueProject, &Unique::IsStageStarted);
    columns.UtcTicks("UNIQUE_PROJECT_STAGE_END_TIME", &Row::UniqueProject, &Unique::EndStageTime);
    columns("UNIQUE_PROJECT_IS_STAGE_BOOSTED", &Row::UniqueProject, &Unique::IsBoosted);
    columns.UtcTicks("UNIQUE_PROJECT_REROLL_END_TIME", &Row::UniqueProject, &Unique::RerollEndTime);
    // ConstructionRows.cpp writes this column as comma-separated text, such as "2,0,1", one count
    // for each project id.
    columns.List("UNIQUE_PROJECT_SELL_STATISTIC", &Row::UniqueProject, &Unique::BuildCount);
    columns("UNIQUE_PROJECT_OFFER_SHOWN", &Row::UniqueProject, &Unique::OfferShown);
}

void Describe(DataBase::Columns<BuildingsDataTable>& columns) {
    using Row = BuildingsDataTable;
    columns.Table("BUILDINGS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnerId);
    columns("TYPE", &Row::Type);
    // Despite the column's name the member is the moment at which the building is due, not a
    // duration.
    columns.UtcTicks("TIME_LEFT", &Row::EndProjectTime).OrTimeLeft();
    columns("IS_BOOSTED", &Row::IsBoosted);
    columns("IS_BUILT", &Row::IsBuilt);
}

}  // namespace Korvane::Tessivar::Game
