#pragma once

#include <array>
#include <utility>

namespace Korvane::Tessivar::Game {

/// The size of a shop or factory.
enum class BusinessSize { Small = 1, Medium = 2, Large = 3 };

constexpr auto EnumNames(BusinessSize) {
    using enum BusinessSize;
    return std::array{std::pair{Small, "Small"}, std::pair{Medium, "Medium"}, std::pair{Large, "Large"}};
}

}  // namespace Korvane::Tessivar::Game
