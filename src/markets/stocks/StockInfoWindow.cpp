/*
 * Fills the two detail windows of a stock: the market's view of it and the player's holding. Both
 * bind their own labels on top of those of AssetInfoWindow and write them in UpdateFields; their
 * common base gives them the stock market and the same trading sheet.
 */
#include "markets/stocks/StockInfoWindow.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "markets/stocks/StockBuySellWindow.h"
#include "markets/stocks/StockManager.h"
#include "markets/stocks/StockTexts.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(StockInfoWindow);
REGISTER_COMPONENT(OwnedStockInfoWindow);

void StockWindowBase::OpenPrepared() {
    // Uses the same in-memory stock as the trading sheet, so no saved company is needed.
    Open(StockBuySellWindow::PreparedStock());
}

TradeSheet& StockWindowBase::GetSheet() const {
    return ScreenOf<StockBuySellWindow>();
}

const Market& StockWindowBase::GetMarket() const {
    return BalanceCounter::Instance->GetStockManager();
}

void StockInfoWindow::Bind(Binder& find) {
    AssetInfoWindow::Bind(find);
    find("difference", _sharePriceDifference);
    find("dividend/value", _dividendYield);
    find("capitalization/value", _companyCapitalization);
    find("available/value", _availableShares);
}

void StockInfoWindow::UpdateFields(const TradedAsset& asset) {
    // The cast is unchecked, so this window must be opened with a Stock and no other TradedAsset.
    const auto& stock = static_cast<const Stock&>(asset);
    _sharePriceDifference->Show(stock.LastDiff, stock.LastDiffPercent);
    _dividendYield->SetText(StringFormatter::FormatPercent(stock.DividendPercent));
    ShowMoney(*_companyCapitalization, stock.Capitalization());
    _availableShares->SetText(Format("{0:N0}", stock.LotsCount - stock.SoldLotsCount));
}

void OwnedStockInfoWindow::Bind(Binder& find) {
    AssetInfoWindow::Bind(find);
    find("lots/value", _currentShares);
    find("worth/value", _totalCost);
    find("difference", _totalDifference);
    find("dividend/value", _dividendYield);
    find("share/value", _shareInTheCompany);
    find("shareBar", _shareBar);
}

void OwnedStockInfoWindow::UpdateFields(const TradedAsset& asset) {
    const auto& stock = static_cast<const Stock&>(asset);
    _currentShares->SetText(LotsText(stock.SoldLotsCount));
    ShowMoney(*_totalCost, stock.OwnedValue());
    // The gain on the holding, not the last price change that StockInfoWindow shows under the same
    // layout name.
    _totalDifference->Show(stock.Gain(), stock.GainPercent());
    _dividendYield->SetText(StringFormatter::FormatPercent(stock.DividendPercent));
    const double share = stock.SoldLotsCount / stock.LotsCount;
    _shareInTheCompany->SetText(StringFormatter::FormatPercent(StringFormatter::TrimNumber(share, 4) * 100));
    // The bar gets the share itself, without the trimming done for the label.
    _shareBar->SetValue(share);
}

}  // namespace Korvane::Tessivar::Game
