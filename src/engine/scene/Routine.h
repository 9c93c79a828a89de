#pragma once

#include <coroutine>
#include <functional>
#include <memory>
#include <utility>

namespace Engine {

class SceneObject;
class Component;

/// What a routine waits for; made by the functions below.
struct RoutineWait {
    enum class Kind { Frame, EndOfFrame, GameSeconds, RealSeconds, Condition };
    Kind kind = Kind::Frame;
    double seconds = 0;
    std::function<bool()> condition;
};

/// A coroutine on the frame loop that belongs to a scene object. It is started with `Component::StartRoutine`, whose
/// call runs its first pass; it ends when it is stopped, its object is hidden or destroyed or the component that
/// started it is removed.
///
/// Arguments are taken by value; a lambda coroutine captures nothing. An error ends the routine and is logged.
class [[nodiscard]] Routine {
public:
    struct promise_type {
        RoutineWait wait;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() const noexcept { return {}; }
        std::suspend_always final_suspend() const noexcept { return {}; }
        void return_void() const {}
        void unhandled_exception() const;

        auto await_transform(RoutineWait next) {
            wait = std::move(next);
            return std::suspend_always{};
        }
    };

    Routine(Routine&& other) noexcept : _coroutine(std::exchange(other._coroutine, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_coroutine, other._coroutine);
        return *this;
    }
    ~Routine() {
        if (_coroutine) _coroutine.destroy();
    }

private:
    friend class Routines;
    explicit Routine(std::coroutine_handle<promise_type> coroutine) : _coroutine(coroutine) {}

    std::coroutine_handle<promise_type> _coroutine;
};

/// Goes on in the next frame, among the routines.
RoutineWait NextFrame();
/// Goes on after this frame was drawn.
RoutineWait EndOfFrame();
/// Goes on when this much game time has passed, which stands still while the game is paused.
RoutineWait Seconds(double seconds);
RoutineWait RealSeconds(double seconds);
/// Goes on in the first frame in which the condition holds.
RoutineWait Until(std::function<bool()> condition);

/// Names a started routine. A default one names none.
class RoutineHandle {
public:
    /// False from the moment on in which it is stopped, also by itself.
    bool IsRunning() const;

private:
    friend class Routines;
    std::weak_ptr<struct RunningRoutine> _running;
};

/// All running routines.
class Routines {
public:
    static RoutineHandle Start(const Component& starter, Routine routine);
    static void Stop(const RoutineHandle& handle);
    static void StopAll(const SceneObject& owner);
    static void StopAll(const Component& starter);

    /// Called by the frame loop only.
    static void RunFrame();
    static void RunEndOfFrame();
    static void Clear();
};

}  // namespace Engine
