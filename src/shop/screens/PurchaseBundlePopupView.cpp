/*
 * Shows one bundle with a countdown and sells it. Show picks the bundle and reports how the popup
 * came up, then OpenWith fixes the bundle and its end time. From then on each redraw renews the
 * time left and the price but not the goods, so a change of the rotation does not swap the offer
 * under the player's finger.
 */
#include "shop/screens/PurchaseBundlePopupView.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"
#include "shell/texts/LocalizationManager.h"
#include "shop/PurchaseConsumablesController.h"
#include "shop/PurchaseEvents.h"
#include "shop/screens/BundleView.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(PurchaseBundlePopupView);

namespace {

const BundleRotation& Bundles() {
    return PurchaseConsumablesController::Instance->Bundles();
}

Platform::EventParameters Described(const ShopProduct& bundle) {
    return {{"bundleID", std::to_string(bundle.number)}, {"bundleType", PurchaseEvents::BundleTypeOf(bundle)}};
}

// Empty parts are left out: 2 days 3 hours shows both, 2 days 0 hours shows days only, and 5 hours
// shows hours only. Anything under an hour, zero included, reads as the last hour.
std::string TimeLeftText(TimeSpan left) {
    const int days = left.Days();
    const int hours = left.Hours();
    if (days > 0 && hours > 0) return Localization::Localize("iap_time_format", days, hours);
    if (days > 0) return Localization::Localize("iap_days_left", days);
    return hours > 0 ? Localization::Localize("iap_hours_left", hours) : Localization::Localize("iap_last_hour");
}

}  // namespace

void PurchaseBundlePopupView::Bind(Binder& find) {
    find("title", _title);
    find("timeLeft", _timeLeft);
    find("bundle", _bundle);
    find("close", _closeButton);
    _bundle->onButtonClicked.Subscribe(this, &PurchaseBundlePopupView::BuyBundle);
}

void PurchaseBundlePopupView::Show(bool forcedOpening) {
    const int bundle = Bundles().CurrentBundle();
    if (bundle == BundleRotation::None) return;
    // A forced opening and a tap in the shop are different events, and only the forced one carries
    // the bundle type.
    if (forcedOpening) {
        FirebaseService::SendSimpleMessageToAll("bundle_offer_shown",
                                                Described(ShopProduct::Of(ProductTypes::Bundle, bundle)));
    } else {
        FirebaseService::SendSimpleMessageToAll("iap_shop_bundle_click", "bundleID", std::to_string(bundle));
    }
    OpenWith(bundle, forcedOpening);
}

void PurchaseBundlePopupView::OpenPrepared() {
    // Bypasses Show, so it reports nothing and does not ask which bundle is current.
    OpenWith(3, false);
}

void PurchaseBundlePopupView::OpenWith(int bundle, bool forcedOpening) {
    // Kept as a moment and not as a span, so that each redraw can subtract the present time
    // without counting ticks.
    _offerEnd = Clock::UtcNow() + Bundles().GetBundleTime();
    _title->SetTranslationKey(BundleInfo(bundle).NameId);
    _bundle->Setup(bundle);
    Open();
    SetForced(forcedOpening, *_closeButton);
}

void PurchaseBundlePopupView::Follow() {
    PurchaseScreen::Follow();
    // The tick drives the countdown through Redraw, on top of the redraws that the base class asks
    // for.
    RedrawOn(BalanceCounter::Instance->OnGlobalTick);
}

void PurchaseBundlePopupView::Redraw() {
    // Held at zero, because the popup can stay open past the end and would otherwise show a
    // negative span.
    const TimeSpan left = std::max(_offerEnd - Clock::UtcNow(), TimeSpan());
    _timeLeft->SetText(TimeLeftText(left));
    _bundle->UpdateButtons();
}

void PurchaseBundlePopupView::BuyBundle(const ShopProduct& bundle, const Goods& shown) {
    // Unless it was forced, the popup shares its tap event with the shop, but adds the bundle
    // type.
    FirebaseService::SendSimpleMessageToAll(
        IsForced() ? "bundle_forced_offer_buy_button_click" : "iap_shop_bundle_buy_button_click", Described(bundle));
    Buy(bundle, shown, [&bundle] {
        PurchaseEvents::SendBundlePurchaseEvent(bundle, false);
        PurchaseEvents::SendPurchaseEvents(bundle);
    });
}

}  // namespace Korvane::Tessivar::Game
