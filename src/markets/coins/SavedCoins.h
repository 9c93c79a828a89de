#pragma once

#include "markets/coins/Cryptocurrency.h"

namespace Korvane::Tessivar::Game {

/// The cryptocurrencies as the save file keeps them.
// TODO(markets): load them and set up their market.
struct SavedCoins {
    static inline Records<Cryptocurrency> Cryptocurrencys;
};

}  // namespace Korvane::Tessivar::Game
