#include "shell/payment/BuyOffer.h"

#include "core/BalanceCounter.h"

namespace Korvane::Tessivar::Game {

bool BuyOffer::CanBeBought() const {
    return isPossible && buy && (price == 0 || BalanceCounter::Instance->Balance >= price);
}

void BuyOffer::Take() const {
    // TODO(shop): offer the missing money when only the balance stands in the way.
    if (!CanBeBought()) return;
    // The purchase may give the button another offer in place of this one.
    const auto purchase = buy;
    purchase();
}

}  // namespace Korvane::Tessivar::Game
