#pragma once

#include "markets/stocks/Stock.h"

namespace Korvane::Tessivar::Game {

/// The two featured lists of the stock market, each in the order in which it is shown.
class StockCategories {
public:
    /// Up to 15 of the highest dividends that can still be bought.
    static Records<Stock> StableIncome(Records<Stock> stocks);

    /// Gives up to 11 stocks below their declared price and up to 4 far above it a growth potential, and takes it from
    /// all others. The choice depends on the prices and the time alone.
    static void DrawGrowthPotential(const Records<Stock>& stocks, UtcTime drawTime);
    /// Those that have a potential. The same time of the draw gives the same order, also after a restart.
    static Records<Stock> GrowthPotential(Records<Stock> stocks, UtcTime drawTime);

    StockCategories() = delete;
};

}  // namespace Korvane::Tessivar::Game
