/*
 * Fills a construction company with fixed figures and buildings timed from the present moment,
 * without reading a saved game. The status that the caller asks for decides how far its unique
 * project has come.
 */
#include "business/construction/screens/PreparedConstruction.h"

#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

std::shared_ptr<ConstructionBusiness> MakePreparedConstruction(UniqueProjectStatus status) {
    const UtcTime now = Clock::UtcNow();
    BuildingCompaniesDataTable row = ConstructionBusiness::NewRow(0);
    row.Title = "Granite Works of the Old Harbour & Sons";
    row.Stock = {.Builders = 1286, .Wood = 34'000, .Metal = 5800, .Concrete = 512'000};
    row.MaxOpenedBuildingId = ConstructionUniqueProject::ActivationLevel;
    row.ConditionCompletedProjects = 2;
    // The status is assigned after SetOffer, so the caller's value is the one that stands.
    row.UniqueProject.SetOffer(3, now.AddHours(11));
    row.UniqueProject.Status = status;
    row.UniqueProject.CurrentStage = status == UniqueProjectStatus::Offer ? 0 : 2;
    // In the statistics list this opens the entries 0 and 2, with counts of 12 and 1, and leaves 1
    // and 3 closed.
    row.UniqueProject.BuildCount = {12, 0, 1, 0};
    return std::make_shared<ConstructionBusiness>(
        row, std::vector<BuildingsDataTable>{{.Type = 5, .EndProjectTime = now},
                                             {.Type = 3, .EndProjectTime = now.AddHours(5)},
                                             {.Type = 6, .EndProjectTime = now.AddHours(17)},
                                             {.Type = 2, .EndProjectTime = now.AddHours(2), .IsBoosted = true}});
}

}  // namespace Korvane::Tessivar::Game
