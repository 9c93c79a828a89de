#pragma once

#include <memory>
#include <string>
#include <vector>

#include "business/it/ITParams.h"
#include "business/it/ItDataTables.h"

namespace Korvane::Tessivar::Game {

/// Somebody on the staff of an IT company, or on offer to it. Lists and screens share the object; only the company
/// changes its row's values, after the commit.
struct ITEmployee : ITEmployeeDataTable {
    explicit ITEmployee(ITEmployeeDataTable row) : ITEmployeeDataTable(std::move(row)) {}

    /// Somebody new for the position, without an id or an owner.
    static ITEmployeeDataTable Draw(ITEmployeeCode position);

    /// Ticked for the team that the player is putting together. Not saved.
    bool PreSelected = false;

    bool IsFree() const { return ProjectId == NoProject; }
    /// The group of `ITGroups` that the skill counts for.
    ITEmployeeCode Category() const;
    /// Holds the position, or belongs to the group.
    bool Is(ITEmployeeCode code) const { return Type == code || Category() == code; }
    std::string Portrait() const;
};

using ITPeople = std::vector<std::shared_ptr<ITEmployee>>;

/// Those of a position or group, in their order.
ITPeople PeopleOf(const ITPeople& people, ITEmployeeCode code);
/// What they bring to a project in one group. Team leads do not add up: the first counts.
int SkillOf(const ITPeople& people, ITEmployeeCode group);
/// Per hour.
double SalariesOf(const ITPeople& people);

}  // namespace Korvane::Tessivar::Game
