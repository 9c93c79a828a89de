/*
 * Lists the coins and pairs each with its name as text, in the order of their values.
 */
#pragma once

#include <array>
#include <utility>

namespace Korvane::Tessivar::Game {

/// Coins by their ticker. The names stand in save files.
enum class Currency { ETH = 0, TRB, BTC, ADA, XPR, SOL, DOT, DOGE, AVAX, LTC, EXS, ATOM, RVN };

// Only the type of the argument counts, to pick this overload. A new coin needs a pair here too.
constexpr auto EnumNames(Currency) {
    using enum Currency;
    return std::array{std::pair{ETH, "ETH"},   std::pair{TRB, "TRB"}, std::pair{BTC, "BTC"}, std::pair{ADA, "ADA"},
                      std::pair{XPR, "XPR"},   std::pair{SOL, "SOL"}, std::pair{DOT, "DOT"}, std::pair{DOGE, "DOGE"},
                      std::pair{AVAX, "AVAX"}, std::pair{LTC, "LTC"}, std::pair{EXS, "EXS"}, std::pair{ATOM, "ATOM"},
                      std::pair{RVN, "RVN"}};
}

}  // namespace Korvane::Tessivar::Game
