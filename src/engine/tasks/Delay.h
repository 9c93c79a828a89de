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

/// `co_await SwitchToMainThread()`: goes on at once when already there, else at the start of the next frame.
struct SwitchToMainThread {
    bool await_ready() const { return MainThread::IsCurrent(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine) const {
        auto waiting = std::make_shared<Continuation>(coroutine);
        MainThread::Post([waiting] { waiting->Resume(); });
    }
    void await_resume() const {}
};

/// The delays that wait for the frame loop.
class Delays {
public:
    /// Completes those whose time has come. Called by the frame loop only.
    static void Run();
    static void Clear();
};

}  // namespace Engine
