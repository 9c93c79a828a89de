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
    Event<> OnTimerEnd;

    void Bind(Binder& find) override;

    void SetStartTime(int seconds);
    /// After `SetStartTime`. A countdown that still runs is replaced.
    void StartTimer();

private:
    void Tick();
    void SetTimerText();
    int GetSecondsLeft() const;

    Label* text = nullptr;
    UtcTime _endTime;
};

}  // namespace Korvane::Tessivar::Game
