/*
 * Fills a coin row's second line and change figure: from the holding and its gain in Owned mode,
 * otherwise from the lots left to buy and the last price change.
 */
#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/screens/MarketItem.h"

namespace Korvane::Tessivar::Game {

/// A coin in a list or on the trading sheet.
class CryptoMarketItem : public MarketItem {
    void UpdateFields(const TradedAsset& data, ShowMarketMode mode) override;
};

REGISTER_COMPONENT(CryptoMarketItem);

void CryptoMarketItem::UpdateFields(const TradedAsset& data, ShowMarketMode mode) {
    // The cast is unchecked, so this row may be given nothing but Cryptocurrency assets.
    const auto& coin = static_cast<const Cryptocurrency&>(data);
    if (mode == ShowMarketMode::Owned) {
        _subText->SetText(coin.HoldingText());
        _difference->ShowPercent(coin.Gain(), coin.GainPercent());
    } else {
        const bool isAvailable = BalanceCounter::Instance->GetCryptoManager().AvailableLots(coin) > 0;
        _subText->SetKey(isAvailable ? "available" : "not_available");
        _difference->ShowPercent(coin.LastDiff, coin.LastDiffPercent);
    }
}

}  // namespace Korvane::Tessivar::Game
