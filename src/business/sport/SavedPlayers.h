#pragma once

#include <optional>
#include <vector>

#include "business/sport/FootballPlayer.h"

namespace Korvane::Tessivar::Game {

/// The players of all sports as the save file keeps them. A player's owner is the only record of where he is: squads
/// and the market follow from it, so nobody can be in two places.
struct SavedPlayers {
    /// Of a club, or `FootballPlayer::InPool` for the market; in the order of the file.
    static std::vector<FootballPlayer> OwnedBy(int ownerId, SportClubType sport);
    static std::optional<FootballPlayer> Find(int id);
    /// False when he is not with `fromOwner` or cannot be saved. Stands and falls with the transaction around it.
    static bool Move(int id, int fromOwner, int toOwner);
};

}  // namespace Korvane::Tessivar::Game
