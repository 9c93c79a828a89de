#pragma once

#include "possessions/retro_cars/RetroCarInfo.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// The classic cars that the player owns: the catalogue's own records.
struct SavedRetroCars {
    static inline Records<RetroCarInfo> OwnedRetroCars;

    /// The list follows once the row is committed. False when the file refused, or the car is owned already or is not.
    static bool AddRetroCarToDB(DataBase::DatabaseService& database, const std::shared_ptr<RetroCarInfo>& car);
    static bool RemoveRetroCarFromDB(DataBase::DatabaseService& database, const std::shared_ptr<RetroCarInfo>& car);
};

}  // namespace Korvane::Tessivar::Game
