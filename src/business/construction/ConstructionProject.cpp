/*
 * Runs the construction time of one building through a Wait whose callbacks read and change the
 * saved row.
 */
#include "business/construction/ConstructionProject.h"

#include "shell/developer/CheatsConfig.h"

namespace Korvane::Tessivar::Game {

// The callbacks capture this, so the object must stay at its address while the Wait lives.
ConstructionProject::ConstructionProject(BuildingsDataTable row, WaitList& waits, std::function<bool()> onBuilt)
    : _row(std::move(row)),
      _construction(
          waits,
          {.period = [this] { return Period::Until(!_row->IsBuilt, _row->EndProjectTime, Values().Duration()); },
           .complete =
               [this, onBuilt = std::move(onBuilt)] {
                   // onBuilt runs only if the row took the change, and its failure fails the
                   // completion too.
                   return _row.Change([](BuildingsDataTable& building) { building.IsBuilt = true; }) && onBuilt();
               },
           .move = [this](Period to) { return _row.Change([to](auto& own) { own.EndProjectTime = to.end; }); }}) {}

const ConstructionProjectValues& ConstructionProject::Values() const {
    return Settings::ConstructionBuildings->projects.at(static_cast<std::size_t>(_row->Type));
}

// Goes by the time left, not by IsBuilt; the cheat lifts the limit of one boost.
bool ConstructionProject::CanBeBoosted() const {
    return !IsReady() && (!_row->IsBoosted || CheatsConfig::SkipAd);
}

}  // namespace Korvane::Tessivar::Game
