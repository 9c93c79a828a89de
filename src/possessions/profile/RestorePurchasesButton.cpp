/*
 * Runs one purchase restore at a time and reports how it ended. A click raises the progress flag,
 * the store's answer or a refused start lowers it, and redraws derive the button and its two parts
 * from that flag alone. Code that changes the flag must therefore also mark the view as changed.
 */
#include "possessions/profile/RestorePurchasesButton.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "shell/windows/ErrorWindowHandler.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(RestorePurchasesButton);

namespace {

const char* TextKeyOf(RestorePurchasesResult result) {
    switch (result) {
        case RestorePurchasesResult::Restored:
            return "restore_purchase_success";
        case RestorePurchasesResult::NothingToRestore:
            return "restore_purchase_empty";
        case RestorePurchasesResult::Offline:
            return "no_internet_desc";
        case RestorePurchasesResult::NotReady:
            return "restore_purchase_not_ready";
        // Leaves the switch for the shared failure text below, which also covers a value outside
        // the enum.
        case RestorePurchasesResult::Failed:
            break;
    }
    return "restore_purchase_failed";
}

}  // namespace

void RestorePurchasesButton::Bind(Binder& find) {
    find("idle", _idle);
    find("loading", _loading);
    Get<Button>()->Clicked().Subscribe(this, &RestorePurchasesButton::RestorePurchasesClicked);
}

void RestorePurchasesButton::Redraw() {
    Get<Button>()->SetInteractable(!_restoreInProgress);
    _idle->SetActive(!_restoreInProgress);
    _loading->SetActive(_restoreInProgress);
}

void RestorePurchasesButton::RestorePurchasesClicked() {
    if (_restoreInProgress) return;
    // Goes through the normal ending, so the player gets a message even without a store.
    if (!IAPManager::Instance) return OnRestorePurchasesFinished(RestorePurchasesResult::NotReady);
    // The answer may come before the call returns.
    _restoreInProgress = true;
    // The answer may arrive after this view is gone; the Ref is tested before use for that reason.
    const bool hasStarted = IAPManager::Instance->Restore([self = Ref<RestorePurchasesButton>(this)](auto result) {
        if (self) self->OnRestorePurchasesFinished(result);
    });
    // Without this a refused start would leave the button locked.
    if (!hasStarted) _restoreInProgress = false;
    MarkChanged();
}

void RestorePurchasesButton::OnRestorePurchasesFinished(RestorePurchasesResult result) {
    _restoreInProgress = false;
    MarkChanged();
    // The flag is already down by now, so a player who left finds the button usable on return.
    if (!IsShown()) return;
    const char* header = result == RestorePurchasesResult::Offline ? "no_internet" : "restore_purchase";
    auto& popup = ScreenOf<ErrorWindowHandler>();
    if (result == RestorePurchasesResult::Restored)
        popup.ShowSuccess(header, TextKeyOf(result));
    else
        popup.ShowError(header, TextKeyOf(result));
}

}  // namespace Korvane::Tessivar::Game
