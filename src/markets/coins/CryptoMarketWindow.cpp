/*
 * Lists the coin market in the order that its toggles choose. A market change or a new toggle
 * leads to Listed, which sorts the manager's coins afresh, and a tapped row opens the coin's info
 * window.
 */
#include "markets/coins/CryptoMarketWindow.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/coins/CryptoInfoWindow.h"
#include "markets/coins/CryptoMarketSorter.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CryptoMarketWindow);

void CryptoMarketWindow::Bind(Binder& find) {
    MarketList::Bind(find);
    find("filters", _filters);
    find("orders", _orders);
    _orders->Changed().Subscribe(this, &CryptoMarketWindow::Sort);
}

void CryptoMarketWindow::OnShown() {
    _filters->SetHorizontalPosition(0);
    _orders->Select(static_cast<int>(CoinOrder::None));
    BalanceCounter& economy = *BalanceCounter::Instance;
    // Leaving here spares the listeners of OnInvestmentUpdated a redraw when nothing is new.
    if (!economy.NotifyContainer->GetCryptoNotifyInfo().ShouldNotify) return;
    // The status must be set before the event, because CryptoWindow answers it by reading the
    // badge state again.
    economy.NotifyContainer->SetCryptoSeenStatus();
    economy.OnInvestmentUpdated.Raise();
}

void CryptoMarketWindow::Follow() {
    RedrawOn(BalanceCounter::Instance->GetCryptoManager().OnCryptoMarketChanged);
}

Records<TradedAsset> CryptoMarketWindow::Listed() const {
    // With no toggle on, the selection is -1, which is CoinOrder::None.
    return SortCoins(BalanceCounter::Instance->GetCryptoManager().Assets(), CoinOrder{_orders->Selected()});
}

void CryptoMarketWindow::OpenInfo(const Market::Asset& asset) {
    ScreenOf<CryptoInfoWindow>().Open(asset, ScreenOpener::Of(*this));
}

}  // namespace Korvane::Tessivar::Game
