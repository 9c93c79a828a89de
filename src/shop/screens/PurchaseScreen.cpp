/*
 * Gives the selling screens their common behaviour: price display, the start of a purchase, and a
 * lock on closing. Buy remembers the wanted product, and a success for that same product ends the
 * transaction. UpdateClosing derives the lock from two conditions, a running purchase and a forced
 * offer's delay, so it has to be called whenever either changes.
 */
#include "shop/screens/PurchaseScreen.h"

#include "engine/ui/Button.h"
#include "engine/ui/Theme.h"
#include "shell/texts/LocalizationManager.h"
#include "shop/PurchaseConsumablesController.h"

namespace Korvane::Tessivar::Game {

void PurchaseScreen::ShowPrice(const ShopProduct& product, Button& button, Label& price) {
    const Platform::Product* sold = IAPManager::Instance->FindProduct(product.key);
    button.SetInteractable(sold != nullptr);
    price.SetText(sold ? sold->priceText : Localization::Localize("iap_unavailable"));
}

void PurchaseScreen::Follow() {
    IAPManager& store = *IAPManager::Instance;
    WhileShown(store.OnTransactionStart, &PurchaseScreen::UpdateClosing);
    WhileShown(store.OnTransactionSuccess, &PurchaseScreen::OnSuccess);
    WhileShown(store.OnTransactionFailed, &PurchaseScreen::UpdateClosing);
    RedrawOn(store.OnIAPManagerInitialized, PurchaseConsumablesController::Instance->OnBundlesUpdated);
    // A purchase may already be running when the screen appears, and its start event would then
    // have been missed.
    UpdateClosing();
}

void PurchaseScreen::OnHidden() {
    // Forgotten on hiding, so that a late success does not close the screen after it has been
    // opened again.
    _wanted = nullptr;
    _isHeldOpen = false;
}

void PurchaseScreen::Open() {
    ScreenOpener::Of(*this).Activate(true);
    MarkChanged();
}

void PurchaseScreen::Buy(const ShopProduct& product, const Goods& shown, std::function<void()> reportSuccess) {
    // The running purchase is tested first, so a second tap is dropped without a message about the
    // store.
    if (IAPManager::Instance->IsPurchaseRunning() || !PurchaseConsumablesController::RequireStore()) return;
    // Set before the call, so that even an outcome raised within BuyProduct finds it.
    _wanted = &product;
    IAPManager::Instance->BuyProduct(product, shown, std::move(reportSuccess));
}

void PurchaseScreen::OnSuccess(const ShopProduct& product) {
    UpdateClosing();
    // Compares addresses, not keys, so products have to be passed on by reference and never as
    // copies.
    if (&product == _wanted) EndTransaction();
}

void PurchaseScreen::UpdateClosing() {
    ScreenOpener::Of(*this).canBeClosed = !_isHeldOpen && !IAPManager::Instance->IsPurchaseRunning();
}

void PurchaseScreen::SetForced(bool isForced, SceneObject& closeButton) {
    // Two flags, because they end at different times: the first still tells reports how the screen
    // was opened after the delay has released the second.
    _forcedOpened = isForced;
    _isHeldOpen = isForced;
    closeButton.SetActive(!isForced);
    UpdateClosing();
    if (isForced) StartRoutine(ShowCloseButtonWithDelay(&closeButton));
}

Routine PurchaseScreen::ShowCloseButtonWithDelay(SceneObject* closeButton) {
    co_await Seconds(Theme::GetMotion("forcedOfferClose").seconds);
    closeButton->SetActive(true);
    _isHeldOpen = false;
    // Ends only the delay's part of the lock: if a purchase is running by now, the cross shows but
    // the screen stays locked until that is over.
    UpdateClosing();
}

}  // namespace Korvane::Tessivar::Game
