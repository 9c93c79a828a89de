#pragma once

#include <compare>
#include <cstdint>

#include "engine/time/TimeSpan.h"

namespace Engine {

/// Year, month (1 to 12) and day (1 to 31) of the Gregorian calendar.
struct CalendarDate {
    int year = 1;
    int month = 1;
    int day = 1;
    auto operator<=>(const CalendarDate&) const = default;
};

enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

/// The ticks of midnight that begins the date; a day beyond the month's end is its last day.
std::int64_t TicksOfDate(CalendarDate date);
CalendarDate DateOfTicks(std::int64_t ticks);
int DaysInMonth(int year, int month);

struct LocalZone;
struct UtcZone;

/// A point in time, counted in ticks of 100 ns from the start of year 1. `LocalTime` is the device's wall clock and
/// `UtcTime` the universal one; the two never mix, `Clock` converts between them. Arithmetic stops at the ends of the
/// calendar (the years 1 and 9999) instead of leaving it.
template <class Zone>
class Instant {
public:
    static constexpr std::int64_t MaxTicks = 3'155'378'975'999'999'999;
    static constexpr std::int64_t UnixEpochTicks = 621'355'968'000'000'000;

    constexpr Instant() = default;
    constexpr explicit Instant(std::int64_t ticks) : _ticks(Clamp(ticks)) {}
    Instant(int year, int month, int day, int hour = 0, int minute = 0, int second = 0)
        : Instant(TicksOfDate({year, month, day}) + TimeSpan(hour, minute, second).Ticks()) {}

    static constexpr Instant MinValue() { return Instant(0); }
    static constexpr Instant MaxValue() { return Instant(MaxTicks); }

    constexpr std::int64_t Ticks() const { return _ticks; }

    CalendarDate CalendarDay() const { return DateOfTicks(_ticks); }
    int Year() const { return CalendarDay().year; }
    int Month() const { return CalendarDay().month; }
    int Day() const { return CalendarDay().day; }
    constexpr TimeSpan TimeOfDay() const { return TimeSpan(_ticks % TimeSpan::TicksPerDay); }
    constexpr int Hour() const { return TimeOfDay().Hours(); }
    constexpr int Minute() const { return TimeOfDay().Minutes(); }
    constexpr int Second() const { return TimeOfDay().Seconds(); }
    constexpr Engine::DayOfWeek DayOfWeek() const {
        return static_cast<Engine::DayOfWeek>((_ticks / TimeSpan::TicksPerDay + 1) % 7);
    }
    /// Midnight of the same day.
    constexpr Instant Date() const { return Instant(_ticks - _ticks % TimeSpan::TicksPerDay); }

    constexpr Instant AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    constexpr Instant AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    constexpr Instant AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
    constexpr Instant AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    constexpr Instant AddMilliseconds(double millis) const { return *this + TimeSpan::FromMilliseconds(millis); }
    /// The same day of a later or earlier month, or that month's last day.
    Instant AddMonths(int months) const {
        const CalendarDate date = CalendarDay();
        const int month = date.year * 12 + date.month - 1 + months;
        if (month < 12) return MinValue();
        if (month >= 10'000 * 12) return MaxValue();
        return Instant(TicksOfDate({month / 12, month % 12 + 1, date.day}) + TimeOfDay().Ticks());
    }

    constexpr Instant operator+(TimeSpan span) const {
        if (span.Ticks() > MaxTicks - _ticks) return MaxValue();
        if (span.Ticks() < -_ticks) return MinValue();
        return Instant(_ticks + span.Ticks());
    }
    constexpr Instant operator-(TimeSpan span) const {
        return span == TimeSpan::MinValue() ? MaxValue() : *this + -span;
    }
    constexpr TimeSpan operator-(Instant other) const { return TimeSpan(_ticks - other._ticks); }
    constexpr Instant& operator+=(TimeSpan span) { return *this = *this + span; }
    constexpr Instant& operator-=(TimeSpan span) { return *this = *this - span; }
    constexpr auto operator<=>(const Instant&) const = default;

private:
    static constexpr std::int64_t Clamp(std::int64_t ticks) {
        return ticks < 0 ? 0 : ticks > MaxTicks ? MaxTicks : ticks;
    }

    std::int64_t _ticks = 0;
};

using LocalTime = Instant<LocalZone>;
using UtcTime = Instant<UtcZone>;

/// Whole milliseconds since 1970-01-01 00:00 UTC, cut toward zero.
constexpr std::int64_t ToUnixMilliseconds(UtcTime time) {
    return (time.Ticks() - UtcTime::UnixEpochTicks) / TimeSpan::TicksPerMillisecond;
}
constexpr UtcTime FromUnixMilliseconds(std::int64_t millis) {
    constexpr std::int64_t First = -UtcTime::UnixEpochTicks / TimeSpan::TicksPerMillisecond;
    constexpr std::int64_t Last = (UtcTime::MaxTicks - UtcTime::UnixEpochTicks) / TimeSpan::TicksPerMillisecond;
    if (millis < First) return UtcTime::MinValue();
    if (millis > Last) return UtcTime::MaxValue();
    return UtcTime(UtcTime::UnixEpochTicks + millis * TimeSpan::TicksPerMillisecond);
}

}  // namespace Engine
