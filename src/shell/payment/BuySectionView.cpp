/*
 * Joins a `BuyOffer` to a button. The button keeps the offer and, with each change of the balance,
 * passes it to the `TopUpView` on the same element and sets the badge. A tap goes to the kept
 * offer, which checks the balance once more. The section only passes offer and colour on.
 */
#include "shell/payment/BuySectionView.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BuyButtonView);
REGISTER_COMPONENT(BuySectionView);

void BuyButtonView::Bind(Binder& find) {
    find("description", _description);
    find("notify", _badge);
    _topUpBalance = &TopUpView::AddTo(Object());
    Get<Button>()->Clicked().Subscribe(this, &BuyButtonView::Take);
}

void BuyButtonView::SetOffer(BuyOffer offer) {
    _offer = std::move(offer);
    // Drawn at once, since the balance may not change for a long time.
    Redraw();
}

void BuyButtonView::Follow() {
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged);
}

void BuyButtonView::Redraw() {
    _topUpBalance->SetOffer(_offer);
    _badge->ShowNotifyStatus({_offer.CanBeBought() && _offer.hasBadge, 0, false});
}

void BuySectionView::Bind(Binder& find) {
    find("balanceText", _balanceText);
    find("buyButton", _buttonView);
}

void BuySectionView::SetColor(const ThemeColour& color) {
    _balanceText->SetColor(color);
    _buttonView->Get<Button>()->SetFill({color, {}, {}});
}

}  // namespace Korvane::Tessivar::Game
