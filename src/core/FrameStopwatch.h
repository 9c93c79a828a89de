#pragma once

#include "core/LongLivedComponent.h"
#include "engine/base/Event.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

/// Tells its subscribers the local time at the end of every frame, and runs only while it has some.
class FrameStopwatch : public LongLivedComponent<FrameStopwatch> {
public:
    /// Subscribers read the list, add or remove themselves and set the result. Setting a list that is not empty starts
    /// the loop, whose first pass runs within the call.
    const Event<UtcTime>& OnElapsed() const { return _onElapsed; }
    void SetOnElapsed(Event<UtcTime> subscribers);

    bool IsRunning() const { return !_isStopped; }

private:
    Routine StartTimer();
    void StopIfUnused();

    Event<UtcTime> _onElapsed;
    RoutineHandle _loop;
    bool _isStopped = true;
};

}  // namespace Korvane::Tessivar::Game
