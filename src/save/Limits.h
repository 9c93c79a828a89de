#pragma once

#include <algorithm>

#include "engine/base/Names.h"

// Far beyond what anybody reaches by playing: they keep what is computed from a damaged row within its type.

namespace Korvane::Tessivar::DataBase {

/// Of money, prices and percentages. The product of five of them is still a number.
inline constexpr double LargestAmount = 1e60;
/// Of the number of a row. As many more fit into an int.
inline constexpr int LargestId = 1'000'000'000;
/// Of places, trophies and whatever else is only ever added to.
inline constexpr int LargestCount = 1'000'000;

/// For a count that was read from the save.
inline void KeepCountSound(int& count, int least = 0) {
    count = std::clamp(count, least, LargestCount);
}

}  // namespace Korvane::Tessivar::DataBase
