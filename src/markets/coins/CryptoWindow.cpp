/*
 * Shows the player's coins with their total worth, their gain and a badge for market news. Bind
 * connects the layout, Follow names the events that call for a redraw, and Redraw reads every
 * figure again from the manager, so it needs no data from the event that caused it. A tapped row
 * opens the window of the owned coin.
 */
#include "markets/coins/CryptoWindow.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/coins/CryptoInfoWindow.h"
#include "markets/coins/CryptoMarketWindow.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CryptoWindow);

void CryptoWindow::Bind(Binder& find) {
    MarketList::Bind(find);
    find("worth", _cardTotalCost);
    find("difference", _cardTotalDifference);
    find("newMarket", _notifyObject);
    find.OnClick("openCryptoMarket", [] { ScreenManager::Instance->Show<CryptoMarketWindow>(); });
}

void CryptoWindow::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    CryptocurrencyManager& market = economy.GetCryptoManager();
    // OnInvestmentUpdated is needed for the badge: the market window raises it after marking the
    // coins as seen, and without it the old badge would stay until another event.
    RedrawOn(market.OnMarketTick, market.OnCryptoMarketChanged, market.OnOwnedCryptoChanged, economy.OnBalanceChanged,
             economy.OnInvestmentUpdated);
}

void CryptoWindow::Redraw() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    const CryptocurrencyManager& market = economy.GetCryptoManager();
    const double value = market.GetOwnedCryptoTotalPrice();
    const double gain = market.OwnedGain();
    _cardTotalCost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(value)));
    _cardTotalDifference->Show(gain, TradedAsset::PercentOf(gain, value));
    _notifyObject->ShowNotifyStatus(economy.NotifyContainer->GetCryptoNotifyInfo());
    ShowItems(market.Owned(), ShowMarketMode::Owned);
}

void CryptoWindow::OpenInfo(const Market::Asset& asset) {
    ScreenOf<OwnedCryptoInfoWindow>().Open(asset);
}

}  // namespace Korvane::Tessivar::Game
