#pragma once

#include <array>
#include <utility>

namespace Korvane::Tessivar::Game {

/// The seasonal event to which a catalogue entry belongs.
enum class AssociatedEventType { Default = 0, NewYear = 1 };

constexpr auto EnumNames(AssociatedEventType) {
    return std::array{std::pair{AssociatedEventType::Default, "Default"},
                      std::pair{AssociatedEventType::NewYear, "NewYear"}};
}

}  // namespace Korvane::Tessivar::Game
