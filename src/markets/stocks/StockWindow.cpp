#include "markets/stocks/StockWindow.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Theme.h"
#include "markets/stocks/StockManager.h"
#include "markets/stocks/StockMarketWindow.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(StockWindow);

namespace {

void OpenList(ShowMarketMode mode) {
    ScreenOf<StockMarketWindow>().Open(mode);
}

}  // namespace

void StockWindow::Bind(Binder& find) {
    find("worth", _stockCost);
    find("difference", _difference);
    find("yield", _yieldPerHour);
    find("suspended", _suspendedIncomeField);
    find("stableIncome", _stockStableIncomeView);
    find("growth", _stockPotentialGrowView);
    find("newMarket", _stockNotify);
    find.OnClick("openStockMarket", [] { OpenList(ShowMarketMode::All); });
    find.OnClick("openMyStocks", [] { OpenList(ShowMarketMode::Owned); });
}

void StockWindow::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    StockManager& market = economy.GetStockManager();
    RedrawOn(market.OnMarketTick, market.OnStockMarketChanged, market.OnOwnedStocksChanged,
             market.OnStockManagerInfoChanged, economy.OnBalanceChanged, economy.OnInvestmentUpdated);
}

void StockWindow::Redraw() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    const StockManager& market = economy.GetStockManager();
    const double value = market.GetStockTotalPrice();
    _stockCost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(value)));
    const double gain = market.OwnedGain();
    _difference->Show(gain, TradedAsset::PercentOf(gain, value));
    _yieldPerHour->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(market.Profit())));
    SetFittedFontSize(value);

    const bool isStopped = market.Status() == BusinessStatus::Stopped;
    _yieldPerHour->Object().SetActive(!isStopped);
    _suspendedIncomeField->SetActive(isStopped);
    _stockStableIncomeView->SetView(market.StableIncomeStock(), ShowMarketMode::Income);
    _stockPotentialGrowView->SetView(market.GrowthPotentialStocks(), ShowMarketMode::Growth);
    _stockNotify->ShowNotifyStatus(economy.NotifyContainer->GetStockNotifyInfo());
}

void StockWindow::SetFittedFontSize(double value) {
    // Both figures keep one size: it drops with every second digit.
    constexpr float Drop = 7.5f;
    TextStyle style = Theme::GetText("figure");
    for (const double threshold : {1e7, 1e9, 1e11, 1e13}) {
        if (value >= threshold) style.size -= Drop;
    }
    if (style.size == _stockCost->Style().size) return;
    _stockCost->SetStyle(style);
    _yieldPerHour->SetStyle(style);
}

}  // namespace Korvane::Tessivar::Game
