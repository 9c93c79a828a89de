#pragma once

#include <string>
#include <string_view>

namespace Korvane::Tessivar::Game {

class ISOConverter {
public:
    /// The amount as a region with that currency (ISO 4217 code, upper or lower case) writes it, the player's own if it
    /// can; a plain number with two decimals when no region uses it.
    static std::string FormatCurrency(double amount, std::string_view currencyCode);
};

}  // namespace Korvane::Tessivar::Game
