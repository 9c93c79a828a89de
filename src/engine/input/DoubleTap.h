#pragma once

#include "engine/drawing/Geometry.h"

namespace Engine {

class SceneObject;
class Widget;

/// The second tap of a double tap does nothing when something else has come to lie under the finger: shown, uncovered,
/// moved, grown, or the same widget standing for another thing. `Input` asks here for every tap, so no control has to.
/// The same widget for the same thing takes taps as fast as they come, and so do its neighbours.
class DoubleTap {
public:
    /// From the end of the first tap to the beginning of the second.
    static constexpr double Seconds = 0.5;
    /// How far beside the first widget, as it lay then, the second tap may come down.
    static constexpr float Reach = 60;

    /// A component that derives from this frees its widget from the rule. Only for what can cost the player nothing.
    class Harmless {
    public:
        virtual ~Harmless() = default;
    };

    /// Whether a finger that comes down now on `target` meant what lay there before.
    static bool IsStray(Point place, const Widget* target);
    /// The widgets of this branch stand for another thing from now on. `List::Reload` and `View::FollowAnew` say so.
    static void NoteRebound(const SceneObject& branch);

    /// A finger that is not stray came down; it went up, and its click has been handled.
    static void Begin(Point place, Widget* target);
    static void End();
    /// It was no tap after all.
    static void Forget();
};

}  // namespace Engine
