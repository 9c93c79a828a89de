#pragma once

#include "markets/coins/Cryptocurrency.h"
#include "markets/screens/TradeSheet.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// The trading sheet of the coins.
class CryptoBuySellWindow : public TradeSheet, public IPreparedScreen {
public:
    void OpenPrepared() override { Open(PreparedCoin(), TransactionMode::Sell); }
    /// The dearest coin, in memory only.
    static std::shared_ptr<Cryptocurrency> PreparedCoin();

private:
    Market& GetMarket() const override;
    Wording GetWording(TransactionMode mode) const override;
    std::string LimitsText(const TradeOffer& offer) const override;
};

}  // namespace Korvane::Tessivar::Game
