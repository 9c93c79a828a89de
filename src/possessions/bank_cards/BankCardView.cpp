#include "possessions/bank_cards/BankCardView.h"

#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "online/adverts/AdsService.h"
#include "possessions/bank_cards/BankCardChoice.h"
#include "possessions/bank_cards/BankCardHandler.h"
#include "possessions/bank_cards/BankCardsWindow.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/windows/GameScene.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BankCardView);

void BankCardView::Bind(Binder& find) {
    find("face", _face);
    find("badge", _cardNotify);
    Get<Button>()->Clicked().Subscribe([] { ScreenManager::Instance->Show<BankCardsWindow>(); });
}

void BankCardView::OnCreated() {
    BankCardHandler& cards = BalanceCounter::Instance->BankCardHandler();
    cards.OnBankCardOpened.Subscribe(this, [this](const BankCardInfo&) { PresentSoon(); });
    // What was earned while the game was closed may have opened one.
    PresentSoon();
}

void BankCardView::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    BankCardHandler& cards = economy.BankCardHandler();
    RedrawOn(cards.OnBankCardInfoChanged, cards.OnBankCardOpened, economy.OnEarningsUpdated);
}

void BankCardView::Redraw() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    _face->SetCard(economy.BankCardHandler().CurrentCard());
    if (economy.NotifyContainer) _cardNotify->ShowNotifyStatus(economy.NotifyContainer->GetTotalCardsNotifyStatus());
}

void BankCardView::PresentSoon() {
    constexpr double Seconds = 0.25;
    if (!IsInvoking("Present")) InvokeRepeating("Present", Seconds, Seconds, [this] { Present(); });
}

void BankCardView::Present() {
    if (!GameScene::Instance || !GameScene::Instance->IsTabInFront()) return;
    // Nor while each tap counts, or is about to: an advert's reward comes a moment after it.
    constexpr double LatestReward = 2;
    const auto* ads = Services::GameServices::Get<Services::AdsService>();
    if (ads && ads->SecondsSinceAdvert() < LatestReward) return;
    if (BalanceCounter::Instance->ClickerHandler && BalanceCounter::Instance->ClickerHandler->BoosterActive()) return;
    BankCardHandler& cards = BalanceCounter::Instance->BankCardHandler();
    const BankCardInfo* card = cards.TakeCardToPresent();
    if (card && card != &cards.CurrentCard()) ScreenOf<BankCardPopupView>().Open(*card);
    CancelInvoke("Present");
}

}  // namespace Korvane::Tessivar::Game
