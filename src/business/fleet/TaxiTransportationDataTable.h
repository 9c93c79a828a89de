#pragma once

#include "business/fleet/FleetCars.h"
#include "business/framework/BusinessRow.h"

namespace Korvane::Tessivar::Game {

// What the column TYPE holds.
inline constexpr int TAXI_ID = 3;
inline constexpr int TRANSPORTATION_ID = 4;

/// A taxi or transportation company.
struct TaxiTransportationDataTable : BusinessRow {
    enum class Kind { Taxi = TAXI_ID, Transportation = TRANSPORTATION_ID };

    Kind Type = Kind::Taxi;
    int Capacity = 0;
    /// Of the running or the last expansion.
    int UpgradeLevel = 0;
    /// What the cars earn in an hour, without boosters and before tax.
    double Profit = 0;
    /// They have rows of their own. A change makes a new list: it is taken back with this row at no cost, and who holds
    /// the old list can tell.
    std::shared_ptr<const FleetCars> Cars = std::make_shared<FleetCars>();

    const FleetValues& Values() const;
    /// `UpgradeLevel` as one that there is. Old saves hold the number of places in it.
    int KnownLevel() const;
    const GarageExpansion& Expansion() const { return Values().Expansions[static_cast<std::size_t>(KnownLevel())]; }
    TimeSpan UpgradeDuration() const { return TimeSpan::FromMinutes(Expansion().UpdateTime); }
    /// Sets the profit too.
    void SetCars(FleetCars cars);
};
void Describe(DataBase::Columns<TaxiTransportationDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
