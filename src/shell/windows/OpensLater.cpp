/*
 * Fills the shared popup with an hourglass and a text without a title, then slides it in; without
 * a popup nothing happens.
 */
#include "shell/windows/OpensLater.h"

#include "shell/texts/LocalizationManager.h"
#include "shell/windows/Popup.h"

namespace Korvane::Tessivar::Game {

void TellThatItOpensLater() {
    if (!Popup::Instance) return;
    Popup::Instance->SetTexts("", Localization::Localize("opens_later"));
    Popup::Instance->SetIcon("icon_hourglass");
    Popup::Instance->Appear();
}

}  // namespace Korvane::Tessivar::Game
