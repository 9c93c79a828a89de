#include "business/framework/ConditionProgress.h"

#include <cmath>

#include "core/StringFormatter.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr double CompressedFromThousands = 100;

std::string Money(double amount) {
    return StringFormatter::FormatNumberMoney(amount, CompressedFromThousands, 0);
}

/// To whole thousands, millions and so on, as they are shown: 9.6 million must not read like the 10 that are required.
double RoundedDown(double amount) {
    if (amount < CompressedFromThousands * StringFormatter::THOUSAND) return amount;
    double unit = StringFormatter::THOUSAND;
    while (unit < StringFormatter::TRILLION && amount >= unit * StringFormatter::THOUSAND)
        unit *= StringFormatter::THOUSAND;
    // A cent, for what was lost on the way to the share and back.
    return std::floor((amount + 0.01) / unit) * unit;
}

}  // namespace

std::string ConditionProgress::GetProgressText() const {
    const double reached = _totalProgress * _condition;
    if (!_isMoneyCondition) {
        return StringFormatter::FormatNumber(reached) + "/" + StringFormatter::FormatNumber(_condition);
    }
    if (reached == 0) return "$0 /" + Money(_condition);
    return Money(_totalProgress < 1 ? RoundedDown(reached) : reached) + " /" + Money(_condition);
}

}  // namespace Korvane::Tessivar::Game
