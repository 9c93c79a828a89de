#pragma once

#include "engine/scene/Component.h"
#include "shop/BundleRotation.h"
#include "shop/IAPManager.h"
#include "shop/ShopOffers.h"

namespace Korvane::Tessivar::Game {

/// The shop of the game scene: what is on offer, what a purchase grants, and the ways to the top-up. It follows a wipe
/// and a replaced save by itself.
class PurchaseConsumablesController : public Component {
public:
    static inline Ref<PurchaseConsumablesController> Instance;

    /// The amounts or the bundle on offer have changed.
    Event<> OnBundlesUpdated;

    const ShopOffers& Offers() const { return _offers; }
    const BundleRotation& Bundles() const { return _bundles; }
    /// What it holds today.
    Goods GoodsOf(const ShopProduct& product) const;
    void RecalculateOffers();

    /// Grants the product as if it was bought, with today's amounts or the promised ones, whichever are larger. A
    /// bundle that is owned grants nothing again. False when it could not be saved. May be a part of a commit.
    bool SetPurchase(const ShopProduct& product, const Goods& promised = {});

    /// Offers the pack that covers the missing money; nothing without the store.
    void ShowFastBuyCurrency(double neededCurrency) const;
    static void ShowFastBuyTicketPopup();
    /// Whether the store can be used. When not, the player is told.
    static bool RequireStore();

    void OnCreated() override;

private:
    void Reload();
    void CheckTimers();
    void SetOnIAPManagerInitialized(bool isInitialized);
    void TryRestoreBundles();
    bool Grant(const ShopProduct& product, const Goods& goods);
    bool GrantBundle(int bundle, const Goods& goods);
    Routine OpenSuccessPopupWithDelay(const ShopProduct* product);
    Routine OpenErrorPopupWithDelay(IAPManager::FailureReason reason);

    ShopOffers _offers;
    BundleRotation _bundles;
    UtcTime _offerTimeEnd;
    /// The rotation stands still until the store has been there.
    bool _wasStoreReady = false;
};

}  // namespace Korvane::Tessivar::Game
