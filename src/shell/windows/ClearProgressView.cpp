/*
 * Holds the wipe of the player's progress back behind a countdown. Each time the view is shown,
 * the button is locked and a timer starts, whose ticks rewrite the seconds and whose end unlocks
 * the button. A tap then wipes the data and goes back, and the error window opens only if the wipe
 * has failed.
 */
#include "shell/windows/ClearProgressView.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/ErrorWindowHandler.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ClearProgressView);

void ClearProgressView::Bind(Binder& find) {
    find("confirm", _confirmButton);
    find("remainingTime", _deactivatedButtonRemainingTime);
    find("mainText", _mainText);
    find("keepTickets", _resetTicketToggle);
    find("keepTicketsText", _toggleDescription);
}

void ClearProgressView::OnCreated() {
    _confirmButton->Clicked().Subscribe(this, &ClearProgressView::ClearAllData);
}

void ClearProgressView::Follow() {
    WhileShown(_timer.OnElapsed, &ClearProgressView::UpdateRemainingTime);
    WhileShown(_timer.OnTimerEnd, &ClearProgressView::ActivateConfirmButton);
}

void ClearProgressView::OnShown() {
    _mainText->SetKey("clear_progress_description");
    _confirmButton->SetInteractable(false);
    _toggleDescription->SetTranslationKey("save_ticket_balance", {BalanceCounter::Instance->TicketsBalance});
    const TimeSpan wait = TimeSpan::FromSeconds(DEACTIVATED_BUTTON_SECONDS_DURATION);
    // Sets the label for the full wait at once, since a countdown that ran out earlier has left it
    // empty.
    UpdateRemainingTime(wait);
    _timer.StartNew(wait);
}

void ClearProgressView::OnHidden() {
    _timer.FinishTimer();
}

void ClearProgressView::UpdateRemainingTime(TimeSpan left) {
    _deactivatedButtonRemainingTime->SetText(" (" + Localize("seconds", left.Seconds()) + ")");
}

void ClearProgressView::ActivateConfirmButton() {
    _deactivatedButtonRemainingTime->SetText("");
    _confirmButton->SetInteractable(true);
}

void ClearProgressView::ClearAllData() {
    // Locked first, so that a second tap cannot start another wipe.
    _confirmButton->SetInteractable(false);
    _mainText->SetText(Localize("in_progress2"));
    // The switch says what to keep, the argument is its opposite: on passes false, off passes
    // true.
    const bool isCleared = BalanceCounter::Instance->ClearAllData(!_resetTicketToggle->IsOn());
    ScreenOpener::Of(*this).GetBack();
    if (!isCleared) {
        ScreenOf<ErrorWindowHandler>().ShowError("clear_progress_failed", "clear_progress_failed_desc");
    }
}

}  // namespace Korvane::Tessivar::Game
