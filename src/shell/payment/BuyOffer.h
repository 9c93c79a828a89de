#pragma once

#include <functional>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// Something that costs money. A view hands it to its buy button in `Redraw`, which follows the balance by itself:
///
///     _expand->SetOffer({.price = taxi->ExpansionPrice(),
///                        .isPossible = !taxi->IsExpanding(),
///                        .buy = [taxi] { taxi->ExpandGarage(); },
///                        .hasBadge = true});
///
/// A button of another look gets its offer through a `TopUpView`, which may lead to the missing money.
struct BuyOffer {
    double price = 0;
    /// Leaving the money aside.
    bool isPossible = true;
    /// The operation of the model, which checks for itself and pays with `Wallet::Buy`.
    std::function<void()> buy = {};
    /// A dot marks the button while it can be bought.
    bool hasBadge = false;
    /// While money is short the button leads to the store. Otherwise it is only off.
    bool offersTopUp = false;

    bool CanBeBought() const;
    /// It offers the top-up, only money is missing, and the store can sell a pack now that is large enough.
    bool CanBeToppedUp() const;
    /// Buys it or, when money is short, may offer what is missing.
    void Take() const;
};

}  // namespace Korvane::Tessivar::Game
