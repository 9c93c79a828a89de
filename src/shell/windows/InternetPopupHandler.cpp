/*
 * Follows the download of the pictures in a routine and draws it as a bar. Opening the popup while
 * online and tapping retry both lead to `LoadContent`, which stops the old routine before it
 * starts the next, so that two never move the bar at once. The routine polls the service frame by
 * frame, fills the rest of the bar and goes back; without a service or after a failure it shows
 * the offline state with the retry button.
 */
#include "shell/windows/InternetPopupHandler.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/device/Device.h"
#include "engine/motion/Ease.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {
namespace {

/// In which the bar fills up when the download has taken its time.
constexpr double LeastFillSeconds = 0.35;

}  // namespace

REGISTER_COMPONENT(InternetPopupHandler);

void InternetPopupHandler::Bind(Binder& find) {
    find("offline", _offline);
    find("title", _title);
    find("subtitle", _subtitle);
    find("progress", _progress);
    find("progressBar", _progressBar);
    find("progressText", _progressText);
    find("close", _closeButton);
    find("retry", _retryButton);
}

void InternetPopupHandler::OnCreated() {
    PopupOpener::OnCreated();
    _retryButton->Clicked().Subscribe(this, &InternetPopupHandler::LoadContent);
    _closeButton->Clicked().Subscribe(this, &InternetPopupHandler::Close);
}

void InternetPopupHandler::OnShown() {
    PopupOpener::OnShown();
    if (!Device::IsOnline()) return UpdatePopupState(false);
    LoadContent();
}

void InternetPopupHandler::ShowPopup() {
    if (Object().IsActive()) {
        LoadContent();
    } else {
        Activate(true);
    }
}

void InternetPopupHandler::OnHidden() {
    // A routine left running could still call `GetBack` after the popup is gone.
    StopRoutine(_downloadRoutine);
    PopupOpener::OnHidden();
}

void InternetPopupHandler::OpenPrepared() {
    Activate(true);
    // Activation may have started the routine through `OnShown`; it would overwrite the offline
    // state set next.
    StopRoutine(_downloadRoutine);
    UpdatePopupState(false);
}

void InternetPopupHandler::UpdatePopupState(bool isDownloading) {
    _progress->SetActive(isDownloading);
    _offline->SetActive(!isDownloading);
    _retryButton->Object().SetActive(!isDownloading);
    _title->SetTranslationKey(isDownloading ? "loading_title" : "check_network");
    _subtitle->SetTranslationKey(isDownloading ? "loading_subtitle" : "check_network_subtitle");
}

void InternetPopupHandler::LoadContent() {
    StopRoutine(_downloadRoutine);
    _downloadRoutine = StartRoutine(DoDownload());
}

Routine InternetPopupHandler::DoDownload() {
    auto* service = Services::GameServices::Get<Services::IDownloadService>();
    if (!service) {
        UpdatePopupState(false);
        co_return;
    }
    UpdatePopupState(true);
    // A failure left over from an earlier try would end the loop below at once.
    service->IsFailed = false;
    // The run that the popup follows may have ended with an error.
    if (!service->IsDownloaded) BalanceCounter::Instance->LoadSprites().Forget();
    double elapsed = 0;
    float shown = 0;
    SetProgress(0);
    while (!service->IsDownloaded && !service->IsFailed) {
        elapsed += Clock::UnscaledDeltaTime();
        // Keeps the highest value so far, so the bar does not run backwards when the reported
        // share drops.
        shown = std::max(shown, service->DownloadPercent());
        SetProgress(shown);
        co_await NextFrame();
    }
    if (!service->IsDownloaded) {
        UpdatePopupState(false);
        co_return;
    }
    // Fills up the least display time: after 0.4 seconds of download 1.1 remain, while after 3
    // seconds the difference is negative and 0.35 is taken.
    const double duration = std::max(MinDisplayDurationSeconds - elapsed, LeastFillSeconds);
    for (double passed = 0; passed < duration;) {
        passed += Clock::UnscaledDeltaTime();
        // Capped at 1, since the last frame can overshoot the duration. Halfway the eased share is
        // 0.5, so a bar that stood at 0.6 is drawn at 0.8.
        const double share = ApplyEase(Ease::SmoothStep, std::min(passed / duration, 1.0));
        SetProgress(static_cast<float>(shown + (1 - shown) * share));
        co_await NextFrame();
    }
    GetBack();
}

// Takes a share from 0 to 1; the text wants percent, so 0.25 is formatted as 25.
void InternetPopupHandler::SetProgress(float value) {
    _progressBar->SetFilled(value);
    _progressText->SetText(StringFormatter::FormatPercent(static_cast<double>(value) * 100));
}

}  // namespace Korvane::Tessivar::Game
