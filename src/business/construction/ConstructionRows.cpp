/*
 * Writes selected columns of one company's row with direct SQL, apart from the column descriptions
 * in ConstructionDataTables.cpp. Each function is a single UPDATE by company id, so the columns it
 * names change together. Values are bound by position: their order must follow the question marks,
 * with the id last.
 */
#include "business/construction/ConstructionRows.h"

#include "save/DatabaseService.h"

namespace Korvane::Tessivar::DataBase {

bool UpdateOpenedBuildings(DatabaseService& database, int companyId, int maxOpenedBuildingId,
                           int conditionCompletedProjects) {
    // Only a result of exactly 1 counts as success, here and in the other two updates.
    return database.ExecuteCommand(
               "UPDATE BUILDING_COMPANIES_TABLE SET MAX_OPENED_BUILDING_ID = ?, CONDITION_COMPLETED_PROJECTS = ? WHERE "
               "ID = ?",
               maxOpenedBuildingId, conditionCompletedProjects, companyId) == 1;
}

bool UpdateConstructionUniqueProject(DatabaseService& database, const UniqueProjectState& project) {
    // Joins the counts with commas: {2, 0, 1} becomes "2,0,1", and an empty list an empty text.
    // The text is empty only before the first number, which therefore gets no comma.
    std::string buildCounts;
    for (const int count : project.buildCounts)
        buildCounts += (buildCounts.empty() ? "" : ",") + std::to_string(count);
    return database.ExecuteCommand(
               "UPDATE BUILDING_COMPANIES_TABLE SET UNIQUE_PROJECT_STATUS = ?, UNIQUE_PROJECT_STATUS_END_TIME = ?, "
               "UNIQUE_PROJECT_ID = ?, UNIQUE_PROJECT_STAGE = ?, UNIQUE_PROJECT_STAGE_STARTED = ?, "
               "UNIQUE_PROJECT_STAGE_END_TIME = ?, UNIQUE_PROJECT_IS_STAGE_BOOSTED = ?, UNIQUE_PROJECT_REROLL_END_TIME "
               "= ?, "
               "UNIQUE_PROJECT_SELL_STATISTIC = ?, UNIQUE_PROJECT_OFFER_SHOWN = ? WHERE ID = ?",
               project.status, UtcTicks(project.statusEndTime), project.projectId, project.currentStage,
               project.isStageStarted, UtcTicks(project.stageEndTime), project.isStageBoosted,
               UtcTicks(project.rerollEndTime), buildCounts, project.wasOfferShown, project.companyId) == 1;
}

// Moves the reroll time alone and leaves the status, stage and offer columns as they are.
bool UpdateConstructionUniqueProjectRerollEndTime(DatabaseService& database, int companyId, UtcTime rerollEndTime) {
    return database.ExecuteCommand(
               "UPDATE BUILDING_COMPANIES_TABLE SET UNIQUE_PROJECT_REROLL_END_TIME = ? WHERE ID = ?",
               UtcTicks(rerollEndTime), companyId) == 1;
}

}  // namespace Korvane::Tessivar::DataBase
