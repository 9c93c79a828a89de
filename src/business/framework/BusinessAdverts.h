#pragma once

#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// The adverts that nobody asked for; for those with a reward see `RewardOffer`.
struct BusinessAdverts {
    /// After an action of the player, by the placement's chance.
    static void ShowInterstitial(const std::string& placement);
};

}  // namespace Korvane::Tessivar::Game
