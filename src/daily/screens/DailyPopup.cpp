#include "daily/screens/DailyPopup.h"

#include <algorithm>

#include "daily/DailyChallengeController.h"
#include "daily/screens/DailyChallengeWindow.h"
#include "engine/scene/ComponentTypes.h"
#include "online/adverts/AdsService.h"
#include "platform/adverts/MediationClient.h"
#include "save/GameData.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/Popup.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;
using Platform::MediationClient;

REGISTER_COMPONENT(DailyPopup);

void DailyPopup::OnCreated() {
    DailyChallengeController::DailyCompleted.Subscribe(this, &DailyPopup::AnnounceTask);
    Services::GameServices::Get<Services::AdsService>()->OnRewardedMissing.Subscribe(
        this, &DailyPopup::AnnounceMissingAdvert);
    Popup::Instance->PopupDisappeared.Subscribe(this, &DailyPopup::OnDisappeared);
    Popup::Instance->button->Clicked().Subscribe(this, &DailyPopup::OpenTasks);
}

void DailyPopup::AnnounceTask(const DailyChallenge& task) {
    Announce({Localize("dc_task_completed"), task.GetDescription(), "icon_check", true});
}

void DailyPopup::AnnounceMissingAdvert() {
    Announce({"", Localize("advert_missing"), "icon_circle_play", false});
}

void DailyPopup::Announce(Toast toast) {
    // Whoever taps again and again hears it once.
    if (GameData::TaxesTutorialInProgress || std::ranges::count(_queue, toast) > 0) return;
    _queue.push_back(std::move(toast));
    if (_queue.size() == 1) OutputNext();
}

void DailyPopup::OutputNext() {
    constexpr double Seconds = 0.25;
    const bool isCovered = MediationClient::IsCoveringGame();
    // Whoever tried again and got his advert isn't told after it that there was none.
    if (isCovered) std::erase_if(_queue, [](const Toast& toast) { return !toast.isOfTask; });
    if (_queue.empty()) return;
    if (isCovered) return Invoke("OutputNext", Seconds, [this] { OutputNext(); });
    Popup& popup = *Popup::Instance;
    popup.SetTexts(_queue.front().title, _queue.front().text);
    popup.SetIcon(_queue.front().icon);
    popup.Appear();
}

void DailyPopup::OnDisappeared() {
    // An advert often follows at once upon the purchase that completed a task, and nobody sees what lies below it.
    if (!_queue.empty() && !MediationClient::IsCoveringGame()) _queue.pop_front();
    OutputNext();
}

void DailyPopup::OpenTasks() {
    if (GameData::TaxesTutorialInProgress || _queue.empty() || !_queue.front().isOfTask) return;
    // The screen tells all that the toasts still had to say.
    _queue.clear();
    Popup::Instance->Dismiss();
    DailyChallengeWindow::OpenDailyScreen();
}

}  // namespace Korvane::Tessivar::Game
