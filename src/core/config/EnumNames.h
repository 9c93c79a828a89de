#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace Korvane::Tessivar::Game {

// Enumerations whose names are written into files, rows or event names have a function `EnumNames(Enum)` beside them:
// the list of values with their names. These templates find it.

/// The value's name, empty for a value outside the enumeration.
template <class Enum>
std::string NameOf(Enum value) {
    for (const auto& [known, name] : EnumNames(value)) {
        if (known == value) return name;
    }
    return {};
}

/// The value of that name; capital and small letters are the same.
template <class Enum>
std::optional<Enum> ParseEnum(std::string_view text) {
    const auto small = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; };
    const auto same = [&](char left, char right) { return small(left) == small(right); };
    for (const auto& [value, known] : EnumNames(Enum{})) {
        const std::string_view name = known;
        if (std::equal(name.begin(), name.end(), text.begin(), text.end(), same)) return value;
    }
    return std::nullopt;
}

}  // namespace Korvane::Tessivar::Game
