#pragma once

#include <vector>

#include "engine/ui/Label.h"
#include "engine/ui/PictureCard.h"
#include "engine/ui/View.h"
#include "shop/BundleThings.h"
#include "shop/ShopProduct.h"

namespace Korvane::Tessivar::Game {

/// One possession of a bundle: `<use template="bundle_thing" id="things[]"/>`.
class BundleThingView : public View {
public:
    void Show(const BundleThing& thing);

    void Bind(Binder& find) override;

private:
    PictureCard* _card = nullptr;
    Label* _name = nullptr;
};

/// A bundle in the shop and in its popup: its possessions, money and tickets, and the button with its price.
class BundleView : public View {
public:
    /// With what the view shows at the tap.
    Event<const ShopProduct&, const Goods&> onButtonClicked;

    /// The bundle as it is on offer now.
    void Setup(int bundle);
    void UpdateButtons();

    void Bind(Binder& find) override;

private:
    const ShopProduct* _product = nullptr;
    Goods _goods;
    std::vector<BundleThingView*> _things;
    Label* _moneyAmount = nullptr;
    Label* _ticketAmount = nullptr;
    Button* _button = nullptr;
    Label* _cost = nullptr;
    Label* _fakeCost = nullptr;
};

}  // namespace Korvane::Tessivar::Game
