#include "business/construction/ConstructionDataTables.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

void Describe(Columns<BuildingCompaniesDataTable>& columns) {
    using Row = BuildingCompaniesDataTable;
    columns.Table("BUILDING_COMPANIES_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("PROFIT", &Row::Profit);
    columns("CAPITALIZATION", &Row::Capitalization);
    columns("ALL_TIME_EARNINGS", &Row::AllTimeEarnings);
    columns("WORKERS", &Row::Workers);
    columns("METAL", &Row::Metal);
    columns("WOOD", &Row::Wood);
    columns("CONCRETE", &Row::Concrete);
    columns("OPEN_TIME", &Row::OpenTime);
    columns("MAX_OPENED_BUILDING_ID", &Row::MaxOpenedBuildingId);
    columns("CONDITION_COMPLETED_PROJECTS", &Row::ConditionCompletedProjects);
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
    columns("OWNER_ID", &Row::OwnerId);
    columns("IS_BUILT", &Row::IsBuilt);
}

}  // namespace Korvane::Tessivar::DataBase
