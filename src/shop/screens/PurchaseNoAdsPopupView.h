#pragma once

#include "shop/screens/PurchaseScreen.h"

namespace Korvane::Tessivar::Game {

class ProductOptionItemView;

/// Sells the removal of adverts, for seven days or for good.
class PurchaseNoAdsPopupView : public PurchaseScreen {
public:
    /// The player has adverts, and the store is ready.
    static bool IsOnOffer();
    void Show(bool forcedOpening);

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void CloseUnlessOnOffer();
    void BuyNoAds(const ShopProduct& product, const Goods& shown);

    ProductOptionItemView* _sevenDays = nullptr;
    ProductOptionItemView* _lifetime = nullptr;
    SceneObject* _closeButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
