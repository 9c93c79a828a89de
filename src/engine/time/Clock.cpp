/*
 * Keeps the game's clocks in one shared state: the date, the real time since the start, and the
 * frame times derived from it. While the clock runs, the date comes from the system clock and real
 * time from the steady clock, so a changed device date doesn't disturb frame times. Once stopped,
 * both are read from stored values. BeginFrame turns real time into the deltas and sums that stay
 * fixed until the next frame.
 */
#include "engine/time/Clock.h"

#include <chrono>
#include <memory>
#include <unicode/timezone.h>
#include <utility>

namespace Engine {
namespace {

struct State {
    bool stopped = false;
    UtcTime stoppedAt;
    TimeSpan stoppedRealTime;
    std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
    double timeScale = 1;
    double delta = 0;
    double unscaledDelta = 0;
    double time = 0;
    double unscaledTime = 0;
    // Seconds to leave out of the next game-time delta; BeginFrame uses them up.
    double absence = 0;
    std::unique_ptr<icu::TimeZone> zone;
};

State& Shared() {
    static State state;
    return state;
}

const icu::TimeZone& Zone() {
    State& state = Shared();
    // The device's zone is looked up at first use, unless SetTimeZone has chosen one before.
    if (!state.zone) state.zone.reset(icu::TimeZone::createDefault());
    return *state.zone;
}

/// The zone's offset at a moment given in Unix milliseconds, of the wall clock or of universal time.
TimeSpan OffsetAt(std::int64_t millis, bool isLocal) {
    std::int32_t raw = 0;
    std::int32_t summer = 0;
    UErrorCode status = U_ZERO_ERROR;
    Zone().getOffset(static_cast<UDate>(millis), isLocal, raw, summer, status);
    // ICU gives the standard offset and the summer-time addition apart; Berlin in July has 1 h + 1
    // h. If it fails, the time is taken as universal.
    return U_SUCCESS(status) ? TimeSpan::FromMilliseconds(raw + summer) : TimeSpan::Zero();
}

}  // namespace

LocalTime Clock::Now() {
    return ToLocal(UtcNow());
}

UtcTime Clock::UtcNow() {
    const State& state = Shared();
    if (state.stopped) return state.stoppedAt;
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return UtcTime(UtcTime::UnixEpochTicks +
                   std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100);
}

LocalTime Clock::ToLocal(UtcTime time) {
    return LocalTime(time.Ticks()) + OffsetAt(ToUnixMilliseconds(time), false);
}

UtcTime Clock::ToUtc(LocalTime time) {
    // The zone lookup wants wall-clock figures counted as if they were universal. 14:00 in a zone
    // two hours ahead is looked up as 14:00 and becomes 12:00.
    const UtcTime sameFigures(time.Ticks());
    return sameFigures - OffsetAt(ToUnixMilliseconds(sameFigures), true);
}

double Clock::DeltaTime() {
    return Shared().delta;
}
double Clock::UnscaledDeltaTime() {
    return Shared().unscaledDelta;
}
double Clock::Time() {
    return Shared().time;
}
double Clock::UnscaledTime() {
    return Shared().unscaledTime;
}

double Clock::RealTime() {
    const State& state = Shared();
    if (state.stopped) return state.stoppedRealTime.TotalSeconds();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - state.start).count();
}

void Clock::SetTimeScale(double scale) {
    // A negative scale would let game time run backwards.
    Shared().timeScale = scale < 0 ? 0 : scale;
}

void Clock::BeginFrame() {
    State& state = Shared();
    const double now = RealTime();
    state.unscaledDelta = now - state.unscaledTime;
    state.unscaledTime = now;
    // Only game time leaves out the absence. With the last frame at 10 s, a return at 70 s and
    // this frame at 70.02 s, the unscaled delta is 60.02 and the game delta 0.02 at scale 1.
    state.delta = (state.unscaledDelta - std::exchange(state.absence, 0)) * state.timeScale;
    state.time += state.delta;
}

void Clock::EndAbsence() {
    State& state = Shared();
    // Measured from the last frame, so it has to be called before the BeginFrame that follows the
    // return.
    state.absence = RealTime() - state.unscaledTime;
}

void Clock::Stop(UtcTime now) {
    State& state = Shared();
    // Read before the flag is set, because RealTime answers with this very field once the clock is
    // stopped.
    state.stoppedRealTime = TimeSpan::FromSeconds(RealTime());
    state.stopped = true;
    state.stoppedAt = now;
}

void Clock::Advance(TimeSpan span) {
    State& state = Shared();
    state.stoppedAt += span;
    state.stoppedRealTime += span;
}

void Clock::Set(UtcTime now) {
    Shared().stoppedAt = now;
}

void Clock::Run() {
    State& state = Shared();
    if (!state.stopped) return;
    // The start is moved so that real time goes on from where it stood, without the time spent
    // stopped. A tick is 100 ns.
    state.start = std::chrono::steady_clock::now() - std::chrono::nanoseconds(state.stoppedRealTime.Ticks() * 100);
    state.stopped = false;
}

bool Clock::IsStopped() {
    return Shared().stopped;
}

void Clock::SetTimeZone(const std::string& name) {
    Shared().zone.reset(name.empty() ? icu::TimeZone::createDefault()
                                     : icu::TimeZone::createTimeZone(icu::UnicodeString::fromUTF8(name)));
}

void Clock::Restart() {
    // A stopped clock stays stopped, at its date but with real time zero; the time zone stays too.
    State& state = Shared();
    state.start = std::chrono::steady_clock::now();
    state.stoppedRealTime = TimeSpan::Zero();
    state.timeScale = 1;
    state.delta = state.unscaledDelta = state.time = state.unscaledTime = state.absence = 0;
}

}  // namespace Engine
