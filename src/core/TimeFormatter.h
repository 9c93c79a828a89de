#pragma once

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
};

}  // namespace Korvane::Tessivar::Game
