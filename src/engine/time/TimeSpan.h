/*
 * Represents a length of time as one signed 64-bit count of ticks, from which components and
 * totals are computed on demand. Values made from floating-point numbers, and products with a
 * factor, go through FromUnits, which keeps them within range. Sums, differences and negation are
 * plain integer arithmetic without such limits.
 */
#pragma once

#include <compare>
#include <cstdint>
#include <limits>

namespace Engine {

/// A length of time in ticks of 100 ns; may be negative.
class TimeSpan {
public:
    static constexpr std::int64_t TicksPerMillisecond = 10'000;
    static constexpr std::int64_t TicksPerSecond = 1'000 * TicksPerMillisecond;
    static constexpr std::int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr std::int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr std::int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(std::int64_t ticks) : _ticks(ticks) {}
    // The parts need not be in their usual ranges: 0 hours and 90 minutes make 1 h 30 min. The
    // tick constants are 64 bits wide, so the products are too.
    constexpr TimeSpan(int hours, int minutes, int seconds)
        : _ticks(hours * TicksPerHour + minutes * TicksPerMinute + seconds * TicksPerSecond) {}

    /// Fractions count; a value beyond the range gives the nearest end of it, not-a-number gives zero.
    static constexpr TimeSpan FromDays(double days) { return FromUnits(days, TicksPerDay); }
    static constexpr TimeSpan FromHours(double hours) { return FromUnits(hours, TicksPerHour); }
    static constexpr TimeSpan FromMinutes(double minutes) { return FromUnits(minutes, TicksPerMinute); }
    static constexpr TimeSpan FromSeconds(double seconds) { return FromUnits(seconds, TicksPerSecond); }
    static constexpr TimeSpan FromMilliseconds(double millis) { return FromUnits(millis, TicksPerMillisecond); }

    static constexpr TimeSpan Zero() { return TimeSpan(0); }
    static constexpr TimeSpan MaxValue() { return TimeSpan(std::numeric_limits<std::int64_t>::max()); }
    static constexpr TimeSpan MinValue() { return TimeSpan(std::numeric_limits<std::int64_t>::min()); }

    constexpr std::int64_t Ticks() const { return _ticks; }

    /// Components: 26 h 5 min has 1 day, 2 hours and 5 minutes. Negative for a negative span.
    constexpr int Days() const { return static_cast<int>(_ticks / TicksPerDay); }
    // Division and remainder both cut toward zero, so the parts of a negative span add up again:
    // -90 minutes has -1 hours and -30 minutes.
    constexpr int Hours() const { return static_cast<int>(_ticks / TicksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(_ticks / TicksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(_ticks / TicksPerSecond % 60); }
    constexpr int Milliseconds() const { return static_cast<int>(_ticks / TicksPerMillisecond % 1000); }

    /// Totals: 26 h 5 min has 26.08 total hours.
    constexpr double TotalHours() const { return static_cast<double>(_ticks) / TicksPerHour; }
    constexpr double TotalMinutes() const { return static_cast<double>(_ticks) / TicksPerMinute; }
    constexpr double TotalSeconds() const { return static_cast<double>(_ticks) / TicksPerSecond; }
    constexpr double TotalMilliseconds() const { return static_cast<double>(_ticks) / TicksPerMillisecond; }

    // MinValue has no positive counterpart in 64 bits and must not be negated; Instant rules it
    // out before it subtracts a span.
    constexpr TimeSpan operator-() const { return TimeSpan(-_ticks); }
    // The sum must fit into 64 bits. MaxValue plus anything positive does not.
    constexpr TimeSpan operator+(TimeSpan other) const { return TimeSpan(_ticks + other._ticks); }
    constexpr TimeSpan operator-(TimeSpan other) const { return TimeSpan(_ticks - other._ticks); }
    // The count passes through a double, which is exact up to 2^53 ticks, about 28 years; longer
    // spans may be rounded even with a factor of 1.
    constexpr TimeSpan operator*(double factor) const { return FromUnits(static_cast<double>(_ticks) * factor, 1); }
    // A ratio without unit: 3 s by 2 s gives 1.5.
    constexpr double operator/(TimeSpan other) const {
        return static_cast<double>(_ticks) / static_cast<double>(other._ticks);
    }
    constexpr TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
    constexpr TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
    constexpr auto operator<=>(const TimeSpan&) const = default;

private:
    // The order of the checks matters, because converting a double that is not-a-number or out of
    // range to an integer is undefined.
    static constexpr TimeSpan FromUnits(double value, std::int64_t ticksPerUnit) {
        const double ticks = value * static_cast<double>(ticksPerUnit);
        // Only not-a-number differs from itself. It would pass both comparisons below and reach
        // the conversion.
        if (ticks != ticks) return Zero();
        // As a double this literal is rounded up to 2^63, one more than the largest count, so
        // equality has to be caught as well.
        if (ticks >= 9223372036854775807.0) return MaxValue();
        if (ticks <= -9223372036854775808.0) return MinValue();
        // Cuts toward zero: 1.5 ticks become 1, and -1.5 become -1.
        return TimeSpan(static_cast<std::int64_t>(ticks));
    }

    std::int64_t _ticks = 0;
};

}  // namespace Engine
