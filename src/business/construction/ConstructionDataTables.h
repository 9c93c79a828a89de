#pragma once

#include "business/construction/ConstructionUniqueProject.h"
#include "business/framework/BusinessRow.h"

namespace Korvane::Tessivar::Game {

/// A construction company. Its capitalization is the opening price and the value of its stock.
struct BuildingCompaniesDataTable : BusinessRow {
    ConstructionResources Stock;
    /// What its buildings will sell for. Counted anew at each start.
    double Pending = 0;
    /// The last kind of building that is open, and how many of it were sold since it opened.
    int MaxOpenedBuildingId = 0;
    int ConditionCompletedProjects = 0;
    ConstructionUniqueProject UniqueProject;
};
void Describe(DataBase::Columns<BuildingCompaniesDataTable>& columns);

/// A building that was begun and is not sold yet.
struct BuildingsDataTable {
    int Id = 0;
    int OwnerId = 0;
    int Type = 0;
    UtcTime EndProjectTime = {};
    bool IsBoosted = false;
    bool IsBuilt = false;
};
void Describe(DataBase::Columns<BuildingsDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
