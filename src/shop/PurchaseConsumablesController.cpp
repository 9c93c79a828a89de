#include "shop/PurchaseConsumablesController.h"

#include <algorithm>

#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "engine/device/Device.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"
#include "shell/windows/ErrorWindowHandler.h"
#include "shop/BundleThings.h"
#include "shop/PurchaseEvents.h"
#include "shop/screens/CurrencyPurchasePopupView.h"
#include "shop/screens/PurchaseStatusPopupView.h"

namespace Korvane::Tessivar::Game {

using DataBase::DatabaseService;
using Services::FirebaseService;
using Services::GameServices;

REGISTER_COMPONENT(PurchaseConsumablesController);

namespace {

constexpr TimeSpan OfferInterval = TimeSpan::FromMinutes(5);

// The ids of the granted orders stay: a wipe is no reason to get one again.
void WipeShop(DatabaseService& database) {
    BundleRotation::ResetBundles();
    database.AfterCommit(ShopOffers::Reset);
}

const DataBase::SavedFeature::Registered saved({.name = "shop", .wipe = WipeShop, .wipeTickets = [](DatabaseService&) {
                                                    BundleRotation::ForgetKeptTickets();
                                                }});

}  // namespace

void PurchaseConsumablesController::OnCreated() {
    _offers.Load();
    _bundles.Load();
    _offerTimeEnd = Clock::UtcNow() + OfferInterval;
    Instance = this;

    using Self = PurchaseConsumablesController;
    BalanceCounter& economy = *BalanceCounter::Instance;
    if (economy.ClickerHandler) economy.ClickerHandler->OnClickerUpgraded.Subscribe(this, &Self::RecalculateOffers);
    economy.OnBusinessUpgraded.Subscribe(this, &Self::RecalculateOffers);
    economy.OnGlobalTick.Subscribe(this, &Self::CheckTimers);
    LoadedGame::OnReplaced().Subscribe(this, &Self::Reload);

    IAPManager& store = *IAPManager::Instance;
    store.OnIAPManagerInitialized.Subscribe(this, &Self::SetOnIAPManagerInitialized);
    store.OnTransactionSuccess.Subscribe(this, [this](const ShopProduct& product) {
        RecalculateOffers();
        StartRoutine(OpenSuccessPopupWithDelay(&product));
    });
    store.OnTransactionFailed.Subscribe(this, [this](IAPManager::FailureReason reason) {
        // The goods may be there all the same.
        RecalculateOffers();
        StartRoutine(OpenErrorPopupWithDelay(reason));
    });
    SetOnIAPManagerInitialized(store.IsInitialized());
    store.DeliverWaitingOrders();
}

// What is on offer.

void PurchaseConsumablesController::Reload() {
    _offers.Load();
    _bundles.Reload();
    OnBundlesUpdated.Raise();
}

void PurchaseConsumablesController::RecalculateOffers() {
    if (_offers.Recalculate()) OnBundlesUpdated.Raise();
}

void PurchaseConsumablesController::CheckTimers() {
    const UtcTime now = Clock::UtcNow();
    if (_offerTimeEnd < now || _offerTimeEnd > now + OfferInterval) {
        _offerTimeEnd = now + OfferInterval;
        RecalculateOffers();
    }
    if (_wasStoreReady && _bundles.CheckBundleTimer()) OnBundlesUpdated.Raise();
}

Goods PurchaseConsumablesController::GoodsOf(const ShopProduct& product) const {
    switch (product.type) {
        case ProductTypes::Money:
            return {.money = _offers.MoneyOffer(product.number)};
        case ProductTypes::Tickets:
            return {.tickets = _offers.TicketOffer(product.number)};
        case ProductTypes::Bundle:
            return _offers.BundleOffer(BundleInfo(product.number).type, BundleRotation::IsFirstOffer());
        case ProductTypes::NoAds:
            break;
    }
    return {};
}

void PurchaseConsumablesController::SetOnIAPManagerInitialized(bool isInitialized) {
    if (!isInitialized) return;
    _wasStoreReady = true;
    TryRestoreBundles();
    _bundles.UpdatePopupSchedule();
}

// Granting.

bool PurchaseConsumablesController::SetPurchase(const ShopProduct& product, const Goods& promised) {
    if (product.type == ProductTypes::NoAds)
        return GameServices::Get<Services::AdsService>()->AddPurchasedNoAds(product.key);
    const Goods today = GoodsOf(product);
    return Grant(product, {std::max(today.money, promised.money), std::max(today.tickets, promised.tickets)});
}

void PurchaseConsumablesController::TryRestoreBundles() {
    IAPManager::Instance->GrantRestoredBundles([this](int bundle) {
        if (_bundles.IsOwned(bundle)) return true;
        RecalculateOffers();
        Goods goods = _offers.BundleOffer(BundleInfo(bundle).type, bundle == 1);
        if (BundleRotation::WereTicketsKept(bundle)) goods.tickets = 0;
        return Grant(ShopProduct::Of(ProductTypes::Bundle, bundle), goods);
    });
    RecalculateOffers();
}

bool PurchaseConsumablesController::Grant(const ShopProduct& product, const Goods& goods) {
    const bool isBundle = product.type == ProductTypes::Bundle;
    if (isBundle && _bundles.IsOwned(product.number)) {
        Log::Warning(FormatInvariant("Bundle {0} already owned.", product.number));
        return true;
    }
    const auto write = [&] {
        Database().AfterCommit([&counter = PurchaseEvents::CounterOf(product)] { counter = counter + 1; });
        return !isBundle || GrantBundle(product.number, goods);
    };
    BalanceCounter& economy = *BalanceCounter::Instance;
    return economy.Receive(goods.money, [&] { return economy.ReceiveTickets(goods.tickets, write); });
}

bool PurchaseConsumablesController::GrantBundle(int bundle, const Goods& goods) {
    if (!std::ranges::all_of(ThingsOf(BundleInfo(bundle)), [](const BundleThing& thing) { return thing.grant(); }))
        return false;
    _bundles.Record(bundle, goods);
    Database().AfterCommit([this] { OnBundlesUpdated.Raise(); });
    return true;
}

// Popups.

bool PurchaseConsumablesController::RequireStore() {
    if (IAPManager::IsUsable()) return true;
    auto& errors = ScreenOf<ErrorWindowHandler>();
    if (Device::IsOnline()) {
        errors.ShowError("iap_unavailable", "restore_purchase_not_ready");
    } else {
        errors.ShowError("no_internet", "no_internet_desc");
    }
    return false;
}

void PurchaseConsumablesController::ShowFastBuyCurrency(double neededCurrency) const {
    if (!IAPManager::IsUsable()) return;
    FirebaseService::SendSimpleMessageToAll("top_up_balance_click");
    ScreenOf<CurrencyPurchasePopupView>().ShowBuySoftCurrencyPopup(_offers.PackFor(neededCurrency), neededCurrency);
}

void PurchaseConsumablesController::ShowFastBuyTicketPopup() {
    if (!RequireStore()) return;
    FirebaseService::SendSimpleMessageToAll("top_up_tickets_click");
    ScreenOf<CurrencyPurchasePopupView>().ShowBuyTicketsPopup(1);
}

// Both wait until the screen of the purchase has heard of its end, and perhaps closed.

Routine PurchaseConsumablesController::OpenSuccessPopupWithDelay(const ShopProduct* product) {
    co_await EndOfFrame();
    ScreenOf<PurchaseStatusPopupView>().OpenSuccess(*product);
}

Routine PurchaseConsumablesController::OpenErrorPopupWithDelay(IAPManager::FailureReason reason) {
    co_await EndOfFrame();
    ScreenOf<PurchaseStatusPopupView>().OpenError(reason);
}

}  // namespace Korvane::Tessivar::Game
