#pragma once

#include <vector>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::DataBase {

class DatabaseService;

/// What a construction company's row keeps of its unique project.
struct UniqueProjectState {
    /// The id of the company.
    int companyId = 0;
    int status = 0;
    UtcTime statusEndTime;
    int projectId = 0;
    int currentStage = 0;
    bool isStageStarted = false;
    UtcTime stageEndTime;
    bool isStageBoosted = false;
    UtcTime rerollEndTime;
    /// How often each unique project was built.
    std::vector<int> buildCounts;
    bool wasOfferShown = false;
};

// The columns of a company's row that are written alone. False when the file refused.
bool UpdateOpenedBuildings(DatabaseService& database, int companyId, int maxOpenedBuildingId,
                           int conditionCompletedProjects);
bool UpdateConstructionUniqueProject(DatabaseService& database, const UniqueProjectState& project);
bool UpdateConstructionUniqueProjectRerollEndTime(DatabaseService& database, int companyId, UtcTime rerollEndTime);

}  // namespace Korvane::Tessivar::DataBase
