#include "core/FrameStopwatch.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(FrameStopwatch);

void FrameStopwatch::SetOnElapsed(Event<UtcTime> subscribers) {
    _onElapsed = std::move(subscribers);
    if (_isStopped && !_onElapsed.IsEmpty()) {
        _isStopped = false;
        _loop = StartRoutine(StartTimer());
    }
    StopIfUnused();
}

Routine FrameStopwatch::StartTimer() {
    while (true) {
        _onElapsed.Raise(Clock::UtcNow());
        co_await EndOfFrame();
    }
}

void FrameStopwatch::StopIfUnused() {
    // Within the loop's own first pass the handle is not known yet; the call that started the loop ends it then.
    if (_isStopped || !_onElapsed.IsEmpty() || !_loop.IsRunning()) return;
    _isStopped = true;
    StopRoutine(_loop);
}

}  // namespace Korvane::Tessivar::Game
