#pragma once

#include <array>
#include <cstddef>
#include <utility>

namespace Korvane::Tessivar::Game {

/// The sports of a sport club; 0 is none. Lists of the sports are indexed by the value minus 1.
enum class SportClubType { Football = 1, Basketball = 2, Baseball = 3, AmericanFootball = 4, Hockey = 5 };

constexpr auto EnumNames(SportClubType) {
    using enum SportClubType;
    return std::array{std::pair{Football, "Football"}, std::pair{Basketball, "Basketball"},
                      std::pair{Baseball, "Baseball"}, std::pair{AmericanFootball, "AmericanFootball"},
                      std::pair{Hockey, "Hockey"}};
}

inline constexpr std::size_t SportCount = EnumNames(SportClubType{}).size();

}  // namespace Korvane::Tessivar::Game
