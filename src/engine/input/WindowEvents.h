#pragma once

namespace Engine {

/// Reads the window's events at the start of each frame and passes them to `Input`, `Screen` and `FrameLoop`. The only
/// place that does.
class WindowEvents {
public:
    /// After `Screen::Open` with a window.
    static void Start();
    static void Stop();
    /// Sleeps until something comes in (true) or the time is over: for an app that rests.
    static bool Wait(double seconds);
};

}  // namespace Engine
