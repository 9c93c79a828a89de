#pragma once

#include <array>
#include <utility>

namespace Korvane::Tessivar::Game {

/// The kinds of collection items. Their names stand in save files, event names and preference keys.
enum class ItemType { coin = 0, painting = 1, unique_item = 2, jewelry = 3, stamp = 4 };

constexpr auto EnumNames(ItemType) {
    return std::array{std::pair{ItemType::coin, "coin"}, std::pair{ItemType::painting, "painting"},
                      std::pair{ItemType::unique_item, "unique_item"}, std::pair{ItemType::jewelry, "jewelry"},
                      std::pair{ItemType::stamp, "stamp"}};
}

}  // namespace Korvane::Tessivar::Game
