#include "markets/coins/Cryptocurrency.h"

namespace Korvane::Tessivar::Game {

Cryptocurrency::Cryptocurrency(const CryptocurrencyInfo& entry)
    : Title(entry.Title),
      ShortTitle(entry.ShortTitle),
      LotsCount(static_cast<double>(entry.LotsCount)),
      DeclaredPrice(entry.DeclaredPrice),
      Volatility(entry.Volatility),
      Image(entry.Image),
      Params(entry.Params) {}

}  // namespace Korvane::Tessivar::Game
