/*
 * Offers one suggested pack and the other packs of the same type, and reports taps and purchases.
 * Show stores the pack and the missing money, and Redraw later fills the labels and tiles from
 * them. A tap on any tile comes back through BuyPack, which hands it to the base class.
 */
#include "shop/screens/CurrencyPurchasePopupView.h"

#include "engine/scene/ComponentTypes.h"
#include "shop/screens/ProductOptionItemView.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CurrencyPurchasePopupView);

namespace {

std::string EventOf(const ShopProduct& pack) {
    // Money pack 2 gives "soft_currency_fast_refill_mp2_buy"; BuyPack adds "_button_click" for the
    // tap alone.
    return (pack.type == ProductTypes::Money ? "soft_currency" : "tickets") +
           ("_fast_refill_" + pack.PackCode() + "_buy");
}

}  // namespace

void CurrencyPurchasePopupView::Bind(Binder& find) {
    find("title", _title);
    find("balanceName", _balanceName);
    find("balanceText", _balanceText);
    find("description", _descriptionSection);
    find("chosen", _chosen);
    find("options[]", _options);
    for (ProductOptionItemView* pack : {_chosen, _options.at(0), _options.at(1)})
        pack->onButtonClicked.Subscribe(this, &CurrencyPurchasePopupView::BuyPack);
}

void CurrencyPurchasePopupView::Show(const ShopProduct& pack, double missing) {
    // Both are set before Open, because Open marks the screen as changed and Redraw dereferences
    // the product.
    _chosenProduct = &pack;
    _missing = missing;
    Open();
    _balanceText->ResetWithSubscribe(pack.type == ProductTypes::Money ? CurrencyType::Money : CurrencyType::Tickets);
}

void CurrencyPurchasePopupView::Redraw() {
    const bool isMoney = _chosenProduct->type == ProductTypes::Money;
    _title->SetTranslationKey(isMoney ? "top_up_balance" : "buy_tickets");
    _balanceName->SetKey(isMoney ? "your_balance" : "your_tickets");
    _descriptionSection->SetActive(!isMoney);
    // No missing amount is passed here, so it cannot switch off the suggested pack.
    _chosen->Setup(*_chosenProduct);
    // The others keep their order: with pack 2 suggested, pack 1 takes the first tile and pack 3
    // the second. The suggested number has to be from 1 to PackCount, or the iterator would run
    // past two tiles.
    auto option = _options.begin();
    for (int pack = 1; pack <= ShopProduct::PackCount; ++pack) {
        if (pack != _chosenProduct->number) (*option++)->Setup(ShopProduct::Of(_chosenProduct->type, pack), _missing);
    }
}

void CurrencyPurchasePopupView::BuyPack(const ShopProduct& pack, const Goods& shown) {
    // The report captures the product and not the screen, since it may run after the screen has
    // closed.
    Buy(pack, shown, [&pack] { FirebaseService::SendSimpleMessageToAll(EventOf(pack)); });
    FirebaseService::SendSimpleMessageToAll(EventOf(pack) + "_button_click");
}

}  // namespace Korvane::Tessivar::Game
