/*
 * Cuts out the stretch of time that an income step pays for and turns it into money. Parts are
 * clamped copies, so the boosters and the factor go with them.
 */
#include "business/framework/IncomeInterval.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/economy/IncomeTimers.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

IncomeInterval::IncomeInterval(UtcTime paidUntil, TimeSpan late, std::optional<Booster> own, double factor)
    : _leftAt(paidUntil - BalanceCounter::Instance->Timers().TimeBeyondLimit()),
      _start(paidUntil),
      _end(std::max(_start, Clock::UtcNow())),
      _ofAll(Booster::OfAll()),
      _own(own.value_or(Booster())),
      _factor(factor) {
    *this = EndedAt(_end - late);
}

IncomeInterval IncomeInterval::Between(UtcTime from, UtcTime to) const {
    IncomeInterval part = *this;
    part._start = std::clamp(from, _start, _end);
    part._end = std::clamp(to, part._start, _end);
    return part;
}

IncomeInterval IncomeInterval::EndedAt(UtcTime time) const {
    IncomeInterval earlier = *this;
    earlier._end = std::clamp(time, _leftAt, _end);
    earlier._start = std::max(_leftAt, earlier._end - BalanceCounter::MaxOfflineIncomeDuration);
    return earlier;
}

double IncomeInterval::Earned(double perHour) const {
    if (perHour <= 0) return perHour * Hours();
    const IncomeInterval underAll = Between(_ofAll.start, _ofAll.End());
    const double own = Between(_own.start, _own.End()).Hours();
    const double both = underAll.Between(_own.start, _own.End()).Hours();
    // The overlap counts twice because the boosters multiply: 10 hours, with 4 at an own share of
    // 0.5, 6 at a common share of 1 and 2 under both, count as 10 + 2 + (6 + 1) = 19.
    return perHour * _factor * (Hours() + _own.share * own + _ofAll.share * (underAll.Hours() + _own.share * both));
}

}  // namespace Korvane::Tessivar::Game
