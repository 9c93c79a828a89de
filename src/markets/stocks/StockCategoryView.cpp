/*
 * Shows one stock of a featured list as a card. SetView picks the stock and keeps it with the
 * mode; the two click handlers then use these to open the market list in that mode or the buying
 * sheet for that stock.
 */
#include "markets/stocks/StockCategoryView.h"

#include <algorithm>

#include "engine/scene/ComponentTypes.h"
#include "markets/stocks/StockBuySellWindow.h"
#include "markets/stocks/StockMarketWindow.h"
#include "markets/stocks/StockTexts.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(StockCategoryView);

void StockCategoryView::Bind(Binder& find) {
    find("logo", _logo);
    find("name", _name);
    find("percent", _percent);
    find.OnClick("open", this, [this] { OpenMarket(); });
    find("buy", _buy);
    find.OnClick("buy", this, [this] { OpenBuyWindow(); });
}

void StockCategoryView::SetView(const Records<Stock>& category, ShowMarketMode showMode) {
    Object().SetActive(!category.empty());
    if (category.empty()) return;
    // The first company with lots left wins. If the player owns them all, the first of the list is
    // shown and buying is disabled; front() relies on the return above for an empty list.
    const auto open = std::ranges::find_if_not(category, &Stock::IsFullyOwned);
    _buy->SetInteractable(open != category.end());
    _stock = open == category.end() ? category.front() : *open;
    _showMode = showMode;
    _logo->Set(_stock->Title, _stock->Image);
    _name->SetText(_stock->Title);
    ShowFeaturedPercent(*_percent, *_stock, showMode);
}

void StockCategoryView::OpenMarket() const {
    ScreenOf<StockMarketWindow>().Open(_showMode);
}

void StockCategoryView::OpenBuyWindow() const {
    ScreenOf<StockBuySellWindow>().Open(_stock, TransactionMode::Buy);
}

}  // namespace Korvane::Tessivar::Game
