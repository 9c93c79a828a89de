#include "shell/payment/BuyOffer.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "shop/PurchaseConsumablesController.h"

namespace Korvane::Tessivar::Game {

bool BuyOffer::CanBeBought() const {
    // What costs nothing is there for a player in debt too.
    return isPossible && buy && std::max(BalanceCounter::Instance->Balance, 0.0) >= price;
}

bool BuyOffer::CanBeToppedUp() const {
    return isPossible && buy && !CanBeBought() && IAPManager::IsUsable();
}

void BuyOffer::Take() const {
    if (CanBeToppedUp())
        return PurchaseConsumablesController::Instance->ShowFastBuyCurrency(price - BalanceCounter::Instance->Balance);
    if (!CanBeBought()) return;
    // The purchase may give the button another offer in place of this one.
    const auto purchase = buy;
    purchase();
}

}  // namespace Korvane::Tessivar::Game
