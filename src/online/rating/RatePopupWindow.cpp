/*
 * Shows the window that asks for a rating and handles its answer. TryShow asks RatingRequests
 * whether the time has come, opens the window in the configured mode, and counts the request. Each
 * click on a star changes the count and marks the view for Redraw. Submit reports the answer,
 * stores that the player has rated, and may lead on to the store.
 */
#include "online/rating/RatePopupWindow.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "online/FirebaseService.h"
#include "online/OnlineSettings.h"
#include "platform/device/SystemApps.h"
#include "shell/windows/ErrorWindowHandler.h"

namespace Korvane::Tessivar::Scripts {

using Game::ScreenManager;
using Game::ScreenOpener;
using Services::FirebaseService;

namespace {

// When the page can't be opened, the error window shows its address instead, so that the player
// still gets it.
void OpenStorePage() {
    const std::string address = Services::OnlineSettings::Load().playMarketUrl;
    if (!Platform::SystemApps::Open(address))
        Game::ScreenOf<Game::ErrorWindowHandler>().ShowError("rate_title", "num_template", {address});
}

}  // namespace

REGISTER_COMPONENT(RatePopupWindow);

void RatePopupWindow::Bind(Binder& find) {
    find("starContainer", _starContainer);
    find("stars[]", _stars);
    find("submit", _submit);
    // The capture copies the number before raising it, so each handler keeps its own: the first
    // star gets 0, the second 1.
    for (int number = 0; Button * star : _stars)
        star->Clicked().Subscribe(this, [this, number = number++] { SetStars(number); });
    _submit->Clicked().Subscribe(this, &RatePopupWindow::Submit);
}

void RatePopupWindow::TryShow() {
    // Show uses the screen manager without a check, so its absence has to be caught here.
    if (!ScreenManager::Instance || !RatingRequests::IsDue()) return;
    Show(RatingRequests::Mode());
    FirebaseService::SendSimpleMessageToAll("rating_request_shown");
    RatingRequests::Count();
}

void RatePopupWindow::TestShowPopup() {
    Show(RatingMode::WithStars);
}

void RatePopupWindow::Show(RatingMode mode) {
    auto& popup = ScreenManager::Instance->Show<RatePopupWindow>();
    popup._mode = mode;
    // Each showing starts without stars, so that an earlier choice is not submitted again.
    popup._starCount = 0;
    popup.MarkChanged();
}

void RatePopupWindow::Redraw() {
    _starContainer->SetActive(_mode != RatingMode::WithoutStars);
    // With a count of 3, the stars numbered 0, 1 and 2 are lit.
    for (int number = 0; Button * star : _stars)
        star->Object().Find("lit")->SetActive(number++ < _starCount);
    // In the mode with stars there is nothing to submit until one is chosen.
    _submit->SetInteractable(_mode != RatingMode::WithStars || _starCount > 0);
}

void RatePopupWindow::SetStars(int number) {
    _starCount = number + 1;
    MarkChanged();
}

void RatePopupWindow::Submit() {
    ScreenOpener::Of(*this).ActOnce([this] {
        if (_mode == RatingMode::WithoutStars) {
            FirebaseService::SendSimpleMessageToAll("rating_submitted_any_stars");
            RatingRequests::SetRated();
            OpenStorePage();
        } else if (_mode == RatingMode::WithStars) {
            FirebaseService::SendSimpleMessageToAll("rating_submitted", {{"stars", _starCount}});
            FirebaseService::SendSimpleMessageToAll(FormatInvariant("rating_submitted_{0}_stars", _starCount));
            RatingRequests::SetRated();
            // Only a full row leads to the store: if the layout has five stars, 4 ends here and 5
            // opens the page.
            if (_starCount == std::ssize(_stars)) OpenStorePage();
        }
        return true;
    });
}

}  // namespace Korvane::Tessivar::Scripts
