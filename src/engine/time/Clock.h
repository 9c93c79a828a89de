#pragma once

#include <string>

#include "engine/time/Instant.h"
#include "engine/time/TimeSpan.h"

namespace Engine {

/// The only source of time. It follows the device, unless a test (or the command-line driver) has stopped it: then it
/// moves only when told to.
///
/// Frame times stay the same throughout a frame; `Now`, `UtcNow` and `RealTime` read the clock itself.
class Clock {
public:
    static LocalTime Now();
    static UtcTime UtcNow();

    /// Conversions between wall clock and universal time; results beyond the calendar stop at its ends. A wall-clock
    /// time that occurs twice, or not at all, because summer time ends or begins is read as standard time.
    static LocalTime ToLocal(UtcTime time);
    static UtcTime ToUtc(LocalTime time);

    /// Seconds between this frame and the last one: game time (scaled by `TimeScale`) and real time.
    static double DeltaTime();
    static double UnscaledDeltaTime();
    /// Seconds from the start to this frame: game time and real time.
    static double Time();
    static double UnscaledTime();
    /// Seconds since the start at this moment, also within a frame. Never goes backwards.
    static double RealTime();

    /// Whether a moment counted in seconds has come, leaving aside the rounding of sums.
    static constexpr bool HasCome(double moment, double now) { return moment <= now + 1e-6; }

    static void SetTimeScale(double scale);

    /// Begins a frame: the frame times move on to now. Called by the frame loop only.
    static void BeginFrame();
    /// The app was in the background since the last frame: that was no game time. Called by the frame loop only.
    static void EndAbsence();

    /// Stops the clock at a moment; from now on `Advance` moves all times, and `Set` (the player changes the device's
    /// date) only the date.
    static void Stop(UtcTime now);
    static void Advance(TimeSpan span);
    static void Set(UtcTime now);
    /// Follows the device again.
    static void Run();
    static bool IsStopped();

    /// An IANA name ("Europe/Berlin"); empty for the device's own.
    static void SetTimeZone(const std::string& name);

    /// All times since the start begin anew at zero.
    static void Restart();
};

}  // namespace Engine
