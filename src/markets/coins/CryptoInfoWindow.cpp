/*
 * Fills two info windows for coins: one shows the last price change, the capitalization and the
 * lots still available, the other the player's holding with its worth and gain. `CryptoWindowBase`
 * supplies the trading sheet, the coin market and the prepared coin. `Bind` has to find the fields
 * before `UpdateFields` runs, which writes to them without a check.
 */
#include "markets/coins/CryptoInfoWindow.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "markets/coins/CryptoBuySellWindow.h"
#include "markets/coins/CryptocurrencyManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CryptoInfoWindow);
REGISTER_COMPONENT(OwnedCryptoInfoWindow);

void CryptoWindowBase::OpenPrepared() {
    Open(CryptoBuySellWindow::PreparedCoin());
}

TradeSheet& CryptoWindowBase::GetSheet() const {
    return ScreenOf<CryptoBuySellWindow>();
}

const Market& CryptoWindowBase::GetMarket() const {
    return BalanceCounter::Instance->GetCryptoManager();
}

void CryptoInfoWindow::Bind(Binder& find) {
    AssetInfoWindow::Bind(find);
    find("difference", _cryptoPriceDifference);
    find("capitalization/value", _cryptoCapitalization);
    find("available/value", _availableCrypto);
}

void CryptoInfoWindow::UpdateFields(const TradedAsset& asset) {
    // The cast is not checked at run time, so no asset other than a coin may be opened in this
    // window.
    const auto& coin = static_cast<const Cryptocurrency&>(asset);
    _cryptoPriceDifference->Show(coin.LastDiff, coin.LastDiffPercent);
    ShowMoney(*_cryptoCapitalization, coin.Capitalization());
    const double available = BalanceCounter::Instance->GetCryptoManager().GetAvailableCryptocurrencyLotsCount(coin);
    _availableCrypto->SetText(Format("{0:N4} {1}", available, coin.ShortTitle));
}

void OwnedCryptoInfoWindow::Bind(Binder& find) {
    AssetInfoWindow::Bind(find);
    find("lots/value", _cryptoCount);
    find("worth/value", _cryptoValue);
    find("difference", _cryptoPriceDifference);
}

void OwnedCryptoInfoWindow::UpdateFields(const TradedAsset& asset) {
    const auto& coin = static_cast<const Cryptocurrency&>(asset);
    _cryptoCount->SetText(coin.HoldingText());
    ShowMoney(*_cryptoValue, coin.OwnedValue());
    // This is the gain on the whole holding, whereas `CryptoInfoWindow` shows the change of the
    // last step in its field of the same name.
    _cryptoPriceDifference->Show(coin.Gain(), coin.GainPercent());
}

}  // namespace Korvane::Tessivar::Game
