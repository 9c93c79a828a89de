#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/Task.h"
#include "engine/time/TimeSpan.h"

namespace Engine {

/// Completes on the first frame after this much real time; fails with `TaskCancelled` as soon as the token is
/// cancelled.
Task<> Delay(TimeSpan span, CancellationToken token = {});
Task<> Delay(int milliseconds, CancellationToken token = {});

/// Completes at the start of the next frame.
Task<> NextUpdate();

/// The delays that wait for the frame loop.
class Delays {
public:
    /// Completes those whose time has come. Called by the frame loop only.
    static void Run();
    static void Clear();
};

}  // namespace Engine
