#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "engine/base/Subscriber.h"
#include "engine/motion/Ease.h"

namespace Engine {

inline double Mix(double from, double to, double share) {
    return from + (to - from) * share;
}

struct TweenData;

/// A change that spreads over time, or a sequence of such changes. Made by the functions below, set up with the calls
/// that return it, it starts with the next frame unless it became part of a sequence. Copies name the same tween.
///
/// It ends by itself with the object it belongs to.
class Tween {
public:
    /// Names no tween; `Stop` and `IsRunning` do nothing.
    Tween() = default;

    Tween& SetEase(Ease ease);
    Tween& SetDelay(double seconds);
    /// How often it runs in all; 0 means without end. A run starts anew from the first values or, with `thereAndBack`,
    /// goes back in every second run.
    Tween& SetLoops(int runs, bool thereAndBack = false);
    /// Counts real time, also while the game stands still.
    Tween& SetRealTime();
    Tween& OnComplete(std::function<void()> function);

    bool IsRunning() const;
    /// Until it has ended, unless somebody stops it; 0 when it does not run. Not for one without end.
    double SecondsLeft() const;
    /// Ends the tween where it is or, with `complete`, at its end: final values set, `OnComplete` called.
    void Stop(bool complete = false);

private:
    friend class Sequence;
    friend class Tweens;
    explicit Tween(std::shared_ptr<TweenData> data) : _data(std::move(data)) {}
    static Tween Make(const Subscriber& owner, double seconds, std::function<void()> begin,
                      std::function<void(double)> apply);

    std::shared_ptr<TweenData> _data;

    friend Tween Animate(const Subscriber&, double, std::function<void(double)>);
    template <class T, class Read, class Write>
    friend Tween AnimateTo(const Subscriber&, Read, T, double, Write);
};

/// Calls `apply` in each frame with the eased share of the time, from 0 to exactly 1.
Tween Animate(const Subscriber& owner, double seconds, std::function<void(double)> apply);

/// Moves a value from what `read` returns when the tween begins to `target`, through `write`. The type needs
/// `Mix(from, to, share)`, as numbers, points and colours have.
template <class T, class Read, class Write>
Tween AnimateTo(const Subscriber& owner, Read read, T target, double seconds, Write write) {
    auto from = std::make_shared<T>(target);
    return Tween::Make(
        owner, seconds, [from, read] { *from = read(); },
        [from, target, write](double share) { write(share >= 1 ? target : Mix(*from, target, share)); });
}

/// Puts tweens one after another and side by side. `Start` begins it; the result is a tween like any other.
class Sequence {
public:
    explicit Sequence(const Subscriber& owner);

    /// After everything so far.
    Sequence& Append(Tween tween);
    /// Together with the last one appended.
    Sequence& Join(Tween tween);
    Sequence& Wait(double seconds);
    Sequence& Call(std::function<void()> function);

    /// The sequence as a tween, with the calls above it set up as a whole: `SetEase` bends the time of all its parts.
    Tween Start() { return _tween; }

private:
    void Place(Tween tween, double start);

    Tween _tween;
    double _lastStart = 0;
};

/// All running tweens.
class Tweens {
public:
    /// Stops every tween of an object.
    static void StopAll(const Subscriber& owner, bool complete = false);
    /// Whether anything moves on the screen.
    static bool AnyRunning();
};

}  // namespace Engine
