/*
 * Keeps a button in step with its `BuyOffer`: `SetOffer`, a changed balance and a ready shop each
 * lead to `Redraw`, which asks the offer anew.
 */
#include "shell/payment/TopUpView.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layouts.h"
#include "shop/IAPManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(TopUpView);

TopUpView& TopUpView::AddTo(SceneObject& button) {
    SceneObject& topUp = Layouts::GetTemplate("top_up")->Copy(button);
    topUp.SetActive(true);
    return *topUp.Get<TopUpView>();
}

void TopUpView::Bind(Binder& find) {
    find("plus", _plus);
    _plus->Clicked().Subscribe(this, &TopUpView::TopUp);
}

void TopUpView::SetOffer(BuyOffer offer) {
    _offer = std::move(offer);
    Redraw();
}

void TopUpView::Follow() {
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged);
    if (IAPManager::Instance) RedrawOn(IAPManager::Instance->OnIAPManagerInitialized);
}

void TopUpView::Redraw() {
    // Needs a parent with a `Button`; `AddTo` provides it by copying the template into one.
    Object().Parent()->Get<Button>()->SetInteractable(_offer.CanBeBought());
    _plus->Object().SetActive(_offer.CanBeToppedUp());
}

void TopUpView::TopUp() {
    // Asked again at the tap, as the offer's answer may have changed since the last `Redraw`.
    if (_offer.CanBeToppedUp()) _offer.Take();
}

}  // namespace Korvane::Tessivar::Game
