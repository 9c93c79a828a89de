/*
 * Runs the two windows that show one bank card and let the player put it on. Open stores the card
 * and starts following its changes, Redraw draws it, and Select hands it to BankCardHandler. What
 * comes after a successful choice is left to OnSelected of each window.
 */
#include "possessions/bank_cards/BankCardChoice.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "possessions/bank_cards/BankCardHandler.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/windows/BackButtonHandler.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BankCardPopupView);
REGISTER_COMPONENT(BankCardInfoWindow);

void BankCardChoice::Bind(Binder& find) {
    find("face", _face);
    find("description", _description);
    find("select", _selectButton);
    _selectButton->Clicked().Subscribe(this, &BankCardChoice::Select);
}

void BankCardChoice::Open(const BankCardInfo& card) {
    // Set before following, as Redraw dereferences it. Only the address is kept, so the card must
    // outlive the window's use of it.
    _cardInfo = &card;
    FollowAnew();
    ScreenOpener::Of(*this).Activate(true);
}

void BankCardChoice::OpenPrepared() {
    Open(BankCardHandler::CardOf(CardType::gold));
}

void BankCardChoice::Follow() {
    RedrawOn(BalanceCounter::Instance->BankCardHandler().OnBankCardInfoChanged);
}

void BankCardChoice::Redraw() {
    _face->SetCard(*_cardInfo);
    _description->SetKey(_cardInfo->DescriptionId);
    // Compares addresses, so a copy of the carried card would not be recognised; Open needs the
    // catalogue's own entry.
    const bool isCarried = _cardInfo == &BalanceCounter::Instance->BankCardHandler().CurrentCard();
    _selectButton->SetInteractable(!isCarried);
    _selectButton->GetLabel()->SetKey(isCarried ? "card_carried" : "card_select");
}

void BankCardChoice::Select() {
    ScreenOpener& window = ScreenOpener::Of(*this);
    // A window already closing ignores further taps, and a refused card leaves the window open.
    if (!window.IsOpen() || !BalanceCounter::Instance->BankCardHandler().SetNewCardInfo(*_cardInfo)) return;
    window.GetBack();
    OnSelected(*_cardInfo);
}

void BankCardPopupView::OnSelected(const BankCardInfo& card) {
    BalanceCounter::Instance->NotifyContainer->SetSeenCardStatus(card.type);
    BalanceCounter::Instance->OnEarningsUpdated.Raise();
}

void BankCardInfoWindow::OnSelected(const BankCardInfo&) {
    BackButtonHandler::Instance->BackAll();
}

}  // namespace Korvane::Tessivar::Game
