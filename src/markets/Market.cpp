/*
 * Trades assets against the player's balance and keeps the list of owned ones in step. `Take`
 * fills the market, after which `Start` runs a loop over its assets; `Release` ends both. A trade
 * is checked by `IsPossible` and then goes to the economy with a write that calls `SetHolding`,
 * while the announcements wait for the commit.
 */
#include "markets/Market.h"

#include <algorithm>
#include <cmath>

#include "core/BalanceCounter.h"
#include "engine/text/Numbers.h"
#include "markets/MarketLoop.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using DataBase::RoundedTo;

namespace {

/// How many of the smallest quantity make a lot.
double PartsOfLot(const TradedAsset& asset) {
    // With 2 decimals a lot has 100 parts, and the smallest quantity is 0.01.
    return std::pow(10.0, asset.LotDecimals);
}

double Sum(const Records<TradedAsset>& assets, double (TradedAsset::*amount)() const) {
    double sum = 0;
    for (const auto& asset : assets)
        sum += (*asset.*amount)();
    return sum;
}

}  // namespace

void Market::Take(Records<TradedAsset> assets) {
    Release();
    _assets = std::move(assets);
    // `SoldLotsCount` holds the lots that the player owns: buying adds to it and selling draws on
    // it.
    std::ranges::copy_if(_assets, std::back_inserter(_owned),
                         [](const Asset& each) { return each->SoldLotsCount > 0; });
}

void Market::Start() {
    _loop = MarketLoop::Start({_assets.begin(), _assets.end()}, Settings::stockParams->Period());
    _loop->OnPassEnded.Subscribe(this, [this] { OnMarketTick.Raise(); });
    _loop->OnCaughtUp.Subscribe(this, [this] { OnMarketChanged.Raise(); });
}

void Market::Release() {
    if (const Ref<MarketLoop> loop = std::exchange(_loop, nullptr)) loop->Remove();
    _assets.clear();
    _owned.clear();
}

double Market::OwnedValue() const {
    return Sum(_owned, &TradedAsset::OwnedValue);
}

double Market::OwnedGain() const {
    return Sum(_owned, &TradedAsset::Gain);
}

double Market::TradableLots(const TradedAsset& asset, TransactionMode mode) const {
    return mode == TransactionMode::Sell ? asset.SoldLotsCount : AvailableLots(asset);
}

double Market::MinQuantity(const TradedAsset& asset, TransactionMode mode) const {
    // At a price of 4 and with 2 decimals a dollar buys 0.25, which is the least. At 500 the
    // rounding gives 0, and the smallest quantity of 0.01 stands.
    const double forOneDollar = asset.LotDecimals > 0 ? RoundToEven(1 / asset.CurrentPrice, asset.LotDecimals) : 0;
    const double least = std::max(1 / PartsOfLot(asset), forOneDollar);
    const double lots = TradableLots(asset, mode);
    // A rest below a dollar could otherwise never be sold.
    return lots > 0 ? std::min(least, lots) : least;
}

double Market::MaxQuantity(const TradedAsset& asset, TransactionMode mode) const {
    const double lots = TradableLots(asset, mode);
    if (mode == TransactionMode::Sell) return lots;
    const double partsOfLot = PartsOfLot(asset);
    // Counts in whole parts: a balance of 10 at a price of 3 with 2 decimals gives 333 parts, or
    // 3.33 lots for 9.99.
    double parts = std::floor(Economy().Balance / asset.CurrentPrice * partsOfLot);
    // The division may have rounded up to a quantity that costs a hair too much.
    if (parts / partsOfLot * asset.CurrentPrice > Economy().Balance) --parts;
    return std::max(0.0, std::min(lots, parts / partsOfLot));
}

bool Market::IsPossible(const Asset& asset, TransactionMode mode, double quantity) const {
    // The search comes first, so that an asset of another market is turned down before its numbers
    // are read. The last comparison refuses quantities with more decimals than the asset allows.
    return std::ranges::find(_assets, asset) != _assets.end() && quantity >= MinQuantity(*asset, mode) &&
           quantity <= TradableLots(*asset, mode) && quantity == RoundedTo(asset->LotDecimals, quantity);
}

bool Market::Buy(const Asset& asset, double quantity) {
    if (IsBuyingSuspended() || !IsPossible(asset, TransactionMode::Buy, quantity)) return false;
    const double price = quantity * asset->CurrentPrice;
    const auto write = [&] {
        return SetHolding(asset, asset->SoldLotsCount + quantity, asset->MoneySpentOnIt + price);
    };
    if (!Economy().Buy(price, write)) return false;
    AnnounceTrade(asset, quantity);
    return true;
}

bool Market::Sell(const Asset& asset, double quantity) {
    if (!IsPossible(asset, TransactionMode::Sell, quantity)) return false;
    // The caller may have handed in the entry of `Owned` that the sale removes.
    const Asset sold = asset;
    const double proceeds = quantity * sold->CurrentPrice;
    // The sold lots carry their share of the money spent: of 4 lots bought for 100, one sold at 30
    // earns 5. `IsPossible` has ruled out a count of 0.
    const double profit = proceeds - sold->MoneySpentOnIt * quantity / sold->SoldLotsCount;
    const double rest = sold->SoldLotsCount - quantity;
    const auto write = [&] {
        CountProfit(profit);
        return SetHolding(sold, rest, rest * sold->CurrentPrice);
    };
    if (!Economy().Receive(proceeds, write)) return false;
    AnnounceTrade(sold, -quantity);
    Database().AfterCommit([this, profit] { OnOwnedSold.Raise(profit); });
    return true;
}

// Takes the asset by value, because a reference into `_owned` would not survive the changes to
// that list.
bool Market::SetHolding(Asset asset, double lots, double moneySpent) {
    // At once, so that a second change within the same commit builds on this one.
    Database().IfUndone([this, asset, lots = asset->SoldLotsCount, spent = asset->MoneySpentOnIt, owned = _owned] {
        asset->SoldLotsCount = lots;
        asset->MoneySpentOnIt = spent;
        _owned = owned;
    });
    // Looks at the old count, so it must come before the assignment; 0 means that the asset is not
    // listed yet.
    if (asset->SoldLotsCount == 0) _owned.push_back(asset);
    // Without rounding, 0.3 less 0.1 would leave 0.19999999999999998, and selling the remaining
    // 0.2 would be refused.
    asset->SoldLotsCount = RoundedTo(asset->LotDecimals, lots);
    asset->MoneySpentOnIt = moneySpent;
    if (asset->SoldLotsCount == 0) std::erase(_owned, asset);
    return asset->SaveHolding();
}

void Market::AnnounceTrade(const Asset& asset, double lots) {
    // Captures copies, as the callback may run after the caller's variables are gone. `lots` is
    // negative for a sale.
    Database().AfterCommit([this, asset, lots] {
        ReportTrade(*asset, lots);
        OnOwnedChanged.Raise();
        asset->PriceChangeNotifier.Raise();
        Economy().OnInvestmentUpdated.Raise();
    });
}

}  // namespace Korvane::Tessivar::Game
