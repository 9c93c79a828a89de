#pragma once

#include <string>

#include "markets/screens/MarketItem.h"
#include "markets/stocks/Stock.h"

namespace Korvane::Tessivar::Game {

/// "1,240 pcs".
std::string LotsText(double lots);
/// What a stock is featured for, in the colour of its category: its dividend (`Income`) or its potential (`Growth`).
void ShowFeaturedPercent(Label& label, const Stock& stock, ShowMarketMode category);

}  // namespace Korvane::Tessivar::Game
