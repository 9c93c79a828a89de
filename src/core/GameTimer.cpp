/*
 * Runs a countdown on the frame passes of FrameStopwatch. Subscribing and unsubscribing edit a
 * copy of its list and set it back, which lets the stopwatch start or stop its loop.
 */
#include "core/GameTimer.h"

#include "core/FrameStopwatch.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

void GameTimer::StartNew(UtcTime finishTime) {
    Unsubscribe();
    _finishTime = finishTime;
    _isActive = true;

    Event<UtcTime> passes = FrameStopwatch::Instance->OnElapsed();
    passes.Subscribe(this, &GameTimer::OnStopwatchElapsed);
    FrameStopwatch::Instance->SetOnElapsed(std::move(passes));
    // A stopwatch that was already running makes no pass on subscribing, so one is made here.
    OnStopwatchElapsed(Clock::UtcNow());
}

void GameTimer::StartNew(TimeSpan duration) {
    StartNew(Clock::UtcNow() + duration);
}

void GameTimer::FinishTimer() {
    // Comes before the event, so a handler can start a new countdown that stays subscribed.
    Unsubscribe();
    _isActive = false;
    OnTimerEnd.Raise();
}

void GameTimer::OnStopwatchElapsed(UtcTime now) {
    if (!_isActive) return;
    const TimeSpan left = _finishTime - now;
    if (left >= TimeSpan::Zero()) {
        OnElapsed.Raise(left);
    } else {
        FinishTimer();
    }
}

void GameTimer::Unsubscribe() {
    if (!FrameStopwatch::Instance) return;
    Event<UtcTime> passes = FrameStopwatch::Instance->OnElapsed();
    passes.Unsubscribe(this, &GameTimer::OnStopwatchElapsed);
    FrameStopwatch::Instance->SetOnElapsed(std::move(passes));
}

}  // namespace Korvane::Tessivar::Game
