/*
 * Fills a stock's row according to the display mode: the sub text tells the player's lots or
 * whether the company is sold out, and the two featured modes put their percentage in the cost
 * label.
 */
#include "engine/scene/ComponentTypes.h"
#include "markets/screens/MarketItem.h"
#include "markets/stocks/Stock.h"
#include "markets/stocks/StockTexts.h"

namespace Korvane::Tessivar::Game {

/// A stock in a list or on the trading sheet.
class StockMarketItem : public MarketItem {
    void UpdateFields(const TradedAsset& data, ShowMarketMode mode) override;
};

REGISTER_COMPONENT(StockMarketItem);

void StockMarketItem::UpdateFields(const TradedAsset& data, ShowMarketMode mode) {
    const auto& stock = static_cast<const Stock&>(data);
    if (mode == ShowMarketMode::Owned) {
        _subText->SetText(LotsText(stock.SoldLotsCount));
    } else {
        _subText->SetKey(stock.IsFullyOwned() ? "company_sold" : "available");
    }
    // All shows the last price change, Owned the gain on the holding. These two set the colour of
    // the cost label themselves, while the featured modes leave that label to ShowFeaturedPercent.
    switch (mode) {
        case ShowMarketMode::All:
            _cost->SetColour("text");
            return _difference->Show(stock.LastDiff, stock.LastDiffPercent);
        case ShowMarketMode::Owned:
            _cost->SetColour("text");
            return _difference->ShowPercent(stock.Gain(), stock.GainPercent());
        case ShowMarketMode::Income:
            ShowFeaturedPercent(*_cost, stock, mode);
            return _difference->ShowNote("dividend");
        case ShowMarketMode::Growth:
            ShowFeaturedPercent(*_cost, stock, mode);
            return _difference->ShowNote("growth_potential");
    }
}

}  // namespace Korvane::Tessivar::Game
