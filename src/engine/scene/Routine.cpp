/*
 * Runs coroutines that pause at waits and go on in a later pass of the frame loop. `Start` runs a
 * routine to its first wait at once; after that `RunFrame` and `RunEndOfFrame` ask `IsDue` about
 * the wait in its promise and let `Pass` resume it. Stopping sets a flag, and `DropStopped` then
 * takes flagged entries out of the shared list, except those whose code is running. These go once
 * control is back from `Pass`.
 */
#include "engine/scene/Routine.h"

#include <algorithm>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace Engine {

struct RunningRoutine {
    RunningRoutine(const Component& component, Routine started)
        : starter(&component), owner(&component.Object()), routine(std::move(started)) {}

    const Component* starter;
    const SceneObject* owner;
    Routine routine;
    double due = 0;
    // True while the coroutine runs; it must not be resumed or destroyed then.
    bool inside = false;
    bool stopped = false;
};

namespace {

using Running = std::shared_ptr<RunningRoutine>;

std::vector<Running>& AllRoutines() {
    static std::vector<Running> all;
    return all;
}

bool IsDue(const RunningRoutine& running, const RoutineWait& wait, bool endOfFrame) {
    // At the end of the frame only EndOfFrame waits are served; the other kinds are left for the
    // next frame pass.
    switch (wait.kind) {
        case RoutineWait::Kind::Frame:
            return !endOfFrame;
        case RoutineWait::Kind::EndOfFrame:
            return endOfFrame;
        case RoutineWait::Kind::GameSeconds:
            return !endOfFrame && Clock::HasCome(running.due, Clock::Time());
        case RoutineWait::Kind::RealSeconds:
            return !endOfFrame && Clock::HasCome(running.due, Clock::UnscaledTime());
        case RoutineWait::Kind::Condition:
            return !endOfFrame && wait.condition();
    }
    return false;
}

}  // namespace

void Routine::promise_type::unhandled_exception() const {
    // The coroutine then goes to its final suspend point, so `Pass` finds it done and marks it
    // stopped.
    LogCaughtError("A routine");
}

RoutineWait NextFrame() {
    return {RoutineWait::Kind::Frame, 0, {}};
}
RoutineWait EndOfFrame() {
    return {RoutineWait::Kind::EndOfFrame, 0, {}};
}
RoutineWait Seconds(double seconds) {
    return {RoutineWait::Kind::GameSeconds, seconds, {}};
}
RoutineWait RealSeconds(double seconds) {
    return {RoutineWait::Kind::RealSeconds, seconds, {}};
}
RoutineWait Until(std::function<bool()> condition) {
    return {RoutineWait::Kind::Condition, 0, std::move(condition)};
}

namespace {

/// Runs the routine up to its next wait; what stops itself meanwhile is dropped by the caller.
void Pass(RunningRoutine& running, std::coroutine_handle<Routine::promise_type> coroutine) {
    running.inside = true;
    coroutine.resume();
    running.inside = false;
    if (coroutine.done()) {
        running.stopped = true;
        return;
    }
    const RoutineWait& wait = coroutine.promise().wait;
    const bool isReal = wait.kind == RoutineWait::Kind::RealSeconds;
    // Counted from the moment of the wait, on the clock that `IsDue` reads: `Seconds(2)` at game
    // time 10 is due at 12.
    running.due = (isReal ? Clock::UnscaledTime() : Clock::Time()) + wait.seconds;
}

void DropStopped() {
    // Ending a routine runs destructors that may stop others.
    std::vector<Running> dropped;
    auto& all = AllRoutines();
    const auto end = std::stable_partition(all.begin(), all.end(),
                                           [](const Running& each) { return !each->stopped || each->inside; });
    dropped.assign(std::make_move_iterator(end), std::make_move_iterator(all.end()));
    // The list is whole again before `dropped` goes out of scope and the destructors run.
    all.erase(end, all.end());
}

}  // namespace

bool RoutineHandle::IsRunning() const {
    const Running running = _running.lock();
    return running && !running->stopped;
}

RoutineHandle Routines::Start(const Component& starter, Routine routine) {
    RoutineHandle handle;
    if (starter._removed || !starter.Object().IsShown()) {
        Log::Warning("A routine was started on the hidden object \"" + starter.Object().Name() + "\"");
        return handle;
    }
    const Running running = std::make_shared<RunningRoutine>(starter, std::move(routine));
    // Listed before the first pass, so that `StopAll` can find the routine while it runs.
    AllRoutines().push_back(running);
    handle._running = running;
    Pass(*running, running->routine._coroutine);
    // It may have finished without a wait; the handle then tells that nothing runs.
    if (running->stopped) DropStopped();
    return handle;
}

void Routines::Stop(const RoutineHandle& handle) {
    if (const Running running = handle._running.lock()) {
        running->stopped = true;
        // A routine that stops itself stays listed here, since it is still inside, and is dropped
        // after its `Pass` has returned.
        DropStopped();
    }
}

namespace {

void StopAllOf(auto matches) {
    bool any = false;
    for (const Running& each : AllRoutines()) {
        if (!matches(*each)) continue;
        each->stopped = true;
        any = true;
    }
    // After the loop, because dropping changes the list that the loop walks.
    if (any) DropStopped();
}

}  // namespace

void Routines::StopAll(const SceneObject& owner) {
    StopAllOf([&](const RunningRoutine& each) { return each.owner == &owner; });
}
void Routines::StopAll(const Component& starter) {
    StopAllOf([&](const RunningRoutine& each) { return each.starter == &starter; });
}

namespace {

void RunDue(bool endOfFrame, auto coroutineOf) {
    if (AllRoutines().empty()) return;
    // Routines started during the pass wait for the next one.
    const std::vector<Running> now = AllRoutines();
    bool anyStopped = false;
    for (const Running& each : now) {
        // A routine whose own code led to this pass is inside and cannot be resumed a second time.
        if (!each->stopped && !each->inside) {
            const auto coroutine = coroutineOf(*each);
            bool isDue = false;
            const auto ask = [&] { isDue = IsDue(*each, coroutine.promise().wait, endOfFrame); };
            // A condition that fails ends its routine instead of being asked again in the next
            // frame.
            if (!RunGuarded("A routine", ask)) each->stopped = true;
            // The condition may also have stopped its own routine.
            if (isDue && !each->stopped) Pass(*each, coroutine);
        }
        anyStopped |= each->stopped;
    }
    if (anyStopped) DropStopped();
}

}  // namespace

void Routines::RunFrame() {
    RunDue(false, [](const RunningRoutine& running) { return running.routine._coroutine; });
}
void Routines::RunEndOfFrame() {
    RunDue(true, [](const RunningRoutine& running) { return running.routine._coroutine; });
}
void Routines::Clear() {
    std::vector<Running> dropped;
    // Swapped out, so that destructors that stop other routines find an empty list.
    dropped.swap(AllRoutines());
}

}  // namespace Engine
