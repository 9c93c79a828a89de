#include "engine/input/DoubleTap.h"

#include <optional>

#include "engine/input/PointerSearch.h"
#include "engine/time/Clock.h"
#include "engine/ui/Widget.h"

namespace Engine {
namespace {

struct FirstTap {
    Point place;
    Rect reach;
    Ref<Widget> target;
    bool isRebound = false;
    /// None while the finger is down.
    std::optional<double> endTime = {};
};

FirstTap& LatestTap() {
    static FirstTap tap;
    return tap;
}

}  // namespace

bool DoubleTap::IsStray(Point place, const Widget* target) {
    const FirstTap& first = LatestTap();
    if (!first.endTime || Clock::HasCome(*first.endTime + Seconds, Clock::RealTime())) return false;
    if (!first.reach.Contains(place) || (target && target->Get<Harmless>())) return false;
    if (first.isRebound) return true;
    // While the first widget is where it was, it is the finger that has moved.
    return target != first.target.Get() && PointerSearch(first.place).TapTarget() != first.target.Get();
}

void DoubleTap::NoteRebound(const SceneObject& branch) {
    FirstTap& first = LatestTap();
    if (first.target && branch.Contains(&first.target->Object())) first.isRebound = true;
}

void DoubleTap::Begin(Point place, Widget* target) {
    const Rect area = target ? target->GetBox().ScreenRect() : Rect{place.x, place.y, 0, 0};
    LatestTap() = {place, area.Inset(-Reach), target};
}

void DoubleTap::End() {
    if (!LatestTap().endTime) LatestTap().endTime = Clock::RealTime();
}

void DoubleTap::Forget() {
    LatestTap() = {};
}

}  // namespace Engine
