#pragma once

#include <optional>

#include "business/framework/Booster.h"

namespace Korvane::Tessivar::Game {

/// The time that one income step pays to a business, or a part of it, with the boosters that ran in it.
///
///     interval.Earned(profit)                            // all of it
///     interval.Until(contract.End).Earned(contract.Pay)  // something that ran out on the way
///     car.Mileage += speed * interval.Hours();           // real hours
class IncomeInterval {
public:
    /// From the economy's `LastUpdateTime` up to now, without the last part, in which a tax was overdue. `factor`
    /// raises gains all the time.
    explicit IncomeInterval(TimeSpan late = {}, std::optional<Booster> own = {}, double factor = 1);

    UtcTime Start() const { return _start; }
    UtcTime End() const { return _end; }
    /// Never negative, and no booster makes them more.
    double Hours() const { return (_end - _start).TotalHours(); }
    /// What an hourly income without boosters brings. Boosters raise a gain, never a loss.
    double Earned(double perHour) const;

    /// Parts of it. A time outside the interval counts as its nearer end.
    IncomeInterval Until(UtcTime time) const { return Between(_start, time); }
    IncomeInterval Since(UtcTime time) const { return Between(time, _end); }
    IncomeInterval Between(UtcTime from, UtcTime to) const;
    /// The step as it would have been had the player come back at that time, for a business that stopped earning then.
    /// After an absence of days it begins before `Start`: the hours that are paid are the last in which it earned.
    IncomeInterval EndedAt(UtcTime time) const;

private:
    UtcTime _start;
    UtcTime _end;
    Booster _ofAll;
    Booster _own;
    double _factor;
};

}  // namespace Korvane::Tessivar::Game
