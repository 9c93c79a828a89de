/*
 * Fills the shared popup with a localized notice and an icon, then makes it appear; without a
 * popup, nothing happens.
 */
#include "shell/OpensLater.h"

#include "shell/LocalizationManager.h"
#include "shell/Popup.h"

namespace Korvane::Tessivar::Game {

void TellThatItOpensLater() {
    if (!Popup::Instance) return;
    Popup::Instance->SetTexts("", Localization::Localize("opens_later"));
    Popup::Instance->SetIcon("icon_hourglass");
    Popup::Instance->Appear();
}

}  // namespace Korvane::Tessivar::Game
