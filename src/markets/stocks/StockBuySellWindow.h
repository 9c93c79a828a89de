#pragma once

#include "markets/screens/TradeSheet.h"
#include "markets/stocks/Stock.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// The trading sheet of the stocks.
class StockBuySellWindow : public TradeSheet, public IPreparedScreen {
public:
    void OpenPrepared() override { Open(PreparedStock(), TransactionMode::Buy); }
    /// The largest company, in memory only.
    static std::shared_ptr<Stock> PreparedStock();

private:
    Market& GetMarket() const override;
    Wording GetWording(TransactionMode mode) const override;
    std::string LimitsText(const TradeOffer& offer) const override;
    void Follow() override;
};

}  // namespace Korvane::Tessivar::Game
