#pragma once

#include <cstdint>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::DataBase {

class Connection;

/// How a column keeps a time. Each column has one form for good; in the game every time is a `UtcTime`.
enum class TimeForm { LocalTicks, UtcTicks, UnixMillis, LocalMillis };

/// Between the times of the game and the numbers in the file. "Local" is the offset that the save was created with and
/// keeps, not the device's: neither a journey nor summer time moves a deadline. The smallest and the largest time
/// ("never") come back as they were.
///
/// Rows say their forms in `Describe`; a statement of its own says it by `LocalTicks(time)` and its kin.
class SavedTime {
public:
    static std::int64_t Write(UtcTime time, TimeForm form);
    static UtcTime Read(std::int64_t saved, TimeForm form);

    /// Old saves hold the milliseconds that were left where newer ones hold ticks.
    static constexpr bool IsTimeLeft(std::int64_t saved) { return saved > 0 && saved <= 10'000'000'000'000; }

    /// Takes the offset from the preferences of the file that was just opened. One without gets the device's.
    static void UseOffsetOf(Connection& connection);
};

inline std::int64_t LocalTicks(UtcTime time) {
    return SavedTime::Write(time, TimeForm::LocalTicks);
}
inline std::int64_t UtcTicks(UtcTime time) {
    return SavedTime::Write(time, TimeForm::UtcTicks);
}
inline std::int64_t UnixMillis(UtcTime time) {
    return SavedTime::Write(time, TimeForm::UnixMillis);
}
inline std::int64_t LocalMillis(UtcTime time) {
    return SavedTime::Write(time, TimeForm::LocalMillis);
}

}  // namespace Korvane::Tessivar::DataBase
