/*
 * Shows one product as a tile with its picture, amount and price, and raises an event when its
 * button is tapped. Setup stores the product and its goods, and the click handler reads them at
 * the tap, so one subscription serves however often the tile is set up again.
 */
#include "shop/screens/ProductOptionItemView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"
#include "shop/PurchaseConsumablesController.h"
#include "shop/screens/PurchaseScreen.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ProductOptionItemView);

void ProductOptionItemView::Bind(Binder& find) {
    find("logo", _productImage);
    find("amount", _productName);
    find("price", _productPriceText);
    find("buy", _button);
    find.Setting("names-price", _namesPrice);
    _button->Clicked().Subscribe(this, [this] { onButtonClicked.Raise(*_product, _goods); });
}

void ProductOptionItemView::Setup(const ShopProduct& product, double missing) {
    _product = &product;
    // Has to come before Amount and the comparison with `missing`, as both read the stored goods.
    _goods = PurchaseConsumablesController::Instance->GoodsOf(product);
    _productImage->SetPicture(product.Logo());
    _productName->SetText(Amount());
    PurchaseScreen::ShowPrice(product, *_button, *_productPriceText);
    // Comes after ShowPrice, which sets the button by the store alone and would switch it on
    // again. With 500 missing, a pack of 400 goes off and one of 500 stays as it was.
    if (_goods.money < missing) _button->SetInteractable(false);
    // Replaces the plain price only when the store has one; otherwise the text for an unavailable
    // product stays.
    if (const Platform::Product* sold = IAPManager::Instance->FindProduct(product.key); sold && _namesPrice)
        _productPriceText->SetText(Localize("in_app_buy_for_price", sold->priceText));
}

// Whatever is neither money nor tickets is taken for a removal of adverts, so bundles do not
// belong in this tile.
std::string ProductOptionItemView::Amount() const {
    if (_product->type == ProductTypes::Money) return MarkAmount(StringFormatter::FormatNumberMoney(_goods.money));
    if (_product->type == ProductTypes::Tickets) return Localize("iap_tickets", _goods.tickets);
    return Localize(_product->key == ShopProduct::NoAdsLifetimeId ? "no_ads_lifetime" : "no_ads_seven_days");
}

}  // namespace Korvane::Tessivar::Game
