/*
 * Decides by the price and the balance of the moment whether a tap buys, leads to the store or
 * does nothing. No answer is stored, so Take asks anew.
 */
#include "shell/payment/BuyOffer.h"

#include "core/BalanceCounter.h"
#include "shop/PurchaseConsumablesController.h"

namespace Korvane::Tessivar::Game {
namespace {

// Above zero where it is used: a price of 500 with a balance of 320 lacks 180.
double Missing(double price) {
    return price - BalanceCounter::Instance->Balance;
}

}  // namespace

bool BuyOffer::CanBeBought() const {
    return isPossible && buy && (price == 0 || BalanceCounter::Instance->Balance >= price);
}

bool BuyOffer::CanBeToppedUp() const {
    return offersTopUp && isPossible && buy && !CanBeBought() && IAPManager::IsUsable() &&
           PurchaseConsumablesController::Instance->Offers().CanCover(Missing(price));
}

void BuyOffer::Take() const {
    if (CanBeToppedUp()) return PurchaseConsumablesController::Instance->ShowFastBuyCurrency(Missing(price));
    if (!CanBeBought()) return;
    // The purchase may give the button another offer in place of this one.
    const auto purchase = buy;
    purchase();
}

}  // namespace Korvane::Tessivar::Game
