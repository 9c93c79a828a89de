#pragma once

#include "engine/drawing/Geometry.h"

namespace Engine {

class SceneObject;
class TouchMap;
class Widget;

/// A tap costs only what the player saw under his finger when he decided to tap. What has come there since, in whatever
/// way (shown, uncovered, moved, grown, or the same widget standing for another thing), takes no tap, unless it is
/// harmless (`Widget::IsHarmless`) and the tap no repetition of the one that brought it there (`HoldBack`). `Input`
/// asks here for every tap, so no control has to.
///
/// What lies where it lay, for the same thing, takes taps as fast as they come.
class StrayTap {
public:
    /// From the decision to the finger on the screen.
    static constexpr double DecisionSeconds = 0.3;
    /// A tap that follows the last one there sooner, one that was dropped too, was decided with the first of them.
    static constexpr double PauseSeconds = 0.5;
    /// Whoever goes on tapping for longer than this has seen what lies there now.
    static constexpr double SeriesSeconds = 1;
    /// How far from the first tap the others come down. What is aimed at elsewhere was decided anew.
    static constexpr float Reach = 180;

    /// Whether a finger that comes down now would be dropped.
    static bool IsStray(Point place, const TouchMap& present);

    /// At the end of each frame: what the player sees from now on.
    static void NoteFrame();

    /// The finger came down, perhaps while the input is off; it went up, and its click has been handled. Returns
    /// whether it is stray.
    static bool Begin(Point place, const TouchMap& present, bool isEnabled);
    static void End();

    /// For so many seconds, what the tap that is being handled brings to its own place takes none: that would be its
    /// repetition.
    static void HoldBack(double seconds = SeriesSeconds);
    /// The player scrolls it himself, and sees what comes.
    static void NoteScrolled(SceneObject& branch);

    /// Forgets all that was seen.
    static void Clear();
};

}  // namespace Engine
