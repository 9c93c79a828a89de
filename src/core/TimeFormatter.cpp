/*
 * Converts between UtcTime and Unix milliseconds and tells how long remains until a moment. The
 * remaining time is measured against Clock at each call and clamped at zero.
 */
#include "core/TimeFormatter.h"

#include <algorithm>

#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

std::int64_t TimeFormatter::GetDateTimeMillis(UtcTime dateTime) {
    return ToUnixMilliseconds(dateTime);
}

UtcTime TimeFormatter::GetDateTimeFromMillis(std::int64_t millis) {
    return FromUnixMilliseconds(millis);
}

TimeSpan TimeFormatter::ClampNonNegative(TimeSpan elapsed) {
    return std::max(elapsed, TimeSpan::Zero());
}

TimeSpan TimeFormatter::GetRemainingTime(UtcTime endTime) {
    return ClampNonNegative(endTime - Clock::UtcNow());
}

}  // namespace Korvane::Tessivar::Game
