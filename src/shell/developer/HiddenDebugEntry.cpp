/*
 * Leads from a hidden button to the developers' menu, by way of the password popup while the
 * device is locked. `HiddenDebugAccess` holds the lasting state; the tap count lives only in the
 * entry and starts again at each showing.
 */
#include "shell/developer/HiddenDebugEntry.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "shell/developer/DevMenuWindow.h"
#include "shell/developer/HiddenDebugAccess.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(HiddenDebugEntry);
REGISTER_COMPONENT(DebugPasswordPopup);

void HiddenDebugEntry::Bind(Binder&) {
    Get<Button>()->Clicked().Subscribe(this, &HiddenDebugEntry::OnDebugUnlockTap);
}

void HiddenDebugEntry::OnDebugUnlockTap() {
    if (HiddenDebugAccess::IsUnlocked()) {
        ScreenManager::Instance->Show<DevMenuWindow>();
    } else if (++_tapCount >= HiddenDebugAccess::RequiredTaps) {
        // Once the popup has been asked for, the next one takes the full 30 taps again.
        _tapCount = 0;
        ScreenManager::Instance->Show<DebugPasswordPopup>();
    }
}

void DebugPasswordPopup::Bind(Binder& find) {
    find("password", _password);
    find.OnClick("ok", this, &DebugPasswordPopup::SubmitDebugPassword);
}

// Clears what an earlier attempt left behind, both the text and the refused mark.
void DebugPasswordPopup::OnShown() {
    _password->SetTextSilently("");
    _password->SetRefused(false);
}

void DebugPasswordPopup::SubmitDebugPassword() {
    const bool isRight = HiddenDebugAccess::VerifyPassword(_password->Text());
    _password->SetRefused(!isRight);
    if (!isRight) return;
    HiddenDebugAccess::Unlock();
    // The popup is closed before the menu is shown, so that going back from the menu does not lead
    // to the password again.
    ScreenOpener::Of(*this).GetBack();
    ScreenManager::Instance->Show<DevMenuWindow>();
}

}  // namespace Korvane::Tessivar::Game
