/*
 * Runs the coin market on top of Market and lets coins serve as a means of payment. The base class
 * and this one hold lists of the same coin objects; the typed list here serves lookups by
 * Currency. Lots held directly and lots inside bought NFTs both reduce the supply. Payments pass
 * through MoveLots, which joins the new holding and the caller's own rows in one transaction.
 */
#include "markets/coins/CryptocurrencyManager.h"

#include <algorithm>
#include <cctype>
#include <cmath>

#include "core/BalanceCounter.h"
#include "core/config/EnumNames.h"
#include "online/FirebaseService.h"
#include "possessions/nfts/SavedNfts.h"
#include "save/DatabaseService.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

using Services::FirebaseService;

namespace {

bool IsTickerOf(Currency currency, std::string_view shortTitle) {
    // Only the letters of the short title are raised to upper case, so "eth" matches a Currency
    // named ETH. Names of different length are unequal.
    return std::ranges::equal(std::string(NameOf(currency)), shortTitle,
                              [](unsigned char name, unsigned char letter) { return name == std::toupper(letter); });
}

}  // namespace

void CryptocurrencyManager::InitializeCrypto(Records<Cryptocurrency> coins) {
    Take({coins.begin(), coins.end()});
    Start();
    // The typed list is replaced before the events, so that a listener calling Find meets the new
    // coins. The base list was copied from it first, as the move empties the argument.
    _cryptocurrencies = std::move(coins);
    OnMarketChanged.Raise();
    OnOwnedChanged.Raise();
}

void CryptocurrencyManager::Release() {
    Market::Release();
    // Pointers left here would keep the released coins alive and findable.
    _cryptocurrencies.clear();
}

std::shared_ptr<Cryptocurrency> CryptocurrencyManager::Find(Currency currency) const {
    for (const auto& coin : _cryptocurrencies) {
        if (IsTickerOf(currency, coin->ShortTitle)) return coin;
    }
    return nullptr;
}

double CryptocurrencyManager::GetCurrentPriceCryptocurrency(Currency currency) const {
    const auto coin = Find(currency);
    return coin ? coin->CurrentPrice : 0;
}

double CryptocurrencyManager::GetCryptocurrencyLotsCountInBoughtNfTs(std::string_view shortTitle) const {
    double lots = 0;
    for (const auto* collection : {&SavedNfts::NftCollection1, &SavedNfts::NftCollection2}) {
        for (const auto& nft : *collection) {
            if (nft->IsBought && IsTickerOf(nft->Currency, shortTitle)) lots += nft->PriceInCryptocurrency;
        }
    }
    return lots;
}

double CryptocurrencyManager::GetBoughtCryptocurrencyLotsCount(const Cryptocurrency& coin) const {
    return coin.SoldLotsCount + GetCryptocurrencyLotsCountInBoughtNfTs(coin.ShortTitle);
}

// With 1000 lots in circulation, 10 held and 2.5 in NFTs, 987.5 remain. Rounding removes
// floating-point residue, and the floor of 0 covers a holding above the supply, which ReceiveLots
// does not prevent.
double CryptocurrencyManager::GetAvailableCryptocurrencyLotsCount(const Cryptocurrency& coin) const {
    return std::max(0.0,
                    DataBase::RoundedTo(coin.LotDecimals, coin.LotsCount - GetBoughtCryptocurrencyLotsCount(coin)));
}

double CryptocurrencyManager::AvailableLots(const TradedAsset& asset) const {
    return GetAvailableCryptocurrencyLotsCount(static_cast<const Cryptocurrency&>(asset));
}

bool CryptocurrencyManager::SpendLots(Currency currency, double lots, const std::function<bool()>& write) {
    // A negative amount would turn spending into receiving; the comparison also refuses NaN.
    return lots > 0 && MoveLots(currency, -lots, write);
}

bool CryptocurrencyManager::ReceiveLots(Currency currency, double lots, const std::function<bool()>& write) {
    return lots > 0 && MoveLots(currency, lots, write);
}

bool CryptocurrencyManager::MoveLots(Currency currency, double lots, const std::function<bool()>& write) {
    const auto coin = Find(currency);
    if (!coin || !std::isfinite(lots) || coin->SoldLotsCount + lots < 0) return false;
    auto& database = Database();
    return database.TryRunInTransaction([&] {
        const double holding = coin->SoldLotsCount + lots;
        // The second figure is the new cost basis: spending 4 of 10 lots at a price of 50 leaves 6
        // lots that count as bought for 300. The caller's write runs only if the holding was set,
        // and false from either undoes both.
        if (!SetHolding(coin, holding, holding * coin->CurrentPrice) || !write()) return false;
        database.AfterCommit([this] { OnOwnedChanged.Raise(); });
        return true;
    });
}

void CryptocurrencyManager::CountProfit(double profit) {
    BalanceCounter::Instance->AddCryptoTradingIncome(profit);
}

void CryptocurrencyManager::ReportTrade(TradedAsset& asset, double lots) {
    static_cast<Cryptocurrency&>(asset).OnCryptoOwnedValueChanged.Raise(lots);
    if (lots < 0) return FirebaseService::SendSimpleMessageToAll("crypto_sell");
    if (const auto& badges = BalanceCounter::Instance->NotifyContainer) badges->SetCryptoBoughtStatus();
    FirebaseService::SendSimpleMessageToAll("crypto_bought");
    // The exact comparison with 0 works because AvailableLots is rounded and cannot fall below 0.
    if (AvailableLots(asset) == 0) FirebaseService::SendSimpleMessageToAll("crypto_totally_bought");
    FirebaseService::SendSimpleMessageToAllOnce("first_crypto_bought");
}

}  // namespace Korvane::Tessivar::Game
