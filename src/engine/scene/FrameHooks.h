#pragma once

namespace Engine {

class Component;

/// The shown components that override a per-frame hook, in the order in which they were shown. For the engine's loop.
class FrameHooks {
public:
    static void Add(Component& component, bool first, bool frame, bool late);
    static void Remove(Component& component);

    static void RunFirst();
    static void RunFrame();
    static void RunLate();

private:
    /// Makes up for a first-frame hook that has not run yet; false when that has hidden the component.
    static bool BeginFirst(Component& component);
};

}  // namespace Engine
