#pragma once

#include <functional>
#include <string_view>

#include "markets/Currency.h"
#include "markets/Market.h"
#include "markets/coins/Cryptocurrency.h"

namespace Korvane::Tessivar::Game {

/// The coin market: `BalanceCounter::GetCryptoManager`.
class CryptocurrencyManager : public Market {
public:
    Event<>& OnCryptoMarketChanged = OnMarketChanged;
    Event<>& OnOwnedCryptoChanged = OnOwnedChanged;
    Event<double>& OnOwnedCryptoSold = OnOwnedSold;

    /// Takes the loaded coins in place of the present ones.
    void InitializeCrypto(Records<Cryptocurrency> coins);
    void Release() override;

    const Records<Cryptocurrency>& Cryptocurrencies() const { return _cryptocurrencies; }
    /// Null when the save has no such coin.
    std::shared_ptr<Cryptocurrency> Find(Currency currency) const;
    /// Without the lots that are in NFTs.
    double GetOwnedCryptoTotalPrice() const { return OwnedValue(); }
    /// 0 when the save has no such coin.
    double GetCurrentPriceCryptocurrency(Currency currency) const;

    /// 0 for a ticker that is no `Currency`.
    double GetCryptocurrencyLotsCountInBoughtNfTs(std::string_view shortTitle) const;
    /// Held by the player, directly or in NFTs.
    double GetBoughtCryptocurrencyLotsCount(const Cryptocurrency& coin) const;
    double GetAvailableCryptocurrencyLotsCount(const Cryptocurrency& coin) const;
    double AvailableLots(const TradedAsset& asset) const override;

    /// Paying in coins, as the `Wallet` does with money: the lots and the rows of `write` are one commit, or nothing
    /// happens. Refused when the player holds too few. From then on the holding counts as bought at today's price.
    bool SpendLots(Currency currency, double lots, const std::function<bool()>& write);
    bool ReceiveLots(Currency currency, double lots, const std::function<bool()>& write);

private:
    bool MoveLots(Currency currency, double lots, const std::function<bool()>& write);
    void CountProfit(double profit) override;
    void ReportTrade(TradedAsset& asset, double lots) override;

    Records<Cryptocurrency> _cryptocurrencies;
};

}  // namespace Korvane::Tessivar::Game
