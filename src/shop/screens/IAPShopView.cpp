/*
 * Runs the shop screen: it shows the balance, the current bundle and the packs, and turns taps
 * into purchases with their analytics. Open is the way in and stops when the store is not there.
 * Redraw refills the whole screen, while a change of balance renews just its label. EndTransaction
 * is empty here, so the shop stays open after a purchase and the player can go on buying.
 */
#include "shop/screens/IAPShopView.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "shell/texts/MarkedAmount.h"
#include "shop/PurchaseConsumablesController.h"
#include "shop/PurchaseEvents.h"
#include "shop/screens/BundleView.h"
#include "shop/screens/ProductOptionItemView.h"
#include "shop/screens/PurchaseBundlePopupView.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(IAPShopView);

void IAPShopView::Open(std::string_view source) {
    // The check comes before the report, so a visit that is refused is not counted as an opened
    // shop.
    if (!PurchaseConsumablesController::RequireStore()) return;
    FirebaseService::SendSimpleMessageToAll("iap_shop_opened", "placement", source);
    ScreenManager::Instance->Show<IAPShopView>();
}

void IAPShopView::Bind(Binder& find) {
    find("currentBalance", _currentBalance);
    find("bundle", _bundleBlock);
    find("bundle/bundleName", _bundleName);
    find("moneyPacks[]", _moneyPacks);
    find("ticketPacks[]", _ticketPacks);
    // The braces copy both vectors, but they hold pointers, so the handlers are attached to the
    // real tiles.
    for (const auto& packs : {_moneyPacks, _ticketPacks}) {
        for (ProductOptionItemView* pack : packs)
            pack->onButtonClicked.Subscribe(this, &IAPShopView::BuyPack);
    }
    _bundleBlock->onButtonClicked.Subscribe(this, &IAPShopView::BuyBundle);
    find.OnClick("bundle/details", [] { ScreenOf<PurchaseBundlePopupView>().Show(false); });
    find.OnClick("removal/noAds", [] { FirebaseService::SendSimpleMessageToAll("iap_shop_noads_click"); });
}

void IAPShopView::Follow() {
    // The base call keeps the closing lock and the redraws on store and bundle updates; without it
    // this screen would lose both.
    PurchaseScreen::Follow();
    WhileShown(BalanceCounter::Instance->OnBalanceChanged, &IAPShopView::ShowBalance);
}

void IAPShopView::Redraw() {
    ShowBalance();
    const int bundle = PurchaseConsumablesController::Instance->Bundles().CurrentBundle();
    // None is no bundle number, so it must not reach BundleInfo or Setup. The block is hidden
    // instead, and comes back when a redraw finds a bundle.
    _bundleBlock->Object().SetActive(bundle != BundleRotation::None);
    if (bundle != BundleRotation::None) {
        _bundleName->SetKey(BundleInfo(bundle).NameId);
        _bundleBlock->Setup(bundle);
    }
    for (std::size_t i = 0; i < ShopProduct::PackCount; ++i) {
        // Tiles count from 0 and packs from 1, so tile 0 shows pack 1. A layout with fewer than
        // PackCount tiles of either kind makes `at` throw.
        _moneyPacks.at(i)->Setup(ShopProduct::Of(ProductTypes::Money, static_cast<int>(i) + 1));
        _ticketPacks.at(i)->Setup(ShopProduct::Of(ProductTypes::Tickets, static_cast<int>(i) + 1));
    }
}

void IAPShopView::ShowBalance() {
    _currentBalance->SetText(MarkAmount(StringFormatter::FormatNumberMoney(BalanceCounter::Instance->Balance)));
}

void IAPShopView::BuyPack(const ShopProduct& pack, const Goods& shown) {
    // Sent before Buy, so it counts taps, even those that Buy turns down because a purchase is
    // running.
    FirebaseService::SendSimpleMessageToAll("iap_shop_" + pack.PackCode() + "_buy_button_click");
    Buy(pack, shown, [&pack] {
        PurchaseEvents::SendPurchaseEvents(pack);
        // For money pack 2 the event is "iap_shop_mp2_buy", and its second parameter is
        // "mp2PurchaseNum".
        FirebaseService::SendSimpleMessageToAll(
            "iap_shop_" + pack.PackCode() + "_buy",
            {{"inAppPurchasesNum", GameData::InAppPurchasesNum.Get()},
             {pack.PackCode() + "PurchaseNum", PurchaseEvents::CounterOf(pack).Get()}});
    });
}

void IAPShopView::BuyBundle(const ShopProduct& bundle, const Goods& shown) {
    FirebaseService::SendSimpleMessageToAll("iap_shop_bundle_buy_button_click", "bundleID",
                                            std::to_string(bundle.number));
    Buy(bundle, shown, [&bundle] {
        PurchaseEvents::SendPurchaseEvents(bundle);
        // The shop passes true here and the bundle popup false; that flag is what differs between
        // the two calls.
        PurchaseEvents::SendBundlePurchaseEvent(bundle, true);
    });
}

}  // namespace Korvane::Tessivar::Game
