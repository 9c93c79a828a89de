/*
 * Calls the first-frame, per-frame and late hooks of components from three lists, in the order in
 * which they were added. A component that still waits for its first frame gets `OnFirstFrame` from
 * whichever run reaches it first, through `BeginFirst`. The lists hold plain pointers, so a
 * component must be taken out with `Remove` before it is destroyed.
 */
#include "engine/scene/FrameHooks.h"

#include <algorithm>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/scene/Component.h"

namespace Engine {
namespace {

/// Components may come and go while the list is walked: those that go leave a gap until the walk is over, those that
/// come wait for the next walk.
class HookList {
public:
    void Add(Component& component) { _components.push_back(&component); }

    void Remove(const Component& component) {
        const auto place = std::find(_components.begin(), _components.end(), &component);
        if (place == _components.end()) return;
        *place = nullptr;
        _hasGaps = true;
        // During a walk, closing the gap would shift the next component into a place already
        // passed.
        if (!_walking) Close();
    }

    template <class Hook>
    void Run(Hook hook) {
        _walking = true;
        // Taken once, so that newcomers wait; the index stays good when an addition moves the
        // storage.
        const std::size_t count = _components.size();
        for (std::size_t i = 0; i < count; ++i) {
            if (_components[i]) RunGuarded("A frame hook", [&] { hook(*_components[i]); });
        }
        _walking = false;
        if (_hasGaps) Close();
    }

private:
    void Close() {
        std::erase(_components, nullptr);
        _hasGaps = false;
    }

    std::vector<Component*> _components;
    bool _walking = false;
    bool _hasGaps = false;
};

struct Lists {
    HookList first;
    HookList frame;
    HookList late;
};

Lists& HookLists() {
    static Lists lists;
    return lists;
}

}  // namespace

void FrameHooks::Add(Component& component, bool first, bool frame, bool late) {
    if (first) HookLists().first.Add(component);
    if (frame) HookLists().frame.Add(component);
    if (late) HookLists().late.Add(component);
}

void FrameHooks::Remove(Component& component) {
    HookLists().first.Remove(component);
    HookLists().frame.Remove(component);
    HookLists().late.Remove(component);
}

void FrameHooks::RunFirst() {
    HookLists().first.Run([](Component& component) { BeginFirst(component); });
}
void FrameHooks::RunFrame() {
    HookLists().frame.Run([](Component& component) {
        if (BeginFirst(component)) component.OnFrame();
    });
}
void FrameHooks::RunLate() {
    HookLists().late.Run([](Component& component) {
        if (BeginFirst(component)) component.OnLateFrame();
    });
}

bool FrameHooks::BeginFirst(Component& component) {
    if (!component._hasFirstFrame) return true;
    // It was shown after the first-frame hooks of this frame ran.
    HookLists().first.Remove(component);
    // Cleared before the call, so that the hook runs once even if it fails.
    component._hasFirstFrame = false;
    component.OnFirstFrame();
    // The hook may have hidden its component, whose `OnFrame` or `OnLateFrame` must then be left
    // out.
    return component._shown;
}

}  // namespace Engine
