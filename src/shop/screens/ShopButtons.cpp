/*
 * Opens two shop popups, one with tickets to buy and one that offers to remove adverts, and shows
 * the second button just while PurchaseNoAdsPopupView says that its offer stands.
 */
#include "shop/screens/ShopButtons.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "online/adverts/AdsService.h"
#include "shop/PurchaseConsumablesController.h"
#include "shop/screens/PurchaseNoAdsPopupView.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BuyTicketsButton);
REGISTER_COMPONENT(NoAdsButton);

void BuyTicketsButton::OnCreated() {
    Get<Button>()->Clicked().Subscribe(&PurchaseConsumablesController::ShowFastBuyTicketPopup);
}

void NoAdsButton::Bind(Binder& find) {
    find("noAds", _button);
    find.OnClick("noAds", [] { ScreenOf<PurchaseNoAdsPopupView>().Show(false); });
}

void NoAdsButton::Follow() {
    // Without a store manager nothing is subscribed here, so neither event redraws the button.
    if (!IAPManager::Instance) return;
    RedrawOn(IAPManager::Instance->OnIAPManagerInitialized,
             Services::GameServices::Get<Services::AdsService>()->OnPurchasedAdsChanged);
}

void NoAdsButton::Redraw() {
    _button->SetActive(PurchaseNoAdsPopupView::IsOnOffer());
}

}  // namespace Korvane::Tessivar::Game
