/*
 * Tells whether the current balance covers a price; an exact match is enough.
 */
#pragma once

#include "core/BalanceCounter.h"

namespace Korvane::Tessivar::Game {

class BalanceUtil {
public:
    static bool CanBuy(double cost) { return BalanceCounter::Instance->Balance >= cost; }
};

}  // namespace Korvane::Tessivar::Game
