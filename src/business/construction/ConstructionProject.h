#pragma once

#include "business/construction/ConstructionDataTables.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

/// A building of a company, from its start to its sale. `ConstructionBusiness` does all that to it.
class ConstructionProject {
public:
    /// Divides the time that it has left.
    static constexpr int BoostFactor = 3;

    /// Its kind is one of the catalogue. `onBuilt` is part of the change that completes it.
    ConstructionProject(BuildingsDataTable row, WaitList& waits, std::function<bool()> onBuilt);

    const ConstructionProjectValues& Values() const;
    TimeSpan TimeLeft() const { return _construction.TimeLeft(); }
    /// From 0 to 1.
    double Progress() const { return IsReady() ? 1 : _construction.Progress(); }
    /// Its time is up: it can be sold.
    bool IsReady() const { return TimeLeft() == TimeSpan::Zero(); }
    bool CanBeBoosted() const;

private:
    friend class ConstructionBusiness;

    DataBase::SavedRow<BuildingsDataTable> _row;
    Wait _construction;
};

}  // namespace Korvane::Tessivar::Game
