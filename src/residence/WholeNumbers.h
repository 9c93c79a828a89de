#pragma once

#include <limits>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// Drops the fraction of a count or a sum. It stops at 0 and at the largest number of its type.
template <class Whole>
Whole ToWhole(double number) {
    constexpr Whole Most = std::numeric_limits<Whole>::max();
    if (!(number > 0)) return 0;
    return number >= static_cast<double>(Most) ? Most : static_cast<Whole>(number);
}

/// `total` becomes that much more, as far as its type reaches.
template <class Whole>
void AddWithinRange(Whole& total, double more) {
    total = ToWhole<Whole>(static_cast<double>(total) + more);
}

}  // namespace Korvane::Tessivar::Game
