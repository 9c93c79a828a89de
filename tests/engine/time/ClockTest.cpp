/*
 * Covers the calendar types, the conversion between UTC and local time, and the frame clock.
 * Calendar values count ticks and stop at the ends of their range instead of wrapping round. The
 * clock tests change global settings such as zone and scale, and move time only through Step and
 * Advance.
 */
#include "engine/time/Clock.h"
#include "tests/support/EngineTest.h"

using namespace Engine;

namespace {

class ClockTest : public EngineTest {};

TEST_F(ClockTest, CalendarCountsTicksFromYearOne) {
    const UtcTime time(2024, 2, 29, 13, 5, 7);
    // A second has ten million ticks: 738,944 whole days and 47,107 seconds make 63,844,808,707
    // seconds.
    EXPECT_EQ(time.Ticks(), 638'448'087'070'000'000);
    EXPECT_EQ(time.CalendarDay(), (CalendarDate{2024, 2, 29}));
    EXPECT_EQ(time.DayOfWeek(), DayOfWeek::Thursday);
    // February 2025 has no 29th, so the day is cut to the last one of that month.
    EXPECT_EQ(time.AddMonths(12), UtcTime(2025, 2, 28, 13, 5, 7));
    EXPECT_EQ(ToUnixMilliseconds(UtcTime(1970, 1, 2)), 86'400'000);
    EXPECT_EQ(FromUnixMilliseconds(-1), UtcTime(1969, 12, 31, 23, 59, 59).AddMilliseconds(999));
}

TEST_F(ClockTest, ArithmeticStopsAtTheEndsOfTheCalendar) {
    EXPECT_EQ(LocalTime::MaxValue().AddDays(1), LocalTime::MaxValue());
    EXPECT_EQ(LocalTime::MinValue() - TimeSpan(1), LocalTime::MinValue());
    EXPECT_EQ(FromUnixMilliseconds(INT64_MAX), UtcTime::MaxValue());
    EXPECT_EQ(FromUnixMilliseconds(INT64_MIN), UtcTime::MinValue());
    // Tokyo is nine hours ahead, so converting the last UTC moment would pass the end, and
    // converting the first local one would fall before the start.
    Clock::SetTimeZone("Asia/Tokyo");
    EXPECT_EQ(Clock::ToLocal(UtcTime::MaxValue()), LocalTime::MaxValue());
    EXPECT_EQ(Clock::ToUtc(LocalTime::MinValue()), UtcTime::MinValue());
}

TEST_F(ClockTest, WallClockFollowsTheTimeZoneAndSummerTime) {
    Clock::SetTimeZone("Europe/Berlin");
    EXPECT_EQ(Clock::ToLocal(UtcTime(2026, 1, 5, 10)), LocalTime(2026, 1, 5, 11));
    EXPECT_EQ(Clock::ToLocal(UtcTime(2026, 7, 5, 10)), LocalTime(2026, 7, 5, 12));
    EXPECT_EQ(Clock::ToUtc(LocalTime(2026, 7, 5, 12)), UtcTime(2026, 7, 5, 10));
    EXPECT_EQ(Clock::Now(), LocalTime(2026, 1, 5, 11));
}

TEST_F(ClockTest, FrameTimesStayTheSameWithinAFrame) {
    Clock::SetTimeScale(2);
    Step(0.5);
    // Advance moves time without starting a frame. Only RealTime sees it, 0.5 + 10, while the
    // scaled frame values stay at 0.5 * 2 = 1.
    Clock::Advance(TimeSpan::FromSeconds(10));
    EXPECT_DOUBLE_EQ(Clock::DeltaTime(), 1);
    EXPECT_DOUBLE_EQ(Clock::UnscaledDeltaTime(), 0.5);
    EXPECT_DOUBLE_EQ(Clock::Time(), 1);
    EXPECT_DOUBLE_EQ(Clock::UnscaledTime(), 0.5);
    EXPECT_DOUBLE_EQ(Clock::RealTime(), 10.5);
}

TEST_F(ClockTest, SpansHaveComponentsAndTotals) {
    const TimeSpan span(26, 5, 7);
    EXPECT_EQ(span.Days(), 1);
    EXPECT_EQ(span.Hours(), 2);
    EXPECT_EQ(span.Minutes(), 5);
    // Hours() is the remainder after whole days, but the total keeps them: 26 + 5/60 + 7/3600 is
    // about 26.085.
    EXPECT_NEAR(span.TotalHours(), 26.085, 0.001);
    EXPECT_EQ(TimeSpan::FromHours(1e300), TimeSpan::MaxValue());
}

}  // namespace
