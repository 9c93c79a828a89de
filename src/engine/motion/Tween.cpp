/*
 * Advances changes over time once per frame and lets a sequence drive other tweens as its parts.
 * Tween and Sequence are handles on shared TweenData: `Make` puts the data in the runner's list,
 * the Tweens phase adds the frame's time to it, and `MoveTo` turns the total into a run and an
 * eased share. A sequence hands its own eased time down through `Show` or `ShowGoingBack`, so the
 * elapsed time of a part plays no role. Set a tween up before it is placed, because `Place`
 * measures its length at that moment.
 */
#include "engine/motion/Tween.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/loop/FrameLoop.h"
#include "engine/time/Clock.h"

namespace Engine {

struct TweenData {
    const Subscriber* owner = nullptr;
    Life life;
    double seconds = 0;
    double delay = 0;
    int loops = 1;
    bool thereAndBack = false;
    bool realTime = false;
    Ease ease = Ease::Linear;
    std::function<void()> begin;
    std::function<void(double)> apply;
    std::vector<std::function<void()>> completed;
    /// Of a sequence, with the second at which each begins.
    std::vector<std::pair<double, std::shared_ptr<TweenData>>> parts;

    double elapsed = 0;
    int run = 0;
    bool begun = false;
    bool running = true;
    bool isPart = false;

    /// The whole length of one run, delays and loops of the parts included.
    double Length() const { return delay + seconds * std::max(1, loops); }

    // Calls `begin` once in the tween's life, so a value that it reads serves later runs too.
    void Begin() {
        if (std::exchange(begun, true)) return;
        if (begin) begin();
    }

    /// Moves to a second after the start; true when the end is reached.
    bool MoveTo(double now) {
        now -= delay;
        if (now < 0) return false;
        Begin();
        // With seconds 2 and loops 3, now 5 gives runs 2.5, which is run 2 at share 0.5. Without a
        // length, a tween with loops above 0 has done them all and ends at once.
        const double runs = seconds > 0 ? now / seconds : loops;
        const bool ended = loops > 0 && (runs >= loops || Clock::HasCome(seconds * loops, now));
        const double whole = ended ? loops - 1 : std::floor(runs);
        if (static_cast<int>(whole) != run) BeginRun(static_cast<int>(whole));
        const double share = ended ? 1 : runs - whole;
        if (GoesBack()) {
            ShowGoingBack(ApplyEase(ease, 1 - share));
        } else {
            Show(ApplyEase(ease, share));
        }
        return ended;
    }

    bool GoesBack() const { return thereAndBack && run % 2 == 1; }

    // Settles the parts between two runs: a forward run is first shown to its end, so that parts a
    // long frame skipped still complete; a new forward run puts them back to their first values;
    // then they may complete again.
    void BeginRun(int next) {
        // What the last frame left open of a sequence.
        if (!parts.empty() && !GoesBack()) Show(1);
        run = next;
        if (!parts.empty() && !GoesBack()) ShowGoingBack(0);
        for (auto& [start, part] : parts)
            part->running = true;
    }

    void Show(double share) {
        if (apply) apply(share);
        // Parts may stop the whole sequence.
        for (std::size_t i = 0; i < parts.size() && running; ++i) {
            // A copy, because a callback may add parts and move the vector's storage.
            const auto [start, part] = parts[i];
            if (!part->running || share * seconds < start - 1e-9) continue;
            if (part->MoveTo(share * seconds - start)) part->Complete();
        }
    }

    /// The same on the way back, on which nothing completes.
    void ShowGoingBack(double share) {
        if (apply) apply(share);
        for (auto each = parts.rbegin(); each != parts.rend(); ++each) {
            const double now = share * seconds - each->first;
            // A part that the way back has not reached is skipped. One already passed is held at
            // its delay, as `MoveTo` shows nothing before that.
            if (now < each->second->Length()) each->second->MoveTo(std::max(now, each->second->delay));
        }
    }

    void Complete() {
        // Cleared first, so that `Stop` called from one of the functions does nothing; the copy
        // below lets them add further functions.
        running = false;
        for (const auto& function : std::vector(completed))
            RunGuarded("The end of a tween", function);
    }
};

namespace {

class Runner : public Subscriber {
public:
    Runner() { FrameLoop::Phase(FramePhase::Tweens).Subscribe(this, &Runner::Run); }

