#pragma once

namespace Korvane::Tessivar::Game {

/// The small status lines that a business shows in the business list.
enum class BusinessIndicationType {
    Stage = 0,
    Cars,
    OilGasContracts,
    AdContracts,
    FootballLeague,
    RepairCars,
    PendingCars,
    SaleCars,
    ActiveProjects,
    CompletedProjects,
    Expense,
    RemainingTime,
    AirlinePercent,
    AirlineTime,
    clothingBrandLevel,
    clothingBrandNewCollections,
    clothingBrandActiveCollections
};

}  // namespace Korvane::Tessivar::Game
