#pragma once

#include "possessions/islands/IslandInfo.h"

namespace Korvane::Tessivar::Game {

/// The islands, owned or not, as the save file keeps them.
// TODO(possessions): load them.
struct SavedIslands {
    static inline Records<IslandInfo> Islands;
};

}  // namespace Korvane::Tessivar::Game
