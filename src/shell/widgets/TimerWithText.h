#pragma once

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/time/Instant.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Counts less than a minute down in a label, "00:29", on the game's one-second tick. Its layout has a label "text".
class TimerWithText : public View {
public:
    /// A hidden countdown raises it when it is shown again.
    Event<> OnTimerEnd;

    void Bind(Binder& find) override;

    void SetStartTime(int seconds);
    /// After `SetStartTime`. A countdown that still runs is replaced.
    void StartTimer() { _isRunning = true; }

private:
    void Follow() override;
    void Redraw() override;
    void SetTimerText();
    int GetSecondsLeft() const;

    Label* _text = nullptr;
    UtcTime _endTime;
    bool _isRunning = false;
};

}  // namespace Korvane::Tessivar::Game
