/*
 * Maps a garage company to its saved columns and derives what depends on its type and cars. `Type`
 * selects the settings that the other methods work from.
 */
#include "business/fleet/TaxiTransportationDataTable.h"

#include <algorithm>

namespace Korvane::Tessivar::Game {

void Describe(DataBase::Columns<TaxiTransportationDataTable>& columns) {
    using Row = TaxiTransportationDataTable;
    DescribeBusiness(columns, "TAXI_TRANSPORTATION_TABLE");
    DescribeBooster(columns);
    DescribeUpgrade(columns);
    columns("TYPE", &Row::Type);
    columns("CAR_PARK_CAPACITY", &Row::Capacity);
    columns("CAR_EXPANSION_TYPE", &Row::UpgradeLevel);
    columns("PROFIT", &Row::Profit);
}

const FleetValues& TaxiTransportationDataTable::Values() const {
    return Type == Kind::Taxi ? *Settings::TaxiCarsValuesContainer : *Settings::TransportationCarsValuesContainer;
}

// A valid index wins over a number of places. With offers of 5, 10 and 20 places, a saved 10
// becomes level 1, and an unmatched 7 becomes 0.
int TaxiTransportationDataTable::KnownLevel() const {
    if (UpgradeLevel >= 0 && UpgradeLevel < FleetValues::ExpansionLevels) return UpgradeLevel;
    const std::vector<GarageExpansion>& offers = Values().Expansions;
    const auto found = std::ranges::find(offers, UpgradeLevel, &GarageExpansion::ExpandSize);
    return found == offers.end() ? 0 : static_cast<int>(found - offers.begin());
}

// Sums the profit afresh, so nothing of the former cars remains, and moves the list away only
// after reading it.
void TaxiTransportationDataTable::SetCars(FleetCars cars) {
    const FleetValues& values = Values();
    Profit = 0;
    for (const FleetCar& car : cars)
        Profit += values.CategoryOf(*car.Model).Profit;
    Cars = std::make_shared<FleetCars>(std::move(cars));
}

}  // namespace Korvane::Tessivar::Game
