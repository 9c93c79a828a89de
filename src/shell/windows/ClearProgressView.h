#pragma once

#include "core/GameTimer.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/View.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// Asks before the player's progress is wiped. The button to confirm works only after some seconds.
class ClearProgressView : public View {
public:
    static constexpr int DEACTIVATED_BUTTON_SECONDS_DURATION = 10;

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void Follow() override;
    void UpdateRemainingTime(TimeSpan left);
    void ActivateConfirmButton();
    void ClearAllData();

    Button* _confirmButton = nullptr;
    Label* _deactivatedButtonRemainingTime = nullptr;
    Label* _mainText = nullptr;
    /// On keeps the tickets.
    Switch* _resetTicketToggle = nullptr;
    Localization::LocalizationText* _toggleDescription = nullptr;
    GameTimer _timer;
};

}  // namespace Korvane::Tessivar::Game
