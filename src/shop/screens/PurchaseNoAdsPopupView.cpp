/*
 * Sells the two removals of adverts and closes itself once they are no longer on offer. IsOnOffer
 * holds the condition, and Follow has it checked again when the store becomes ready or the
 * purchased adverts change. Show does not check it, so whoever opens the popup has to ask first.
 */
#include "shop/screens/PurchaseNoAdsPopupView.h"

#include "engine/scene/ComponentTypes.h"
#include "online/adverts/AdsService.h"
#include "shop/PurchaseEvents.h"
#include "shop/screens/ProductOptionItemView.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(PurchaseNoAdsPopupView);

bool PurchaseNoAdsPopupView::IsOnOffer() {
    // The adverts service is dereferenced at once and must exist by now, while the store manager
    // may still be null.
    const auto& ads = *Services::GameServices::Get<Services::AdsService>();
    return IAPManager::Instance && IAPManager::Instance->IsInitialized() && !ads.PurchasedNoAds() && !ads.AdsDisabled();
}

void PurchaseNoAdsPopupView::Bind(Binder& find) {
    find("sevenDays", _sevenDays);
    find("lifetime", _lifetime);
    find("close", _closeButton);
    for (ProductOptionItemView* option : {_sevenDays, _lifetime})
        option->onButtonClicked.Subscribe(this, &PurchaseNoAdsPopupView::BuyNoAds);
}

void PurchaseNoAdsPopupView::Show(bool forcedOpening) {
    // An offer that is already open stays as it is: a forced call neither hides its cross nor
    // sends a second report.
    if (ScreenOpener::Of(*this).IsOpen()) return;
    Open();
    SetForced(forcedOpening, *_closeButton);
    FirebaseService::SendSimpleMessageToAll(forcedOpening ? "noads_forced_offer_shown" : "noads_offer_open");
}

void PurchaseNoAdsPopupView::Follow() {
    PurchaseScreen::Follow();
    WhileShown(IAPManager::Instance->OnIAPManagerInitialized, &PurchaseNoAdsPopupView::CloseUnlessOnOffer);
    // That is before the store has confirmed the order: a second purchase would be for the same days.
    WhileShown(Services::GameServices::Get<Services::AdsService>()->OnPurchasedAdsChanged,
               &PurchaseNoAdsPopupView::CloseUnlessOnOffer);
}

void PurchaseNoAdsPopupView::Redraw() {
    // Find gives null for an unknown key and the result is dereferenced, so both products have to
    // stay in the catalogue.
    _sevenDays->Setup(*ShopProduct::Find(ShopProduct::NoAdsSevenDaysId));
    _lifetime->Setup(*ShopProduct::Find(ShopProduct::NoAdsLifetimeId));
}

void PurchaseNoAdsPopupView::CloseUnlessOnOffer() {
    if (!IsOnOffer()) Close();
}

void PurchaseNoAdsPopupView::BuyNoAds(const ShopProduct& product, const Goods& shown) {
    // `wasForced` is copied at the tap, because the popup may have been opened in another way by
    // the time the purchase succeeds.
    Buy(product, shown,
        [&product, wasForced = IsForced()] { PurchaseEvents::SendNoAdsPurchaseEvents(product, wasForced); });
    const char* option = product.key == ShopProduct::NoAdsLifetimeId ? "lifetime" : "7days";
    FirebaseService::SendSimpleMessageToAll("noads_offer_buy_button_click", {{"selectedOption", option}});
}

}  // namespace Korvane::Tessivar::Game
