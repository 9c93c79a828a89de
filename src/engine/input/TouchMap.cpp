#include "engine/input/TouchMap.h"

#include <algorithm>
#include <limits>

#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Widget.h"

namespace Engine {
namespace {

constexpr Rect Everywhere{-1e6f, -1e6f, 2e6f, 2e6f};

Rect TouchArea(const Box& box) {
    const float x = std::max(0.0f, Input::LeastTouchSize - box.Width()) / 2;
    const float y = std::max(0.0f, Input::LeastTouchSize - box.Height()) / 2;
    return box.Area().Inset({-x, -y, -x, -y});
}

std::uint64_t Combine(std::uint64_t around, std::uint64_t own) {
    constexpr std::uint64_t Spread = 0x9E3779B97F4A7C15;
    return (around ^ own) * Spread;
}

}  // namespace

TouchMap::TouchMap() {
    const std::vector<SceneObject*> roots = Scenes::Roots();
    for (auto root = roots.rbegin(); root != roots.rend(); ++root) {
        if ((*root)->FindBox() && (*root)->IsShown()) Add(*(*root)->FindBox(), {}, Everywhere, None, 0);
    }
}

void TouchMap::Add(const Box& box, const Matrix& parent, Rect sight, int around, std::uint64_t meaning) {
    if (box._opacity <= 0 || !box._takesInput) return;
    const Matrix matrix = parent * box.LocalMatrix();
    const Rect place = matrix.Bounds(box.Area());
    if (box._clips) sight = sight.Intersection(place);
    if (sight.IsEmpty()) return;
    meaning = Combine(meaning, box._meaning);

    bool isSolid = box._solid;
    Widget* taker = nullptr;
    for (Widget* widget : box._widgets) {
        if (!widget->IsShown()) continue;
        isSolid = isSolid || widget->IsSolid();
        if (!taker && widget->TakesTaps()) taker = widget;
    }
    int target = around;
    if (taker) {
        target = static_cast<int>(_targets.size());
        _targets.push_back({taker, meaning, around});
    }
    const auto& children = box._object.Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if ((*child)->FindBox() && (*child)->IsShown()) Add(*(*child)->FindBox(), matrix, sight, target, meaning);
    }
    if (!isSolid && !taker) return;
    const Rect reach = taker ? matrix.Bounds(TouchArea(box)).Intersection(sight) : Rect();
    _areas.push_back({place.Intersection(sight), reach, place.Centre(), &box._object, target, isSolid});
}

bool TouchMap::StandsIn(int target, int other) const {
    while (target != None && target != other)
        target = _targets[static_cast<std::size_t>(target)].around;
    return target == other;
}

TouchMap::Hit TouchMap::Find(Point onScreen) const {
    Hit hit;
    float nearest = std::numeric_limits<float>::max();
    for (const Area& area : _areas) {
        if (area.seen.Contains(onScreen)) {
            if (!area.isSolid) continue;
            hit.solid = &area;
            break;
        }
        const float distance = (onScreen - area.middle).Length();
        if (distance >= nearest || !area.reach.Contains(onScreen)) continue;
        hit.near = &area;
        nearest = distance;
    }
    if (hit.near && hit.solid && !StandsIn(hit.near->target, hit.solid->target)) hit.near = nullptr;
    return hit;
}

TouchMap::Touch TouchMap::At(Point onScreen) const {
    const Hit hit = Find(onScreen);
    SceneObject* object = hit.solid ? hit.solid->object : nullptr;
    if (hit.near && !hit.near->object->Contains(object)) object = hit.near->object;
    const int target = hit.Target();
    return {object, target == None ? nullptr : _targets[static_cast<std::size_t>(target)].widget};
}

std::uint64_t TouchMap::MeaningAt(Point onScreen) const {
    const int target = Find(onScreen).Target();
    return target == None ? 0 : _targets[static_cast<std::size_t>(target)].meaning;
}

std::uint64_t TouchMap::MeaningOf(const Widget& widget) {
    const auto of = [](const auto& self, const Box* box) -> std::uint64_t {
        return box ? Combine(self(self, box->Parent()), box->_meaning) : 0;
    };
    return of(of, &widget.GetBox());
}

bool TouchMap::IsOver(const Widget& widget, Point onScreen) {
    const Box& box = widget.GetBox();
    // A little more than where the press began: fingers roll.
    return TouchArea(box).Inset(-Input::DragThreshold).Contains(box.ToLocal(onScreen));
}

}  // namespace Engine
