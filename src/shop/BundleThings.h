#pragma once

#include <functional>
#include <string>
#include <vector>

#include "shop/BundleValueInfo.h"

namespace Korvane::Tessivar::Game {

/// A possession in a bundle.
struct BundleThing {
    /// In the player's language.
    std::string name;
    /// What its card takes its colour from.
    std::string entry;
    std::string picture;
    bool isIsland = false;
    /// Part of the bundle's commit; false when it could not be written.
    std::function<bool()> grant;
};

/// The grandest first. What no catalogue knows is logged and left out.
std::vector<BundleThing> ThingsOf(const BundleValueInfo& bundle);

}  // namespace Korvane::Tessivar::Game
