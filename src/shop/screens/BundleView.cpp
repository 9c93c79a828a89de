/*
 * Fills the view of one bundle and passes its buy tap on to the owning screen. Setup has to run
 * before a tap or UpdateButtons, as both dereference the product that it stores. The goods are
 * read once in Setup and raised unchanged at the tap, so an order carries the amounts that were on
 * display.
 */
#include "shop/screens/BundleView.h"

#include "core/ISOConverter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "save/GameData.h"
#include "shell/texts/MarkedAmount.h"
#include "shop/PurchaseConsumablesController.h"
#include "shop/screens/PurchaseScreen.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BundleThingView);
REGISTER_COMPONENT(BundleView);

void BundleThingView::Bind(Binder& find) {
    find("card", _card);
    find("name", _name);
}

void BundleThingView::Show(const BundleThing& thing) {
    _card->Set(thing.entry, thing.picture);
    _card->SetCardColour(thing.isIsland ? std::optional(ThemeColour("sea")) : std::nullopt);
    _name->SetText(thing.name);
}

void BundleView::Bind(Binder& find) {
    find("things[]", _things);
    find("money", _moneyAmount);
    find("ticketAmount", _ticketAmount);
    find("buy", _button);
    find("buy/price", _cost);
    find("buy/fakePrice", _fakeCost);
    _button->Clicked().Subscribe(this, [this] { onButtonClicked.Raise(*_product, _goods); });
}

void BundleView::Setup(int bundle) {
    _product = &ShopProduct::Of(ProductTypes::Bundle, bundle);
    _goods = PurchaseConsumablesController::Instance->GoodsOf(*_product);
    const std::vector<BundleThing> things = ThingsOf(BundleInfo(bundle));
    // The loop runs over the rows of the layout, not over the things, so spare rows are hidden:
    // with 4 rows and 2 things, rows 2 and 3 go off. The layout needs a row for each thing of the
    // largest bundle.
    for (std::size_t i = 0; i < _things.size(); ++i) {
        _things[i]->Object().SetActive(i < things.size());
        if (i < things.size()) _things[i]->Show(things[i]);
    }
    _moneyAmount->SetText(MarkAmount(StringFormatter::FormatNumberMoney(_goods.money)));
    _ticketAmount->SetText(std::to_string(_goods.tickets));
    UpdateButtons();
}

void BundleView::UpdateButtons() {
    PurchaseScreen::ShowPrice(*_product, *_button, *_cost);
    const Platform::Product* sold = IAPManager::Instance->FindProduct(_product->key);
    // Without a store product there is neither a price nor a currency to compute from, so the
    // label goes off.
    _fakeCost->Object().SetActive(sold != nullptr);
    if (!sold) return;
    const bool isMedium = BundleInfo(_product->number).type == BundleType::medium;
    // The setting is used as a fraction, whatever its name says: a price of 10 with a markup of
    // 0.5 gives 15.
    const double markup =
        (isMedium ? GameData::FakeMediumBundlePricePercent : GameData::FakeSmallBundlePricePercent).Get();
    _fakeCost->SetText(ISOConverter::FormatCurrency(sold->price * (1 + markup), sold->currencyCode));
}

}  // namespace Korvane::Tessivar::Game
