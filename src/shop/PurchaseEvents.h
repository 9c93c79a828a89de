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

    /// Of a pack or a bundle.
    static void SendPurchaseEvents(const ShopProduct& product);
    static void SendBundlePurchaseEvent(const ShopProduct& bundle, bool fromShop);
};

}  // namespace Korvane::Tessivar::Game
