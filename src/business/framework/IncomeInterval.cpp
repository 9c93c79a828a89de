#include "business/framework/IncomeInterval.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

IncomeInterval::IncomeInterval(TimeSpan late, std::optional<Booster> booster)
    : _start(BalanceCounter::Instance->LastUpdateTime),
      _end(std::max(_start, Clock::Now() - late)),
      _ofAll(Booster::OfAll()),
      _own(booster.value_or(Booster())) {}

TimeSpan IncomeInterval::Between(LocalTime from, LocalTime to) {
    if (to <= from) return {};
    // The wall clock alone would pay an hour too much or too little over the night in which summer time begins or ends.
    const LocalTime now = Clock::Now();
    const UtcTime utcNow = Clock::UtcNow();
    const auto toUtc = [&](LocalTime time) {
        const UtcTime utc = Clock::ToUtc(time);
        // In the first of the two hours with the same name, the past would lie in the second.
        return time <= now && utc > utcNow ? utcNow - (now - time) : utc;
    };
    return toUtc(to) - toUtc(from);
}

LocalTime IncomeInterval::Hold(LocalTime time) const {
    return std::clamp(time, _start, _end);
}

double IncomeInterval::Hours(LocalTime from, LocalTime to) const {
    const auto hours = [&](LocalTime start, LocalTime end) {
        return Between(std::max(start, from), std::min(end, to)).TotalHours();
    };
    const double both = hours(std::max(_ofAll.start, _own.start), std::min(_ofAll.End(), _own.End()));
    return hours(from, to) + _ofAll.share * hours(_ofAll.start, _ofAll.End()) +
           _own.share * hours(_own.start, _own.End()) + _ofAll.share * _own.share * both;
}

}  // namespace Korvane::Tessivar::Game
