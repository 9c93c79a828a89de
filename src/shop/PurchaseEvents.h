#pragma once

#include <string>

#include "save/GameData.h"
#include "shop/ShopProduct.h"

namespace Korvane::Tessivar::Game {

/// What the analytics learn of purchases, on whichever screen they were made.
struct PurchaseEvents {
    /// How often this device has bought the product; for a bundle, one of its size.
    static const KeptValue<int>& CounterOf(const ShopProduct& product);
    /// "small" or "medium".
    static std::string BundleTypeOf(const ShopProduct& bundle);

    static void SendPurchaseEvents(const ShopProduct& product);
    /// It counts the purchase, too.
    static void SendNoAdsPurchaseEvents(const ShopProduct& product, bool wasForced);
    static void SendBundlePurchaseEvent(const ShopProduct& bundle, bool fromShop);
};

}  // namespace Korvane::Tessivar::Game
