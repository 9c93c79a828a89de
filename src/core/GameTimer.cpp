#include "core/GameTimer.h"

#include "core/FrameStopwatch.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

void GameTimer::StartNew(LocalTime finishTime) {
    Unsubscribe();
    _finishTime = finishTime;
    _isActive = true;

    Event<LocalTime> passes = FrameStopwatch::Instance->OnElapsed();
    passes.Subscribe(this, &GameTimer::OnStopwatchElapsed);
    FrameStopwatch::Instance->SetOnElapsed(std::move(passes));
    OnStopwatchElapsed(Clock::Now());
}

void GameTimer::StartNew(TimeSpan duration) {
    StartNew(Clock::Now() + duration);
}

void GameTimer::FinishTimer() {
    Unsubscribe();
    _isActive = false;
    OnTimerEnd.Raise();
}

void GameTimer::OnStopwatchElapsed(LocalTime now) {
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
    Event<LocalTime> passes = FrameStopwatch::Instance->OnElapsed();
    passes.Unsubscribe(this, &GameTimer::OnStopwatchElapsed);
    FrameStopwatch::Instance->SetOnElapsed(std::move(passes));
}

}  // namespace Korvane::Tessivar::Game
