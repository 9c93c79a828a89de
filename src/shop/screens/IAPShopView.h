#pragma once

#include <vector>

#include "shop/screens/PurchaseScreen.h"

namespace Korvane::Tessivar::Game {

class BundleView;
class ProductOptionItemView;

/// The shop: the bundle on offer, three packs of money and three of tickets.
class IAPShopView : public PurchaseScreen {
public:
    /// Opens it, or tells that the store is not there. `source` names the way in for the analytics.
    static void Open(std::string_view source);

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void ShowBalance();
    void BuyPack(const ShopProduct& pack, const Goods& shown);
    void BuyBundle(const ShopProduct& bundle, const Goods& shown);
    void EndTransaction() override {}

    Label* _currentBalance = nullptr;
    BundleView* _bundleBlock = nullptr;
    Label* _bundleName = nullptr;
    std::vector<ProductOptionItemView*> _moneyPacks;
    std::vector<ProductOptionItemView*> _ticketPacks;
};

}  // namespace Korvane::Tessivar::Game
