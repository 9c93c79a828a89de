#pragma once

#include <functional>
#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// Rewarded adverts as the business screens use them.
struct BusinessAdverts {
    /// Whether one can be shown now. False, too, while there are no advert placements.
    static bool CanShow(const std::string& placement);
    /// `reward` runs in the frame after the advert was watched. Let it hold what it is for: the screen may show another
    /// business by then, or none.
    static void Show(const std::string& placement, std::function<void()> reward);
    /// After an action of the player, by the placement's chance.
    static void ShowInterstitial(const std::string& placement);
};

}  // namespace Korvane::Tessivar::Game
