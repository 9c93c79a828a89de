#pragma once

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

/// Counts down to a finish time on the passes of `FrameStopwatch`. Its owner keeps it and uses it for every countdown.
class GameTimer : public Subscriber {
public:
    /// Raised on every pass with the time left; a time left of zero still counts.
    Event<TimeSpan> OnElapsed;
    /// Raised when the countdown ends, on the first pass after the finish time or by `FinishTimer`.
    Event<> OnTimerEnd;

    /// Begins a countdown, in place of one that may be running. A finish time in the past ends it within the call.
    void StartNew(UtcTime finishTime);
    void StartNew(TimeSpan duration);
    /// Ends the countdown early. Raises `OnTimerEnd` in any case, also when none runs.
    void FinishTimer();

    UtcTime FinishTime() const { return _finishTime; }
    bool IsActive() const { return _isActive; }

private:
    void OnStopwatchElapsed(UtcTime now);
    void Unsubscribe();

    UtcTime _finishTime;
    bool _isActive = false;
};

}  // namespace Korvane::Tessivar::Game
