#pragma once

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

/// A raise of the income for some hours.
struct Booster {
    UtcTime start;
    TimeSpan duration;
    /// 1 doubles the income.
    float share = 0;

    UtcTime End() const { return start + duration; }

    /// The one that the player gives to a single business. The remote values say how long and how strong it is.
    static Booster OfBusiness(UtcTime start);
    /// The one of all businesses.
    static Booster OfAll();
};

}  // namespace Korvane::Tessivar::Game
