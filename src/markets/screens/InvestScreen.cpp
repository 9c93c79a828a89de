#include "markets/screens/InvestScreen.h"

#include "core/BalanceCounter.h"
#include "core/SharedRemoteValues.h"
#include "engine/scene/ComponentTypes.h"
#include "online/FirebaseService.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(InvestScreen);

void InvestScreen::Bind(Binder& find) {
    find("cryptoTab", _cryptoHeader);
    find("stocksTab/notify", _investNotify);
    find("realEstateTab/notify", _realestateNotify);
    find("cryptoTab/notify", _cryptoNotify);
}

void InvestScreen::OnCreated() {
    // Without its tab the page is out of reach.
    _cryptoHeader->SetActive(Services::Remote::AppStore.Get() == 1);
}

void InvestScreen::OnShown() {
    Services::FirebaseService::SendSimpleMessageToAllOnce("first_invest_tab_open");
}

void InvestScreen::Follow() {
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged, BalanceCounter::Instance->OnInvestmentUpdated);
}

void InvestScreen::Redraw() {
    const NotifierContainer& notifier = *BalanceCounter::Instance->NotifyContainer;
    _investNotify->ShowNotifyStatus(notifier.GetStockNotifyInfo());
    _realestateNotify->ShowNotifyStatus(notifier.GetSummaryRealEstateInfo());
    _cryptoNotify->ShowNotifyStatus(notifier.GetCryptoNotifyInfo());
}

}  // namespace Korvane::Tessivar::Game
