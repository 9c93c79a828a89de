/*
 * Writes an amount and its goal in short form without letting an unreached goal look reached.
 * Amounts are cut down to the decimals shown, and a second decimal comes in when one is not enough
 * to tell the two apart.
 */
#include "core/MoneyProgress.h"

#include <cmath>

#include "core/StringFormatter.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr double CompressedFromThousands = 100;

/// What the last decimal of the short form stands for.
double StepOf(double amount, int decimals) {
    double unit = StringFormatter::THOUSAND;
    // For 4,250,000 the unit grows to a million, and one decimal makes the step 100,000. The unit
    // stops growing at a trillion.
    while (unit < StringFormatter::TRILLION && amount >= unit * StringFormatter::THOUSAND)
        unit *= StringFormatter::THOUSAND;
    return unit / std::pow(10, decimals);
}

/// Cut to the decimals that are shown, or raised to them.
std::string ShortMoney(double amount, int decimals, bool isRaised = false) {
    if (amount < CompressedFromThousands * StringFormatter::THOUSAND) {
        const double cut = StringFormatter::TrimNumber(amount, 2);
        return StringFormatter::FormatNumberMoney(isRaised && cut < amount ? cut + 0.01 : cut);
    }
    const double step = StepOf(amount, decimals);
    const double steps = isRaised ? std::ceil(amount / step) : std::floor(amount / step);
    return StringFormatter::FormatNumberMoney(steps * step, CompressedFromThousands, decimals);
}

}  // namespace

MoneyProgress MoneyProgress::Of(double reached, double goal) {
    const std::string usualGoal = StringFormatter::FormatNumberMoney(goal);
    if (reached >= goal) return {StringFormatter::FormatNumberMoney(reached), usualGoal};
    const std::string usualReached = ShortMoney(reached, 1);
    if (usualReached != usualGoal) return {usualReached, usualGoal};
    // Reached 10,012,000 of 10,018,000 is 10.0 million at one decimal. Two decimals give 10.01,
    // and raising the goal gives 10.02, where cutting it would give 10.01 again.
    return {ShortMoney(reached, 2), ShortMoney(goal, 2, true)};
}

double MoneyProgress::ShownInFull(double amount) {
    if (amount < CompressedFromThousands * StringFormatter::THOUSAND) return amount;
    const double step = StepOf(amount, 1);
    return std::floor(amount / step) * step;
}

}  // namespace Korvane::Tessivar::Game
