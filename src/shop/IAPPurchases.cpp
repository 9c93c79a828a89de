// The way of an order: from the tap over the grant to the store's confirmation.
#include "core/PrefsService.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/tasks/Delay.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "shop/IAPManager.h"
#include "shop/PurchaseConsumablesController.h"
#include "shop/PurchaseEvents.h"

namespace Korvane::Tessivar::Game {

using Platform::Order;
using Platform::StoreClient;
using Services::FirebaseService;
using Services::GameServices;

namespace {

/// A store that stays silent for so long lets the screen go; the order is granted whenever it comes.
constexpr TimeSpan LongestPurchase = TimeSpan::FromMinutes(3);
// The step in which LimitPurchase counts; its three minutes are 180 of them.
constexpr TimeSpan Second = TimeSpan::FromSeconds(1);
constexpr TimeSpan LongestConfirmation = TimeSpan::FromSeconds(30);
constexpr TimeSpan RedeliveryDelay = TimeSpan::FromMinutes(1);
/// By `ProductTypes`.
constexpr const char* PressedSuffixes[] = {"_remove_ads_pressed", "_buy_tickets_pressed", "_buy_money_pressed",
                                           "_buy_bundle_pressed"};

// Returns without a message for products that do not remove adverts, so callers need not check the
// type.
void SendNoAdsPurchaseStage(std::string_view sku, const char* stage, std::string_view failureReason = {}) {
    const ShopProduct* product = ShopProduct::Find(sku);
    if (!product || product->type != ProductTypes::NoAds) return;
    const auto* ads = GameServices::Get<Services::AdsService>();
    FirebaseService::SendSimpleMessageToAll("noads_purchase_stage",
                                            {{"sku", sku},
                                             {"stage", stage},
                                             {"failureReason", failureReason},
                                             {"entitlementAfter", ads && ads->PurchasedNoAds() ? 1 : 0}});
}

/// True when the save holds the goods of the order, now or since an earlier delivery.
bool GrantOnce(const Order& order, const ShopProduct& product) {
    auto& prefs = Prefs();
    const std::string mark = "iap_order_" + order.id;
    if (prefs.HasKey(mark)) return true;
    // The store forgets an order that is confirmed: the goods must not go with the next loss of power.
    return Database().TryRunInDurableTransaction([&] {
        // Mark and goods belong to one transaction: a mark alone would lose the goods, and goods
        // alone would be granted again at the next delivery. The mark is read back first, and if
        // it is not there, nothing is granted and the result is false.
        prefs.SetIntValue(mark, 1);
        return prefs.HasKey(mark) &&
               PurchaseConsumablesController::Instance->SetPurchase(product, Goods::FromPayload(order.payload));
    });
}

}  // namespace

void IAPManager::BuyProduct(const ShopProduct& product, const Goods& shown, std::function<void()> reportSuccess) {
    if (_awaited) return;
    const std::string key(product.key);
    FirebaseService::SendSimpleMessageToAll(key + PressedSuffixes[static_cast<std::size_t>(product.type)]);
    SendNoAdsPurchaseStage(key, "click");
    FirebaseService::SendSimpleMessageToAll(key + "_transaction_started");
    // The pointer and the key view below outlive this call, and OnPurchaseConfirmed compares the
    // address with the result of ShopProduct::Find. Pass the catalogue's own entry, not a copy. It
    // is set before the event, so listeners already see a running purchase.
    _awaited = &product;
    // Stays after a failure or a timeout, so that a late success can still be reported. Another
    // purchase of the same product replaces it.
    _successReports[product.key] = std::move(reportSuccess);
    OnTransactionStart.Raise();

    Log::Info(_isInitialized ? "Purchasing product asynchronously: '" + key + "'"
                             : "BuyProductID FAIL. Not initialized.");
    // The promised goods travel with the order as its payload, and GrantOnce reads them back from
    // there, even in a later run.
    if (_isInitialized && RunGuarded("[IAP] Purchase", [&] { StoreClient::Purchase(key, shown.ToPayload()); })) {
        FirebaseService::SendSimpleMessageToAll(key + "_purchase_initiated");
        return LimitPurchase().Forget();
    }
    FirebaseService::SendSimpleMessageToAll(key + "_failed_purchase");
    SendNoAdsPurchaseStage(key, "failed", ToText(FailureReason::PurchasingUnavailable));
    NotifyTransactionFailed(key, FailureReason::PurchasingUnavailable);
}

Task<> IAPManager::LimitPurchase() {
    const int number = ++_purchaseNumber;
    // One by one: while the store's sheet keeps the game in the background, the player is still deciding.
    for (TimeSpan silence; silence < LongestPurchase; silence += Second)
        co_await Delay(Second);
    // A newer purchase has raised the number, so the timer of an older one cannot end it.
    if (_awaited && number == _purchaseNumber)
        NotifyTransactionFailed(_awaited->key, FailureReason::ExistingPurchasePending);
}

void IAPManager::DeliverWaitingOrders() {
    // The list is emptied before the loop. An order that still finds no controller goes into the
    // new list and does not disturb the iteration.
    for (const Order& order : std::exchange(_waitingOrders, {}))
        OnPurchasePending(order);
}

void IAPManager::OnPurchasePending(const Order& order) {
    if (!PurchaseConsumablesController::Instance) return _waitingOrders.push_back(order);
    Log::Info("Start processing purchase (pending)");
    const std::string& key = order.productKey;
    SendNoAdsPurchaseStage(key, "pending");
    const ShopProduct* product = ShopProduct::Find(key);
    // It stays with the store, for a version of the game that knows it.
    if (!product || order.id.empty()) return NotifyTransactionFailed(key, FailureReason::Unknown);

    if (GrantOnce(order, *product)) {
        // Makes the receipt known at once, without waiting for the next fetch of the purchases.
        if (product->kind == Platform::ProductKind::NonConsumable) _confirmedNonConsumableProductIds.insert(key);
        SendNoAdsPurchaseStage(key, "granted");
        // The id must be noted before the confirmation is asked for, because OnPurchaseConfirmed
        // ignores an id that is not in _unconfirmedOrders.
        LimitConfirmation(order.id).Forget();
        if (!RunGuarded("[IAP] ConfirmPurchase", [&] { StoreClient::ConfirmPurchase(order); }))
            OnPurchaseConfirmed(order, FailureReason::Unknown);
        return;
    }
    Log::Error("[IAP] " + key + " could not be saved; its order stays with the store");
    SendNoAdsPurchaseStage(key, "exception", "SaveFailed");
    // The order is left unconfirmed, and the screen is released now although the goods may still
    // come with a later delivery.
    NotifyTransactionFailed(key, FailureReason::Unknown);
    AskAgainLater().Forget();
}

// The id is taken by value, as the order may be gone when the delay ends.
Task<> IAPManager::LimitConfirmation(std::string orderId) {
    _unconfirmedOrders.insert(orderId);
    co_await Delay(LongestConfirmation);
    // The order is fetched again after 30 seconds without an answer. GrantOnce then finds its mark
    // and returns true without granting, so only the confirmation is repeated.
    if (_unconfirmedOrders.contains(orderId)) AskAgainLater().Forget();
}

void IAPManager::OnPurchaseConfirmed(const Order& order, std::optional<FailureReason> failure) {
    // An order delivered twice may be confirmed twice; the first answer removes the id, so success
    // is counted and announced once.
    if (_unconfirmedOrders.erase(order.id) == 0) return;
    if (failure) {
        SendNoAdsPurchaseStage(order.productKey, "confirm_failed", ToText(*failure));
        NotifyTransactionFailed(order.productKey, *failure);
        return AskAgainLater().Forget();
    }
    SendNoAdsPurchaseStage(order.productKey, "confirm_ok");
    Log::Info("Purchased");
    // The message carries the count before this purchase: the first one sends 0 and stores 1.
    const int count = GameData::InAppPurchasesNum;
    FirebaseService::SendSimpleMessageToAll("inapp_purchased", {{"inAppPurchasesNum", count}});
    GameData::InAppPurchasesNum = count + 1;
    // Find cannot return null here, since OnPurchasePending notes an id only after it has found
    // the product.
    const ShopProduct& product = *ShopProduct::Find(order.productKey);
    // Taken out before the event, so a listener that buys the same product again can store a new
    // report without losing it here.
    const auto report = _successReports.extract(product.key);
    // A late order for one product leaves a running purchase of another untouched.
    if (_awaited == &product) _awaited = nullptr;
    OnTransactionSuccess.Raise(product);
    // Nobody knows any more on which screen an order of an earlier run began.
    if (report.empty()) return PurchaseEvents::SendPurchaseEvents(product);
    // An entry with an empty function means that the purchase began in this run without a report;
    // then nothing is sent.
    if (report.mapped()) report.mapped()();
}

void IAPManager::OnPurchaseFailed(const Order& order, FailureReason reason) {
    (reason == FailureReason::UserCancelled ? Log::Info
                                            : Log::Error)("[IAP] Purchase failed: " + std::string(ToText(reason)));
    SendNoAdsPurchaseStage(order.productKey, "failed", ToText(reason));
    NotifyTransactionFailed(order.productKey, reason);
    // The shop offered what the player has paid for already, as after a wipe: he gets it back.
    if (reason == FailureReason::DuplicateTransaction) RestoreWithoutFail();
}

void IAPManager::OnPurchaseDeferred(const Order& order) {
    Log::Info("[IAP] Purchase deferred");
    SendNoAdsPurchaseStage(order.productKey, "deferred");
    // Frees the shop for other purchases. The success report is kept, and the order is granted if
    // it later arrives as pending.
    NotifyTransactionFailed(order.productKey, FailureReason::ExistingPurchasePending);
}

Task<> IAPManager::AskAgainLater() {
    // Several orders that wait share one timer, since one fetch asks for them all.
    if (std::exchange(_asksAgain, true)) co_return;
    co_await Delay(RedeliveryDelay);
    _asksAgain = false;
    // If the manager is not ready, the connection attempts end in a fetch of the purchases anyway.
    if (_isInitialized) FetchPurchases();
}

void IAPManager::NotifyTransactionFailed(std::string_view key, FailureReason reason) {
    // Failures of an order that nobody is waiting for stop here, so they cannot close the screen
    // of another product's purchase.
    if (!_awaited || _awaited->key != key) return;
    // Cleared before the event, so a listener can start the next purchase at once.
    _awaited = nullptr;
    OnTransactionFailed.Raise(reason);
}

}  // namespace Korvane::Tessivar::Game
