#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"
#include "engine/time/TimeSpan.h"

namespace Korvane::Tessivar::Game {

class TimeFormatter {
public:
    /// Unix milliseconds, as the save file keeps them.
    static std::int64_t GetDateTimeMillis(UtcTime dateTime);
    static UtcTime GetDateTimeFromMillis(std::int64_t millis);

    static TimeSpan ClampNonNegative(TimeSpan elapsed);
    /// The time from now to `endTime`; zero once it has passed.
    static TimeSpan GetRemainingTime(UtcTime endTime);
    /// For a wait that is told in minutes alone: the last one has begun until it is over.
    static int BegunMinutes(TimeSpan time) { return static_cast<int>(std::ceil(time.TotalMinutes())); }
    /// For less than an hour: what still runs never has 0 minutes left.
    static int MinutesLeft(TimeSpan time) { return time > TimeSpan::Zero() ? std::max(1, time.Minutes()) : 0; }
};

}  // namespace Korvane::Tessivar::Game
