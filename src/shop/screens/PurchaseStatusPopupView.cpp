/*
 * Turns the outcome of a purchase into a popup with a picture, a title, a message and a button
 * text. OpenSuccess and OpenError choose the content, and both end in Open, which sets the shared
 * parts and activates the screen. The same view serves both outcomes, so Open sets each part anew.
 */
#include "shop/screens/PurchaseStatusPopupView.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(PurchaseStatusPopupView);

void PurchaseStatusPopupView::Bind(Binder& find) {
    find("logo", _logo);
    find("icon", _icon);
    find("title", _title);
    find("message", _message);
    find("close/buttonText", _buttonText);
}

void PurchaseStatusPopupView::OpenSuccess(const ShopProduct& product) {
    // The picture goes in before Open makes the logo visible.
    _logo->SetPicture(product.Logo());
    Open(true, "iap_purchase_success", "iap_purchase_success_message");
}

void PurchaseStatusPopupView::OpenError(Platform::PurchaseFailureReason reason) {
    using enum Platform::PurchaseFailureReason;
    switch (reason) {
        case UserCancelled:
            // Returns before anything is touched, so a popup that is already open keeps its
            // content.
            return;
        case ExistingPurchasePending:
            return OpenNotice("icon_hourglass", "iap_purchase_pending", "iap_purchase_pending_message");
        case DuplicateTransaction:
            return OpenNotice("icon_rotate_ccw", "iap_purchase_owned", "iap_purchase_owned_message");
        // Catches reasons without a case of their own, so a new one still gets a general message.
        default:
            return OpenNotice("icon_circle_alert", "iap_purchase_error", "iap_purchase_error_message");
    }
}

bool PurchaseStatusPopupView::IsOpen() {
    // The manager is tested first, so the question can be asked before the screens exist; the
    // answer is then false.
    return ScreenManager::Instance && ScreenOpener::Of(ScreenOf<PurchaseStatusPopupView>()).IsOpen();
}

void PurchaseStatusPopupView::OpenNotice(const char* icon, const char* title, const char* message) {
    _icon->SetPicture(icon);
    Open(false, title, message);
}

void PurchaseStatusPopupView::Open(bool isSuccess, const char* title, const char* message) {
    // Exactly one of the two pictures is on, which also hides what the previous outcome left
    // behind.
    _logo->Object().SetActive(isSuccess);
    _icon->Object().SetActive(!isSuccess);
    _title->SetKey(title);
    _message->SetKey(message);
    _buttonText->SetKey(isSuccess ? "iap_complete" : "iap_okay_got_it");
    ScreenOpener::Of(*this).Activate(true);
}

}  // namespace Korvane::Tessivar::Game
