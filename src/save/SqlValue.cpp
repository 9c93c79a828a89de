/*
 * Rounds by scaling, cutting off the fraction and stepping away from zero where needed: -2.5 with
 * no decimals gives -3.
 */
#include "save/SqlValue.h"

#include <cmath>

namespace Korvane::Tessivar::DataBase {

double RoundedTo(int decimals, double value) {
    constexpr double LargestWithHalves = 4503599627370496.0;
    const double factor = std::pow(10.0, decimals);
    const double scaled = value * factor;
    // From 2^52 on a double has no fraction left to round. The negated test also returns NaN and
    // infinities unchanged.
    if (!(std::abs(scaled) < LargestWithHalves)) return value;

    double whole = std::trunc(scaled);
    const double rest = std::abs(scaled - whole);
    // The product may itself have been rounded up to the half.
    const bool isBelowHalf = std::fma(value, factor, -scaled) * (value < 0 ? -1 : 1) < 0;
    if (rest > 0.5 || (rest == 0.5 && !isBelowHalf)) whole += value < 0 ? -1 : 1;
    // Adding 0.0 turns a negative zero into a plain one, as for -0.001 with two decimals.
    return whole / factor + 0.0;
}

}  // namespace Korvane::Tessivar::DataBase
