#pragma once

#include "possessions/vehicles/AircraftInfo.h"
#include "possessions/vehicles/CarInfo.h"
#include "possessions/vehicles/YachtInfo.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// The cars, aircraft and yachts that the player owns, in the order in which they came. `Items` changes them.
///
/// Each function writes one row and tells whether it did; the lists and records follow once that is committed.
struct SavedVehicles {
    static inline Records<CarInfo> OwnedCars;
    static inline Records<AircraftInfo> OwnedAircrafts;
    static inline Records<YachtInfo> OwnedBoats;

    static bool AddToDB(DataBase::DatabaseService& database, const std::shared_ptr<CarInfo>& car);
    static bool AddToDB(DataBase::DatabaseService& database, const std::shared_ptr<AircraftInfo>& aircraft);
    static bool AddToDB(DataBase::DatabaseService& database, const std::shared_ptr<YachtInfo>& yacht);

    static bool RemoveFromDB(DataBase::DatabaseService& database, const std::shared_ptr<CarInfo>& car);
    static bool RemoveFromDB(DataBase::DatabaseService& database, const std::shared_ptr<AircraftInfo>& aircraft);
    static bool RemoveFromDB(DataBase::DatabaseService& database, const std::shared_ptr<YachtInfo>& yacht);

    /// No island is the public harbor.
    static bool Moor(DataBase::DatabaseService& database, const std::shared_ptr<YachtInfo>& yacht,
                     const std::shared_ptr<IslandInfo>& island);
};

}  // namespace Korvane::Tessivar::Game
