#pragma once

#include "engine/base/Event.h"

namespace Engine {

/// The steps of a frame that other parts of the engine join.
enum class FramePhase { Input, Tweens, Redraw, Layout, Drawing, EndOfFrame };

/// One `Step` is one frame: input, handed-over work, first-frame hooks, per-frame hooks, routines, tweens, late hooks,
/// changed views, layout, drawing, end-of-frame work. A test calls it itself and needs no window.
class FrameLoop {
public:
    static void Step();

    /// Rests until `Clock::RealTime` reaches a second.
    static void SleepUntil(double realTime);

    static Event<>& Phase(FramePhase phase);

    /// Tells every created component. On the way to the background the preferences are saved too; until the way back
    /// game time stands still and nothing is drawn.
    static void Pause(bool paused);
    /// Tells every created component.
    static void Focus(bool focused);
    /// Asks the app to end; the frame runs to its end first.
    static void Quit();
    static bool IsQuitting();

    /// Tells every component that the app ends, then ends every object, routine, task and timer: the engine is as new.
    static void Shutdown();
};

}  // namespace Engine
