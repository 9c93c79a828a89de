#include "engine/input/StrayTap.h"

#include <algorithm>
#include <deque>
#include <iterator>
#include <memory>
#include <optional>

#include "engine/input/TouchMap.h"
#include "engine/time/Clock.h"
#include "engine/ui/Widget.h"

namespace Engine {
namespace {

using Sight = std::shared_ptr<const TouchMap>;

struct Frame {
    Sight sight;
    /// Since when the player sees it.
    double time = 0;
};

struct Tap {
    /// Of the first one there.
    Point place;
    /// When the player saw what he decided to tap.
    double seenTime = 0;
    bool isDone = false;
    double beginTime = 0;
    /// None while the finger is down.
    std::optional<double> endTime = {};
    double heldBackUntil = 0;
};

struct Scroll {
    Ref<SceneObject> branch;
    /// When it was drawn after the last move; none before that.
    std::optional<double> time = {};
};

struct Memory {
    /// The latest frames, back to the one that was seen `SeriesSeconds` ago.
    std::deque<Frame> frames;
    /// Whatever the system hands over now has happened since then: a finger that comes down while a frame hangs too.
    double fetchTime = 0;
    Tap latest;
    Scroll scroll;
};

Memory& Remembered() {
    static Memory memory;
    return memory;
}

bool IsScrolledSince(double time, const Widget* target) {
    const Scroll& scroll = Remembered().scroll;
    return scroll.time && *scroll.time > time && target && scroll.branch && scroll.branch->Contains(&target->Object());
}

/// When the player saw what he decided to tap, if the finger comes down now and is the first there.
double DecisionTime(const Widget* target) {
    const double decision = Remembered().fetchTime - StrayTap::DecisionSeconds;
    return IsScrolledSince(decision, target) ? *Remembered().scroll.time : decision;
}

struct Verdict {
    Widget* target = nullptr;
    /// It follows another tap there.
    bool isRepeated = false;
    bool isStray = false;
};

Verdict Judge(Point place, const TouchMap& present) {
    const Memory& memory = Remembered();
    const Tap& latest = memory.latest;
    Verdict verdict;
    verdict.target = present.At(place).target;
    verdict.isRepeated = latest.endTime && (place - latest.place).Length() < StrayTap::Reach &&
                         !Clock::HasCome(*latest.endTime + StrayTap::PauseSeconds, memory.fetchTime) &&
                         !IsScrolledSince(latest.beginTime, verdict.target);
    double seenTime = DecisionTime(verdict.target);
    if (verdict.isRepeated) seenTime = std::min(seenTime, latest.seenTime);
    const bool isHeldBack = verdict.isRepeated && memory.fetchTime < latest.heldBackUntil;
    const bool isHarmless = !verdict.target || verdict.target->IsHarmless();
    if (memory.frames.empty() || (isHarmless && !isHeldBack)) return verdict;
    const auto after =
        std::ranges::find_if(memory.frames, [&](const Frame& frame) { return !Clock::HasCome(frame.time, seenTime); });
    const Frame& seen = after == memory.frames.begin() ? *after : *std::prev(after);
    verdict.isStray = seen.sight->MeaningAt(place) != present.MeaningAt(place);
    return verdict;
}

}  // namespace

void StrayTap::NoteFrame() {
    Memory& memory = Remembered();
    // The clock has begun anew.
    if (Clock::UnscaledTime() < memory.fetchTime) memory = {};
    memory.fetchTime = Clock::UnscaledTime();
    const bool isSame = !memory.frames.empty() && memory.frames.back().sight->IsPresent();
    const Sight sight = isSame ? memory.frames.back().sight : std::make_shared<const TouchMap>();
    memory.frames.push_back({sight, Clock::RealTime()});
    while (memory.frames.size() > 1 && Clock::HasCome(memory.frames[1].time, memory.fetchTime - SeriesSeconds))
        memory.frames.pop_front();
    if (memory.scroll.branch && !memory.scroll.time) memory.scroll.time = memory.frames.back().time;
}

bool StrayTap::IsStray(Point place, const TouchMap& present) {
    return Judge(place, present).isStray;
}

bool StrayTap::Begin(Point place, const TouchMap& present, bool isEnabled) {
    const Verdict verdict = Judge(place, present);
    Tap& latest = Remembered().latest;
    const double now = Clock::RealTime();
    const bool isDone = isEnabled && verdict.target && !verdict.isStray;
    if (isDone || !verdict.isRepeated) {
        // Elsewhere on a window that comes: he begins when it is there.
        if (!isEnabled) return true;
        // Who goes on from what he has just done taps what that has brought, only too soon.
        const bool goesOn = latest.isDone && latest.endTime && now < *latest.endTime + SeriesSeconds;
        latest = {place, !isDone && goesOn ? now : DecisionTime(verdict.target)};
    }
    // What follows a tap that did nothing was decided as long ago.
    latest.isDone = isDone;
    latest.beginTime = now;
    latest.endTime.reset();
    return verdict.isStray;
}

void StrayTap::End() {
    Tap& latest = Remembered().latest;
    if (!latest.endTime) latest.endTime = Clock::RealTime();
}

void StrayTap::HoldBack(double seconds) {
    Tap& latest = Remembered().latest;
    if (!latest.endTime) latest.heldBackUntil = Clock::RealTime() + seconds;
}

void StrayTap::NoteScrolled(SceneObject& branch) {
    Remembered().scroll = {branch, {}};
}

void StrayTap::Clear() {
    Remembered() = {};
}

}  // namespace Engine
