#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

template <class Row>
class Columns;

/// A construction company.
struct BuildingCompaniesDataTable {
    int Id = 0;
    std::string Title;
    double Profit = 0;
    double Capitalization = 0;
    double AllTimeEarnings = 0;
    int Workers = 0;
    int Metal = 0;
    int Wood = 0;
    int Concrete = 0;
    std::int64_t OpenTime = 0;
    int MaxOpenedBuildingId = 0;
    int ConditionCompletedProjects = 0;
    int UniqueProjectStatus = 0;
    std::int64_t UniqueProjectStatusEndTime = 0;
    int UniqueProjectId = 0;
    int UniqueProjectStage = 0;
    bool UniqueProjectStageStarted = false;
    std::int64_t UniqueProjectStageEndTime = 0;
    bool UniqueProjectIsStageBoosted = false;
    std::int64_t UniqueProjectRerollEndTime = 0;
    std::string UniqueProjectSellStatistic;
    bool UniqueProjectOfferShown = false;
};
void Describe(Columns<BuildingCompaniesDataTable>& columns);

/// A project of a construction company.
struct BuildingsDataTable {
    int Id = 0;
    int Type = 0;
    bool IsBoosted = false;
    std::int64_t TimeLeft = 0;
    int OwnerId = 0;
    bool IsBuilt = false;
};
void Describe(Columns<BuildingsDataTable>& columns);

}  // namespace Korvane::Tessivar::DataBase
