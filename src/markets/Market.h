#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "markets/TradedAsset.h"
#include "markets/TransactionMode.h"

namespace Korvane::Tessivar::Game {

class MarketLoop;

/// What the markets of coins and stocks have in common: the moving prices, the player's holdings and the trades. A
/// market lasts as long as the economy; its assets are new objects after every load.
class Market : public Subscriber {
public:
    using Asset = std::shared_ptr<TradedAsset>;

    Market(const Market&) = delete;
    Market& operator=(const Market&) = delete;

    /// Once a period, when every price has made its step.
    Event<> OnMarketTick;
    /// After a load, and after an absence was caught up.
    Event<> OnMarketChanged;
    /// After a load, and after every change of a holding.
    Event<> OnOwnedChanged;
    /// With the profit of a sale, negative for a loss.
    Event<double> OnOwnedSold;

    bool Initialized() const { return static_cast<bool>(_loop); }
    /// In the order of the catalogue.
    const Records<TradedAsset>& Assets() const { return _assets; }
    /// Those that the player holds lots of; the newest purchase is the last.
    const Records<TradedAsset>& Owned() const { return _owned; }
    double OwnedValue() const;
    double OwnedGain() const;

    /// Lots that the market can still sell.
    virtual double AvailableLots(const TradedAsset& asset) const { return asset.LotsCount - asset.SoldLotsCount; }
    /// Selling is always possible.
    virtual bool IsBuyingSuspended() const { return false; }
    /// The lots that a trade could move, leaving the money aside.
    double TradableLots(const TradedAsset& asset, TransactionMode mode) const;
    /// The smallest trade: one whole lot, or as much of a coin as costs a dollar; or all there is, if that is less.
    double MinQuantity(const TradedAsset& asset, TransactionMode mode) const;
    /// The largest: all that is held, or all that is available and that the balance covers.
    double MaxQuantity(const TradedAsset& asset, TransactionMode mode) const;

    /// Trade at the current price; the holding and the balance are one commit. False, and nothing happens, for a
    /// quantity outside the limits or with too many decimals, and for an asset of a game that was replaced.
    bool Buy(const Asset& asset, double quantity);
    bool Sell(const Asset& asset, double quantity);

    /// Stops the prices and lets the assets go.
    virtual void Release();

protected:
    Market() = default;

    /// Takes the loaded assets, at the prices that they were saved with.
    void Take(Records<TradedAsset> assets);
    /// Catches up with the absence and starts the passes.
    void Start();
    /// Within a transaction, with which it stands and falls.
    bool SetHolding(Asset asset, double lots, double moneySpent);

    /// Adds the profit of a sale to the player's totals, within its commit.
    virtual void CountProfit(double profit) = 0;
    /// A trade is saved. The lots are negative for a sale.
    virtual void ReportTrade(TradedAsset& asset, double lots) = 0;

private:
    bool IsPossible(const Asset& asset, TransactionMode mode, double quantity) const;
    void AnnounceTrade(const Asset& asset, double lots);

    Records<TradedAsset> _assets;
    Records<TradedAsset> _owned;
    Ref<MarketLoop> _loop;
};

}  // namespace Korvane::Tessivar::Game
