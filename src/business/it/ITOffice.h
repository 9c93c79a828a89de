#pragma once

#include <array>

#include "engine/base/Names.h"
#include "engine/time/TimeSpan.h"

namespace Korvane::Tessivar::Game {

/// One of the sizes by which an IT company's office grows, as often as the player likes.
struct ITOffice {
    int workstations = 0;
    double price = 0;
    TimeSpan duration = {};
};

/// Small, medium, large.
inline constexpr std::array<ITOffice, 3> ITOffices{{{15, 15'000, TimeSpan::FromMinutes(15)},
                                                    {70, 350'000, TimeSpan::FromMinutes(60)},
                                                    {250, 3'750'000, TimeSpan::FromMinutes(120)}}};

/// Nothing for a level that is none of them.
constexpr ITOffice ITOfficeOf(int level) {
    return level >= 0 && level < std::ssize(ITOffices) ? ITOffices[static_cast<std::size_t>(level)] : ITOffice{};
}

}  // namespace Korvane::Tessivar::Game
