/*
 * Turns game times into the numbers that columns hold and back, with Write and Read as each
 * other's mirror. Both use one offset for the local forms, kept here for the whole process, so
 * UseOffsetOf has to run on the opened file before a local time is read or written.
 */
#include "save/SavedTime.h"

#include <algorithm>

#include "engine/time/Clock.h"
#include "save/Connection.h"

namespace Korvane::Tessivar::DataBase {
namespace {

constexpr const char* OffsetKey = "time_offset_seconds";
constexpr int MaxOffsetSeconds = 24 * 60 * 60;

TimeSpan offset;

bool IsLocal(TimeForm form) {
    return form == TimeForm::LocalTicks || form == TimeForm::LocalMillis;
}

bool IsMillis(TimeForm form) {
    return form == TimeForm::UnixMillis || form == TimeForm::LocalMillis;
}

// The two extreme times mean "never" and stay unshifted; moved by some hours, they would no longer
// compare equal to their constants.
UtcTime Shifted(UtcTime time, TimeSpan by) {
    return time == UtcTime::MinValue() || time == UtcTime::MaxValue() ? time : time + by;
}

}  // namespace

std::int64_t SavedTime::Write(UtcTime time, TimeForm form) {
    if (IsLocal(form)) time = Shifted(time, offset);
    if (IsMillis(form)) return ToUnixMilliseconds(time);
    // "Never" plus some hours must not come back as years that are left.
    return IsTimeLeft(time.Ticks()) ? 0 : time.Ticks();
}

UtcTime SavedTime::Read(std::int64_t saved, TimeForm form) {
    // Milliseconds are coarser than ticks, so the largest time could come back a little smaller
    // and then be shifted like an ordinary one.
    if (IsMillis(form) && saved >= ToUnixMilliseconds(UtcTime::MaxValue())) return UtcTime::MaxValue();
    const UtcTime time = IsMillis(form) ? FromUnixMilliseconds(saved) : UtcTime(saved);
    return IsLocal(form) ? Shifted(time, -offset) : time;
}

void SavedTime::UseOffsetOf(Connection& connection) {
    const SqlValue key = OffsetKey;
    int seconds = 0;
    if (!connection.ReadValue("SELECT INT_VALUE FROM PREFS_TABLE WHERE NAME = ?", {&key, 1}, ColumnType::Int,
                              &seconds)) {
        const UtcTime now = Clock::UtcNow();
        // A device three hours ahead of UTC gives 10800. The number is stored, so later openings
        // find it and do not ask the device again.
        seconds = static_cast<int>((Clock::ToLocal(now).Ticks() - now.Ticks()) / TimeSpan::TicksPerSecond);
        connection.Run("INSERT INTO PREFS_TABLE (NAME, INT_VALUE) VALUES (?, ?)", key, seconds);
    }
    // Whatever the file says, the shift stays within a day: a stored 100000 counts as 86400.
    offset = TimeSpan::FromSeconds(std::clamp(seconds, -MaxOffsetSeconds, MaxOffsetSeconds));
}

}  // namespace Korvane::Tessivar::DataBase
