#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "shop/ShopProduct.h"

namespace Korvane::Tessivar::Game {

/// A product with its logo, what it holds today and the button that buys it: `<use template="product_tile" id="x"/>`,
/// or any element with the parts "logo", "amount", "buy" and "price".
class ProductOptionItemView : public View {
public:
    /// With what the tile shows at the tap.
    Event<const ShopProduct&, const Goods&> onButtonClicked;

    /// Off where it holds less money than is `missing`.
    void Setup(const ShopProduct& product, double missing = 0);

    /// `set-names-price` has the button say "Buy for" before the price.
    void Bind(Binder& find) override;

private:
    std::string Amount() const;

    const ShopProduct* _product = nullptr;
    Goods _goods;
    bool _namesPrice = false;
    Image* _productImage = nullptr;
    Label* _productName = nullptr;
    Label* _productPriceText = nullptr;
    Button* _button = nullptr;
};

}  // namespace Korvane::Tessivar::Game
