/*
 * Describes the building catalogue to the configuration reader: which fields an entry has and what
 * their values must satisfy. Buildings and the stages of unique projects share the description of
 * the work they inherit or consist of. Demands that span several values, such as numbering and the
 * number of stages, are separate checks that add to a report.
 */
#include "business/construction/ConstructionBuildingsValuesContainer.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {
namespace {

// A template, because a building inherits these fields from the work but has its own Fields type.
template <class Work>
void DescribeWork(Fields<Work>& fields) {
    fields("Name", &Work::Name).Required().Key();
    fields("BuildersCost", &Work::BuildersCost).AboveZero();
    fields("WoodCost", &Work::WoodCost).AboveZero();
    fields("MetalCost", &Work::MetalCost).AboveZero();
    fields("ConcreteCost", &Work::ConcreteCost).AboveZero();
    fields("ConstructionTime", &Work::ConstructionTime).AboveZero();
}

// The member pointer selects the number to check, so one function serves both Type and Id.
template <class Entry>
void CheckPlaces(const std::vector<Entry>& entries, int Entry::* number, const Place& place, ConfigReport& report) {
    int expected = 0;
    // Stops at the first mismatch, so a list gets one report at most: in 0, 1, 3 the third entry
    // is compared with 2. The entries must be visited in order, since the expected number grows
    // with each comparison.
    if (std::ranges::any_of(entries, [&](const Entry& entry) { return entry.*number != expected++; }))
        report.Add(place, "must be numbered from 0 in their order");
}

}  // namespace

void Describe(Fields<ConstructionWork>& fields) {
    DescribeWork(fields);
}

void Describe(Fields<ConstructionProjectValues>& fields) {
    using Values = ConstructionProjectValues;
    DescribeWork(fields);
    fields("Type", &Values::Type).Required();
    fields("BuildingSprite", &Values::BuildingSprite).Required().Picture();
    fields("SellPrice", &Values::SellPrice).AboveZero();
    // Has no lower limit, unlike the prices: 0 asks for no earlier sales.
    fields("CompletedPreviousToUnlock", &Values::CompletedPreviousToUnlock);
}

void Describe(Fields<UniqueProjectValues>& fields) {
    using Values = UniqueProjectValues;
    fields("Id", &Values::Id).Required();
    fields("Name", &Values::Name).Required().Key();
    fields("BuildingSpriteName", &Values::BuildingSpriteName).Required().Picture();
    fields("DeadlineTime", &Values::DeadlineTime).AboveZero();
    fields("SellPrice", &Values::SellPrice).AboveZero();
    fields("Stages", &Values::Stages).Required();
    fields.Check([](Values& values, const Place& place, ConfigReport& report) {
        // Five stages pass, a sixth is reported.
        if (values.Stages.size() > Values::MostStages) report.Add(place.Member("Stages"), "holds too many");
    });
}

void Describe(Fields<ConstructionBuildingsValuesContainer>& fields) {
    using Container = ConstructionBuildingsValuesContainer;
    fields("projects", &Container::projects).Required();
    fields("uniqueProjects", &Container::uniqueProjects).Required();
    fields.Check([](Container& container, const Place& place, ConfigReport& report) {
        // The numbers serve as positions in the list: unlocking the next building indexes it by
        // the sold type plus one.
        CheckPlaces(container.projects, &ConstructionProjectValues::Type, place.Member("projects"), report);
        CheckPlaces(container.uniqueProjects, &UniqueProjectValues::Id, place.Member("uniqueProjects"), report);
        if (container.uniqueProjects.size() < 2) report.Add(place.Member("uniqueProjects"), "must hold at least two");
    });
}

ConstructionResources UniqueProjectValues::Cost() const {
    ConstructionResources cost;
    // With returns the sum and leaves its object as it is, so the result must be assigned back. No
    // stages give the default cost.
    for (const ConstructionWork& stage : Stages)
        cost = cost.With(stage.Cost());
    return cost;
}

const ConfigFile<ConstructionBuildingsValuesContainer> Settings::ConstructionBuildings(
    "ConstructionBuildingsValuesContainer");

}  // namespace Korvane::Tessivar::Game