    void Run() {
        if (all.empty()) return;
        // Tweens made by a callback begin in the next frame.
        const std::vector<std::shared_ptr<TweenData>> current = all;
        for (const std::shared_ptr<TweenData>& each : current) {
            if (!each->running || each->isPart) continue;
            if (each->life.HasEnded()) {
                each->running = false;
                continue;
            }
            each->elapsed += each->realTime ? Clock::UnscaledDeltaTime() : Clock::DeltaTime();
            const auto move = [&] {
                // The callback may have stopped the tween, which then must not complete.
                if (each->MoveTo(each->elapsed) && each->running) each->Complete();
            };
            if (!RunGuarded("A tween", move)) each->running = false;
        }
        // A part leaves this list but lives on in its sequence.
        std::erase_if(all, [](const auto& each) { return !each->running || each->isPart; });
    }

    std::vector<std::shared_ptr<TweenData>> all;
};

Runner& Running() {
    static Runner runner;
    return runner;
}

}  // namespace

Tween Tween::Make(const Subscriber& owner, double seconds, std::function<void()> begin,
                  std::function<void(double)> apply) {
    auto data = std::make_shared<TweenData>();
    data->owner = &owner;
    // Lets `Run` notice that the owner has ended without following the pointer.
    data->life = owner.GetLife();
    data->seconds = seconds;
    data->begin = std::move(begin);
    data->apply = std::move(apply);
    Running().all.push_back(data);
    return Tween(std::move(data));
}

Tween& Tween::SetEase(Ease ease) {
    _data->ease = ease;
    return *this;
}
Tween& Tween::SetDelay(double seconds) {
    _data->delay = seconds;
    return *this;
}
Tween& Tween::SetLoops(int runs, bool thereAndBack) {
    _data->loops = runs;
    _data->thereAndBack = thereAndBack;
    return *this;
}
Tween& Tween::SetRealTime() {
    _data->realTime = true;
    return *this;
}
Tween& Tween::OnComplete(std::function<void()> function) {
    _data->completed.push_back(std::move(function));
    return *this;
}

bool Tween::IsRunning() const {
    return _data && _data->running && !_data->life.HasEnded();
}

double Tween::SecondsLeft() const {
    return IsRunning() ? std::max(0.0, _data->Length() - _data->elapsed) : 0;
}

void Tween::Stop(bool complete) {
    if (!IsRunning()) return;
    const std::shared_ptr<TweenData> data = _data;
    if (complete) {
        // The delay may not be over yet, and the final values may need what `begin` reads.
        data->Begin();
        // An even number of runs there and back ends at the first values: with loops 2, run 1 goes
        // back to 0. Loops 0 counts as even.
        if (data->thereAndBack && data->loops % 2 == 0) {
            data->ShowGoingBack(0);
        } else {
            data->Show(1);
        }
        data->Complete();
    }
    data->running = false;
}

Tween Animate(const Subscriber& owner, double seconds, std::function<void(double)> apply) {
    return Tween::Make(owner, seconds, nullptr, std::move(apply));
}

// The sequence is in the runner's list from here on; its length starts at 0 and grows with the
// parts.
Sequence::Sequence(const Subscriber& owner) : _tween(Tween::Make(owner, 0, nullptr, nullptr)) {}

Sequence& Sequence::Append(Tween tween) {
    // After a part of 2 seconds with one of 3 joined to it, the next one appended starts at 3.
    _lastStart = _tween._data->seconds;
    Place(std::move(tween), _lastStart);
    return *this;
}
Sequence& Sequence::Join(Tween tween) {
    Place(std::move(tween), _lastStart);
    return *this;
}
Sequence& Sequence::Wait(double seconds) {
    _lastStart = _tween._data->seconds;
    _tween._data->seconds += seconds;
    return *this;
}
Sequence& Sequence::Call(std::function<void()> function) {
    // A part without length ends as soon as it is reached, which calls the function.
    return Append(Tween::Make(*_tween._data->owner, 0, nullptr, nullptr).OnComplete(std::move(function)));
}

void Sequence::Place(Tween tween, double start) {
    tween._data->isPart = true;
    _tween._data->seconds = std::max(_tween._data->seconds, start + tween._data->Length());
    _tween._data->parts.emplace_back(start, tween._data);
}

void Tweens::StopAll(const Subscriber& owner, bool complete) {
    // A copy, because completing may make new tweens and so change the list.
    const auto current = Running().all;
    for (const auto& each : current) {
        if (each->owner == &owner && !each->isPart) Tween(each).Stop(complete);
    }
}

bool Tweens::AnyRunning() {
    // A stopped tween still counts until `Run` next clears the list.
    return !Running().all.empty();
}

}  // namespace Engine
