#pragma once

#include <optional>

#include "business/framework/Booster.h"

namespace Korvane::Tessivar::Game {

/// The time that one income step pays to a business or an investment, or a part of it, with the boosters that ran in
/// it. Of a long absence, everything is paid the last 24 hours in which it earned: staying away never pays less.
///
///     interval.Earned(profit)                              // all of it
///     interval.EndedAt(contract.End).Earned(contract.Pay)  // something that ran out on the way
///     car.Mileage += speed * interval.Hours();             // real hours
class IncomeInterval {
public:
    /// Of the step that runs and begins at `paidUntil`. It ends now, or as much earlier as a tax is `late`. `factor`
    /// raises gains all the time.
    IncomeInterval(UtcTime paidUntil, TimeSpan late, std::optional<Booster> own = {}, double factor = 1);

    UtcTime Start() const { return _start; }
    UtcTime End() const { return _end; }
    /// How much of the absence lies before `Start`.
    TimeSpan TimeBefore() const { return _start - _leftAt; }
    /// Never negative, and no booster makes them more.
    double Hours() const { return (_end - _start).TotalHours(); }
    /// What an hourly income without boosters brings. Boosters raise a gain, never a loss.
    double Earned(double perHour) const;

    /// Parts of it. A time outside the interval counts as its nearer end.
    IncomeInterval Until(UtcTime time) const { return Between(_start, time); }
    IncomeInterval Since(UtcTime time) const { return Between(time, _end); }
    IncomeInterval Between(UtcTime from, UtcTime to) const;
    /// The step as it would have been had the player come back at that time, for something that stopped earning then.
    /// After an absence of days it begins before `Start`, but never before he left.
    IncomeInterval EndedAt(UtcTime time) const;

private:
    UtcTime _leftAt;
    UtcTime _start;
    UtcTime _end;
    Booster _ofAll;
    Booster _own;
    double _factor;
};

}  // namespace Korvane::Tessivar::Game
