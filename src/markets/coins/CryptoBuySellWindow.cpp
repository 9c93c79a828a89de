/*
 * Supplies what the trading sheet needs to know about coins: their market, the wording for each
 * direction and the limits with four decimals. `PreparedCoin` builds a coin from the catalogue,
 * which the info windows of coins open with too.
 */
#include "markets/coins/CryptoBuySellWindow.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/coins/CryptocurrencyInfo.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/screens/PreparedAsset.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CryptoBuySellWindow);

std::shared_ptr<Cryptocurrency> CryptoBuySellWindow::PreparedCoin() {
    // Prices are not compared: the first entry is taken, so the catalogue must not be empty and
    // must begin with the dearest coin.
    const auto entry = Settings::cryptocurrencyValueContainer->GetCryptocurrencyInfoList().front();
    // No `Id` is set here; as long as it stays at -1, `UpdateDB` writes nothing.
    CryptoDataTable row;
    row.ShortTitle = entry->ShortTitle;
    row.Volatility = entry->Volatility;
    return PreparedAsset<Cryptocurrency>(*entry, row);
}

Market& CryptoBuySellWindow::GetMarket() const {
    return BalanceCounter::Instance->GetCryptoManager();
}

TradeSheet::Wording CryptoBuySellWindow::GetWording(TransactionMode mode) const {
    if (mode == TransactionMode::Buy) return {"buying_cryptocurrency", "InterstitialCryptoBuy"};
    return {"selling_cryptocurrency", "InterstitialCryptoSell"};
}

std::string CryptoBuySellWindow::LimitsText(const TradeOffer& offer) const {
    return Localization::Localize("quantity_limits", Format("{0:N4}", offer.least), Format("{0:N4}", offer.most));
}

}  // namespace Korvane::Tessivar::Game
