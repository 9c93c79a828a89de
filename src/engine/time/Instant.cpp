/*
 * Converts between calendar dates and ticks counted from the start of year 1, using the calendar
 * of std::chrono. Both directions go through whole days since FirstDay.
 */
#include "engine/time/Instant.h"

#include <algorithm>
#include <chrono>

namespace Engine {
namespace {

constexpr std::chrono::sys_days FirstDay{std::chrono::year{1} / std::chrono::January / 1};

}  // namespace

std::int64_t TicksOfDate(CalendarDate date) {
    // 31 April becomes 30 April, which lets AddMonths pass on the day unchanged. The month itself
    // must be 1 to 12.
    const int day = std::clamp(date.day, 1, DaysInMonth(date.year, date.month));
    const std::chrono::sys_days point{std::chrono::year{date.year} / date.month / day};
    return (point - FirstDay).count() * TimeSpan::TicksPerDay;
}

CalendarDate DateOfTicks(std::int64_t ticks) {
    // The division drops the time of day.
    const std::chrono::year_month_day date{FirstDay + std::chrono::days{ticks / TimeSpan::TicksPerDay}};
    return {static_cast<int>(date.year()), static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day()))};
}

int DaysInMonth(int year, int month) {
    const std::chrono::year_month_day_last last{std::chrono::year{year} / month / std::chrono::last};
    return static_cast<int>(static_cast<unsigned>(last.day()));
}

}  // namespace Engine
