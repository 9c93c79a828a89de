#pragma once

#include "possessions/vehicles/AircraftInfo.h"
#include "possessions/vehicles/CarInfo.h"
#include "possessions/vehicles/YachtInfo.h"

namespace Korvane::Tessivar::Game {

/// The cars, aircraft and yachts that the player owns.
// TODO(possessions): load them.
struct SavedVehicles {
    static inline Records<CarInfo> OwnedCars;
    static inline Records<AircraftInfo> OwnedAircrafts;
    static inline Records<YachtInfo> OwnedBoats;
};

}  // namespace Korvane::Tessivar::Game
