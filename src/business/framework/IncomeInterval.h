#pragma once

#include <optional>

#include "business/framework/Booster.h"

namespace Korvane::Tessivar::Game {

/// The time that one income step pays to a business: from the economy's `LastUpdateTime` up to now. What happened
/// within it splits it into parts, each paid at its own income:
///
///     const IncomeInterval interval(GetLateTaxPaymentTime(includingTax), ownBooster);
///     double income = oldIncome * interval.HoursUntil(upgraded) + newIncome * interval.HoursSince(upgraded);
///
/// Incomes are those without boosters: an hour under a booster of 100 % counts as two.
class IncomeInterval {
public:
    /// Without the last part of the time, in which a tax was overdue.
    explicit IncomeInterval(TimeSpan late = {}, std::optional<Booster> booster = {});

    UtcTime End() const { return _end; }
    /// All of it.
    double Hours() const { return Hours(_start, _end); }
    /// The parts before and after something. A time outside the interval counts as its nearer end.
    double HoursUntil(UtcTime time) const { return Hours(_start, Hold(time)); }
    double HoursSince(UtcTime time) const { return Hours(Hold(time), _end); }

private:
    UtcTime Hold(UtcTime time) const;
    double Hours(UtcTime from, UtcTime to) const;

    UtcTime _start;
    UtcTime _end;
    Booster _ofAll;
    Booster _own;
};

}  // namespace Korvane::Tessivar::Game
