#include "daily/screens/DailyPopup.h"

#include "daily/DailyChallengeController.h"
#include "daily/screens/DailyChallengeWindow.h"
#include "engine/scene/ComponentTypes.h"
#include "save/GameData.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/Popup.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(DailyPopup);

void DailyPopup::OnCreated() {
    DailyChallengeController::DailyCompleted.Subscribe(this, &DailyPopup::StartOutput);
    Popup::Instance->PopupDisappeared.Subscribe(this, &DailyPopup::OutputNext);
    Popup::Instance->button->Clicked().Subscribe(this, &DailyPopup::OpenTasks);
}

void DailyPopup::StartOutput(const DailyChallenge& task) {
    if (GameData::TaxesTutorialInProgress) return;
    _queue.push_back(task.GetDescription());
    if (!_busy) OutputNext();
}

void DailyPopup::OutputNext() {
    _busy = !_queue.empty();
    if (!_busy) return;
    Popup& popup = *Popup::Instance;
    popup.SetTexts(Localization::Localize("dc_task_completed"), _queue.front());
    _queue.pop_front();
    popup.SetIcon("icon_check");
    popup.Appear();
}

void DailyPopup::OpenTasks() {
    if (GameData::TaxesTutorialInProgress) return;
    // The screen tells all that the toasts still had to say.
    _queue.clear();
    Popup::Instance->Dismiss();
    DailyChallengeWindow::OpenDailyScreen();
}

}  // namespace Korvane::Tessivar::Game
