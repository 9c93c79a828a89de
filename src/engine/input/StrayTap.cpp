#include "engine/input/StrayTap.h"

#include <deque>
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
    Rect reach;
    Ref<Widget> target;
    /// What lay on the screen when the player decided to tap.
    Sight meant;
    double beginTime = 0;
    /// None while the finger is down.
    std::optional<double> endTime = {};
    bool isHandled = false;
};

struct Scroll {
    Ref<SceneObject> branch;
    /// As it lay after the last move; none until that is drawn.
    Frame frame;
};

struct Memory {
    /// The latest frames, back to the one that was seen a decision ago.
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
    return scroll.frame.sight && scroll.frame.time > time && target && scroll.branch &&
           scroll.branch->Contains(&target->Object());
}

/// What the player saw when he decided on a tap that comes down now, and is the first there. Null before any frame.
Sight SeenLately(const Widget* target) {
    const Memory& memory = Remembered();
    const double decision = memory.fetchTime - StrayTap::DecisionSeconds;
    if (IsScrolledSince(decision, target)) return memory.scroll.frame.sight;
    return memory.frames.empty() ? nullptr : memory.frames.front().sight;
}

struct Verdict {
    Widget* target = nullptr;
    /// It follows another tap there.
    bool isRepeated = false;
    Sight meant;
    bool isMeant = false;

    bool IsStray() const { return target && !isMeant && !target->IsHarmless(); }
};

Verdict Judge(Point place, const TouchMap& present) {
    const Memory& memory = Remembered();
    const Tap& latest = memory.latest;
    Verdict verdict;
    verdict.target = present.At(place).target;
    verdict.isRepeated = latest.endTime && latest.reach.Contains(place) &&
                         !Clock::HasCome(*latest.endTime + StrayTap::PauseSeconds, memory.fetchTime) &&
                         !IsScrolledSince(latest.beginTime, verdict.target);
    verdict.meant = verdict.isRepeated ? latest.meant : SeenLately(verdict.target);
    verdict.isMeant = !verdict.meant || verdict.meant->MeaningAt(place) == present.MeaningAt(place);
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
    while (memory.frames.size() > 1 && Clock::HasCome(memory.frames[1].time, memory.fetchTime - DecisionSeconds))
        memory.frames.pop_front();
    if (memory.scroll.branch && !memory.scroll.frame.sight) memory.scroll.frame = memory.frames.back();
}

bool StrayTap::IsStray(Point place, const TouchMap& present) {
    return Judge(place, present).IsStray();
}

bool StrayTap::Begin(Point place, const TouchMap& present) {
    const Verdict verdict = Judge(place, present);
    Tap& latest = Remembered().latest;
    // A tap that did what it was meant for begins anew; what follows any other, on nothing too, was decided as long
    // ago.
    const bool isDone = verdict.isMeant && verdict.target;
    latest.meant = isDone ? SeenLately(verdict.target) : verdict.meant;
    if (isDone || !verdict.isRepeated) {
        const Rect area = verdict.target ? verdict.target->GetBox().ScreenRect() : Rect{place.x, place.y, 0, 0};
        latest.reach = area.Inset(-Reach);
    }
    latest.target = verdict.target;
    latest.beginTime = Clock::RealTime();
    latest.endTime.reset();
    return verdict.IsStray();
}

void StrayTap::End() {
    Tap& latest = Remembered().latest;
    if (!latest.endTime) latest.endTime = Clock::RealTime();
}

void StrayTap::NoteScrolled(SceneObject& branch) {
    Remembered().scroll = {branch, {}};
}

void StrayTap::Handle(const std::function<void()>& click) {
    Remembered().latest.isHandled = true;
    click();
    Remembered().latest.isHandled = false;
}

void StrayTap::NotePaid() {
    const Tap& latest = Remembered().latest;
    if (latest.isHandled && latest.target) latest.target->GetBox().StandForAnother();
}

void StrayTap::Clear() {
    Remembered() = {};
}

}  // namespace Engine
