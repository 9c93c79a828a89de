#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "business/construction/ConstructionResources.h"
#include "core/config/Catalogue.h"
#include "engine/time/TimeSpan.h"

namespace Korvane::Tessivar::Game {

/// What takes resources and time: a building, or a stage of a unique project.
struct ConstructionWork {
    /// Localisation key.
    std::string Name;
    int BuildersCost = 0;
    int WoodCost = 0;
    int MetalCost = 0;
    int ConcreteCost = 0;
    /// Hours.
    int ConstructionTime = 0;

    ConstructionResources Cost() const { return {BuildersCost, WoodCost, MetalCost, ConcreteCost}; }
    TimeSpan Duration() const { return TimeSpan::FromHours(ConstructionTime); }
};
void Describe(Fields<ConstructionWork>& fields);

/// A kind of building.
struct ConstructionProjectValues : ConstructionWork {
    /// Its place in the catalogue, by which saves know it.
    int Type = 0;
    std::string BuildingSprite;
    /// Before tax.
    double SellPrice = 0;
    /// Sales of the kind before it.
    int CompletedPreviousToUnlock = 0;
};
void Describe(Fields<ConstructionProjectValues>& fields);

struct UniqueProjectValues {
    /// As many as the screens have markers.
    static constexpr std::size_t MostStages = 5;

    /// Its place in the catalogue, by which saves know it.
    int Id = 0;
    /// Localisation key.
    std::string Name;
    std::string BuildingSpriteName;
    /// Hours from taking the offer.
    int DeadlineTime = 0;
    /// Before tax.
    double SellPrice = 0;
    std::vector<ConstructionWork> Stages;

    /// Of all stages.
    ConstructionResources Cost() const;
};
void Describe(Fields<UniqueProjectValues>& fields);

struct ConstructionBuildingsValuesContainer {
    /// In the order in which they open.
    std::vector<ConstructionProjectValues> projects;
    /// The first offer is always the first of them.
    std::vector<UniqueProjectValues> uniqueProjects;
};
void Describe(Fields<ConstructionBuildingsValuesContainer>& fields);

namespace Settings {
extern const ConfigFile<ConstructionBuildingsValuesContainer> ConstructionBuildings;
}

}  // namespace Korvane::Tessivar::Game
