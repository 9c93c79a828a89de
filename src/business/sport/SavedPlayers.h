#pragma once

#include "business/sport/FootballPlayer.h"

namespace Korvane::Tessivar::Game {

/// The players of all sports as the save file keeps them.
// TODO(business): load them.
struct SavedPlayers {
    static inline Records<FootballPlayer> AllPlayers;
    /// Those of them whom no club has.
    static inline Records<FootballPlayer> FreePlayers;
};

}  // namespace Korvane::Tessivar::Game
