#include "possessions/vehicles/SavedVehicles.h"

#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void Release() {
    SavedVehicles::OwnedCars.clear();
    SavedVehicles::OwnedAircrafts.clear();
    SavedVehicles::OwnedBoats.clear();
}

void ClearTransportations(DatabaseService& database) {
    database.ExecuteCommand("UPDATE PLAYER_TABLE SET PRIMARY_CAR_ID = -1, PRIMARY_AIRCRAFT_ID = -1");
}

const SavedFeature::Registered saved({.name = "vehicles",
                                      // A yacht finds the island where it lies.
                                      .after = {"islands"},
                                      .release = Release,
                                      .wipe = ClearTransportations});

}  // namespace

}  // namespace Korvane::Tessivar::Game
