#pragma once

#include <functional>

#include "engine/drawing/Geometry.h"

namespace Engine {

class SceneObject;
class TouchMap;
class Widget;

/// A tap does what the player saw under his finger when he decided to tap. What has come there since, in whatever way
/// (shown, uncovered, moved, grown, or the same widget standing for another thing), takes no tap. `Input` asks here for
/// every tap, so no control has to.
///
/// What lies where it lay, for the same thing, takes taps as fast as they come.
class StrayTap {
public:
    /// From the decision to the finger on the screen.
    static constexpr double DecisionSeconds = 0.3;
    /// A tap that follows the last one there sooner, one that was dropped too, was decided with the first of them.
    static constexpr double PauseSeconds = 0.5;
    /// How far beside the widget of the first tap, as it lay then, the others may come down.
    static constexpr float Reach = 60;

    /// Whether a finger that comes down now would be dropped.
    static bool IsStray(Point place, const TouchMap& present);

    /// At the end of each frame: what the player sees from now on.
    static void NoteFrame();

    /// The finger came down; it went up, and its click has been handled. Returns whether it is stray.
    static bool Begin(Point place, const TouchMap& present);
    static void End();

    /// The player scrolls it himself, and sees what comes.
    static void NoteScrolled(SceneObject& branch);
    /// Runs the click that the tap was.
    static void Handle(const std::function<void()>& click);
    /// The click that is being handled, if any, has bought or sold what its widget stood for: the next one there is for
    /// the next thing.
    static void NotePaid();

    /// Forgets all that was seen.
    static void Clear();
};

}  // namespace Engine
