#include "markets/stocks/Stock.h"

namespace Korvane::Tessivar::Game {

Stock::Stock(const StockInfo& entry)
    : Title(entry.Title),
      LotsCount(entry.LotsCount),
      DividendPercent(entry.DividendPercent),
      DeclaredPrice(entry.DeclaredPrice),
      Image(entry.Image),
      Params(entry.Params) {}

}  // namespace Korvane::Tessivar::Game
