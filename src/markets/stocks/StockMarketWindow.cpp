/*
 * Shows one of four lists of stocks, chosen by the mode given to Open: the whole market, the
 * player's shares, or one of the two featured lists. Open keeps the mode, which then decides the
 * texts, the events in Follow, the stocks in Listed and the window that OpenInfo opens. The
 * player's choice of order applies to the whole market only.
 */
#include "markets/stocks/StockMarketWindow.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/screens/MarketOrders.h"
#include "markets/stocks/StockInfoWindow.h"
#include "markets/stocks/StockManager.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(StockMarketWindow);

using enum ShowMarketMode;

namespace {

/// By `ShowMarketMode`.
constexpr const char* TitleKeys[] = {"stock_market", "my_shares", "stable_income", "growth_potential"};

/// As their toggles stand in the layout.
enum class Order { None = -1, HighestDividend, LowestDividend, Cheap, Expensive, Largest, Smallest };

Records<Stock> Sorted(const Records<Stock>& stocks, Order order) {
    switch (order) {
        case Order::HighestDividend:
            return Descending(stocks, &Stock::DividendPercent);
        case Order::LowestDividend:
            return Ascending(stocks, &Stock::DividendPercent);
        case Order::Cheap:
            return Ascending(stocks, &Stock::CurrentPrice);
        case Order::Expensive:
            return Descending(stocks, &Stock::CurrentPrice);
        case Order::Largest:
            return Descending(stocks, &Stock::Capitalization);
        case Order::Smallest:
            return Ascending(stocks, &Stock::Capitalization);
        // Leaves the list as it came from the market, which was loaded by ID.
        case Order::None:
            break;
    }
    return stocks;
}

}  // namespace

void StockMarketWindow::Bind(Binder& find) {
    MarketList::Bind(find);
    find("title", _title);
    find("filters", _filters);
    find("orders", _orders);
    find("empty/title", _emptyTitle);
    find("empty/hint", _emptyHint);
    _orders->Changed().Subscribe(this, &StockMarketWindow::Sort);
}

void StockMarketWindow::Open(ShowMarketMode mode) {
    // The mode must be set before FollowAnew, because Follow chooses its events by it.
    _showMarketMode = mode;
    _title->SetKey(TitleKeys[static_cast<std::size_t>(mode)]);
    _filters->Object().SetActive(mode == All);
    // Apart from Owned, Growth is the one mode whose list can be empty while the market has
    // stocks, so its texts serve for the rest.
    _emptyTitle->SetKey(mode == Owned ? "no_shares" : "no_growing_stocks");
    _emptyHint->SetKey(mode == Owned ? "no_shares_hint" : "no_growing_stocks_hint");
    FollowAnew();
    ScreenOpener::Of(*this).Activate(true);
}

void StockMarketWindow::OnShown() {
    _filters->SetHorizontalPosition(0);
    BalanceCounter& economy = *BalanceCounter::Instance;
    if (!economy.NotifyContainer->GetStockNotifyInfo().ShouldNotify) return;
    // The status is set before the event is raised, so that listeners already find the news seen.
    economy.NotifyContainer->SetStockSeenStatus();
    economy.OnInvestmentUpdated.Raise();
}

void StockMarketWindow::Follow() {
    // Not on each pass: rows that change places under the finger would be bought by mistake.
    StockManager& market = BalanceCounter::Instance->GetStockManager();
    RedrawOn(market.OnStockMarketChanged, market.OnOwnedStocksChanged);
    // A draw changes nothing in the other lists; the stable income changes with the holdings,
    // which are followed above.
    if (_showMarketMode == Growth) RedrawOn(market.OnCategoryUpdated);
}

Records<TradedAsset> StockMarketWindow::Listed() const {
    const StockManager& market = BalanceCounter::Instance->GetStockManager();
    if (_showMarketMode == Owned) return market.Owned();
    // The position of the chosen toggle is the value of the Order: 2 gives Cheap, the lowest price
    // first. The featured lists skip the sorting, as they come in an order of their own.
    const Records<Stock> stocks = _showMarketMode == Income   ? market.StableIncomeStock()
                                  : _showMarketMode == Growth ? market.GrowthPotentialStocks()
                                                              : Sorted(market.Stocks(), Order{_orders->Selected()});
    // Copies the pointers into a list of the base type; the stocks themselves are shared.
    return {stocks.begin(), stocks.end()};
}

void StockMarketWindow::OpenInfo(const Market::Asset& asset) {
    ScreenManager& screens = *ScreenManager::Instance;
    if (_showMarketMode == Owned) return screens.GetScreen<OwnedStockInfoWindow>().Open(asset, ScreenOpener::Of(*this));
    screens.GetScreen<StockInfoWindow>().Open(asset, ScreenOpener::Of(*this));
}

}  // namespace Korvane::Tessivar::Game
