#include "business/framework/IncomeInterval.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

IncomeInterval::IncomeInterval(TimeSpan late, std::optional<Booster> booster)
    : _start(BalanceCounter::Instance->LastUpdateTime),
      _end(std::max(_start, Clock::UtcNow() - late)),
      _ofAll(Booster::OfAll()),
      _own(booster.value_or(Booster())) {}

UtcTime IncomeInterval::Hold(UtcTime time) const {
    return std::clamp(time, _start, _end);
}

double IncomeInterval::Hours(UtcTime from, UtcTime to) const {
    const auto hours = [&](UtcTime start, UtcTime end) {
        return std::max(0.0, (std::min(end, to) - std::max(start, from)).TotalHours());
    };
    const double both = hours(std::max(_ofAll.start, _own.start), std::min(_ofAll.End(), _own.End()));
    return hours(from, to) + _ofAll.share * hours(_ofAll.start, _ofAll.End()) +
           _own.share * hours(_own.start, _own.End()) + _ofAll.share * _own.share * both;
}

}  // namespace Korvane::Tessivar::Game
