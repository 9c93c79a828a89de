#pragma once

#include <functional>
#include <string>

#include "markets/Market.h"
#include "markets/screens/MarketItem.h"
#include "markets/screens/TradeForm.h"

namespace Korvane::Tessivar::Game {

/// The sheet on which a coin or stock is bought or sold: one trade for each opening.
class TradeSheet : public View {
public:
    /// The callback runs after a trade, while the sheet closes.
    void Open(Market::Asset asset, TransactionMode mode, std::function<void()> transactionCallback = {});

    void Bind(Binder& find) override;

protected:
    struct Wording {
        const char* titleKey;
        /// Of the interstitial that may follow the trade.
        const char* placement;
    };

    virtual Market& GetMarket() const = 0;
    virtual Wording GetWording(TransactionMode mode) const = 0;
    virtual std::string LimitsText(const TradeOffer& offer) const = 0;

    void Follow() override;

private:
    void Redraw() override;
    void Trade(double quantity);

    Label* _title = nullptr;
    MarketItem* _item = nullptr;
    TradeForm* _form = nullptr;
    Market::Asset _asset;
    TransactionMode _transactionMode = TransactionMode::Buy;
    std::function<void()> _transactionCallback;
};

}  // namespace Korvane::Tessivar::Game
