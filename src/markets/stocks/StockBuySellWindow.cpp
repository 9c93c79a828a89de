/*
 * Fits the shared trading sheet to stocks: it supplies the market, the text keys for buying and
 * selling, and the line with the lots still available.
 */
#include "markets/stocks/StockBuySellWindow.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/screens/PreparedAsset.h"
#include "markets/stocks/StockInfo.h"
#include "markets/stocks/StockManager.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(StockBuySellWindow);

std::shared_ptr<Stock> StockBuySellWindow::PreparedStock() {
    // back() needs at least one catalogue entry. The row is built here, not read from the save.
    const auto entry = Settings::stockValueContainer->GetStockInfoList().back();
    StocksDataTable row;
    row.DividendPercent = entry->DividendPercent;
    return PreparedAsset<Stock>(*entry, row);
}

Market& StockBuySellWindow::GetMarket() const {
    return BalanceCounter::Instance->GetStockManager();
}

TradeSheet::Wording StockBuySellWindow::GetWording(TransactionMode mode) const {
    if (mode == TransactionMode::Buy) return {"buying_stocks", "InterstitialStockBuy"};
    return {"selling_shares", "InterstitialStockSell"};
}

std::string StockBuySellWindow::LimitsText(const TradeOffer& offer) const {
    return Localization::Localize("lot_pieces_available", StringFormatter::FormatNumber(offer.available));
}

void StockBuySellWindow::Follow() {
    TradeSheet::Follow();
    // Buying is suspended while the status is Stopped, so the sheet must also follow changes of
    // status, besides what the base follows.
    RedrawOn(BalanceCounter::Instance->GetStockManager().OnStockManagerInfoChanged);
}

}  // namespace Korvane::Tessivar::Game
