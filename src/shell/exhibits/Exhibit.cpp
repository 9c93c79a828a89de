/*
 * Writes whole prices and compares a price with the player's balance; a price equal to the balance
 * is not too dear.
 */
#include "shell/exhibits/Exhibit.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"

namespace Korvane::Tessivar::Game {

std::string WholeAmount(double money) {
    return StringFormatter::GetCurrencyFormatString(money, false);
}

bool IsTooDear(double price) {
    return BalanceCounter::Instance->Balance < price;
}

}  // namespace Korvane::Tessivar::Game
