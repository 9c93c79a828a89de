#pragma once

#include <vector>

#include "shell/payment/BalanceText.h"
#include "shell/texts/LocalizationText.h"
#include "shop/screens/PurchaseScreen.h"

namespace Korvane::Tessivar::Game {

class ProductOptionItemView;

/// The top-up: one pack of money or tickets that it suggests, and the two others below. What would leave the player
/// short of the missing money is off.
class CurrencyPurchasePopupView : public PurchaseScreen, public IPreparedScreen {
public:
    /// Suggest the pack of that number.
    void ShowBuySoftCurrencyPopup(int pack, double missing) {
        Show(ShopProduct::Of(ProductTypes::Money, pack), missing);
    }
    void ShowBuyTicketsPopup(int pack) { Show(ShopProduct::Of(ProductTypes::Tickets, pack)); }

    void Bind(Binder& find) override;
    void OpenPrepared() override { ShowBuyTicketsPopup(1); }

private:
    void Show(const ShopProduct& pack, double missing = 0);
    void Redraw() override;
    void BuyPack(const ShopProduct& pack, const Goods& shown);

    const ShopProduct* _chosenProduct = nullptr;
    double _missing = 0;
    Localization::LocalizationText* _title = nullptr;
    Label* _balanceName = nullptr;
    BalanceText* _balanceText = nullptr;
    SceneObject* _descriptionSection = nullptr;
    ProductOptionItemView* _chosen = nullptr;
    std::vector<ProductOptionItemView*> _options;
};

}  // namespace Korvane::Tessivar::Game
