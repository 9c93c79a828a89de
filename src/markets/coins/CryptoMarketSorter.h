#pragma once

#include "markets/TradedAsset.h"

namespace Korvane::Tessivar::Game {

/// The orders of the coin market, as their toggles stand in its layout.
enum class CoinOrder {
    None = -1,
    /// The deepest discounts on the declared price: the best five, or all coins while no more than five have one.
    Hot,
    /// The ten that stand highest above the low of their history.
    Gainers,
    /// The ten that stand deepest below its high.
    Losers,
    HighestCap,
    LowestCap,
    HighestPrice,
    LowestPrice
};

Records<TradedAsset> SortCoins(const Records<TradedAsset>& coins, CoinOrder order);

}  // namespace Korvane::Tessivar::Game
