#pragma once

#include "possessions/islands/IslandInfo.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// The islands, owned or not, as the save file keeps them. `Items` changes them.
struct SavedIslands {
    static inline Records<IslandInfo> Islands;

    /// The island follows once its row is committed. False when it is so already, or the file refused.
    static bool SetOwned(DataBase::DatabaseService& database, const std::shared_ptr<IslandInfo>& island, bool isOwned);
};

}  // namespace Korvane::Tessivar::Game
