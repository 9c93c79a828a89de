#pragma once

#include "markets/stocks/Stock.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// The stocks as the save file keeps them.
// TODO(markets): load them, and set up their tax (a stored system other than 0 and 1 counts as 0).
struct SavedStocks {
    static inline Records<Stock> Stocks;

    /// Writes the growth potential of each of the stocks and when their category was drawn.
    static void UpdatePotentialGrowth(DataBase::DatabaseService& database, const Records<Stock>& growthPotentialStocks,
                                      UtcTime categoryUpdateTime);
};

}  // namespace Korvane::Tessivar::Game
