#include "markets/stocks/StockTexts.h"

#include <cmath>

#include "core/StringFormatter.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string LotsText(double lots) {
    return Localization::Localize("lot_pieces", StringFormatter::FormatNumber(lots));
}

void ShowFeaturedPercent(Label& label, const Stock& stock, ShowMarketMode category) {
    const bool isGrowth = category == ShowMarketMode::Growth;
    label.SetText(
        StringFormatter::FormatPercent(std::abs(isGrowth ? stock.GrowthPotentialPercent : stock.DividendPercent)));
    label.SetColour(isGrowth ? "positive" : "accent");
}

}  // namespace Korvane::Tessivar::Game
