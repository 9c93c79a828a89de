/*
 * Keeps the store connected and turns its answers into the game's view of what is owned. Init
 * subscribes and starts a chain: connect, fetch the products, fetch the purchases; only the answer
 * to the last makes the manager initialized. A failure on the way leads through BecomeUnready to
 * another attempt. _requestNumber ties the steps together, since a timer in LimitSilence acts only
 * if no later request or answer has raised it. A restore is another fetch of the purchases with
 * _restore set, and FinishActiveRestore ends it at most once.
 */
#include "shop/IAPManager.h"

#include <algorithm>

#include "core/PrefsService.h"
#include "core/loading/StartUp.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/tasks/Delay.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"

namespace Korvane::Tessivar::Game {

using Platform::Order;
using Platform::StoreClient;
using Services::AdsService;
using Services::FirebaseService;
using Services::GameServices;

namespace {

constexpr TimeSpan StoreRetryDelay = TimeSpan::FromSeconds(5);
constexpr TimeSpan LongestSilence = TimeSpan::FromSeconds(30);
constexpr const char* RestoreDueKey = "iap_restore_due";

bool IsRestoreDue() {
    return Prefs().HasKey(RestoreDueKey) && Prefs().GetBoolValue(RestoreDueKey, false);
}

int HoldsLifetime() {
    const auto* ads = GameServices::Get<AdsService>();
    return ads && ads->IsLifetimeNoAds();
}

int HoldsLifetime(const std::vector<Order>& orders) {
    return std::ranges::find(orders, ShopProduct::NoAdsLifetimeId, &Order::productKey) != orders.end();
}

}  // namespace

Task<> IAPManager::Init() {
    if (Instance == this) return Task<>::Completed();
    Instance = this;
    Platform::StoreNotifications& store = StoreClient::Notifications();
    // The subscriptions stand before ConnectStore, so that no answer to it can arrive unheard.
    store.disconnected.Subscribe(this, &IAPManager::OnDisconnected);
    store.productsFetched.Subscribe(this, &IAPManager::OnProductsFetched);
    store.productsFetchFailed.Subscribe(this, &IAPManager::OnProductsFetchFailed);
    store.purchasesFetched.Subscribe(this, &IAPManager::OnPurchasesFetched);
    store.purchasesFetchFailed.Subscribe(this, &IAPManager::OnPurchasesFetchFailed);
    store.orderPending.Subscribe(this, &IAPManager::OnPurchasePending);
    store.orderConfirmed.Subscribe(this, &IAPManager::OnPurchaseConfirmed);
    store.orderFailed.Subscribe(this, &IAPManager::OnPurchaseFailed);
    store.orderDeferred.Subscribe(this, &IAPManager::OnPurchaseDeferred);
    OnIAPManagerInitialized.Raise(false);
    ConnectStore().Forget();
    return Task<>::Completed();
}

bool IAPManager::IsUsable() {
    return Instance && Instance->IsInitialized() && Device::IsOnline();
}

// The pointer leads into _products, which the next OnProductsFetched replaces; do not keep it
// across an await.
const Platform::Product* IAPManager::FindProduct(std::string_view key) const {
    const auto found = std::ranges::find_if(_products, [key](const auto& each) { return each.definition.key == key; });
    return found == _products.end() ? nullptr : &*found;
}

bool IAPManager::HasReceipt(std::string_view key) const {
    // Both are needed: a confirmed order counts only while the store also lists the product.
    return FindProduct(key) && _confirmedNonConsumableProductIds.contains(key);
}

// The connection.

Task<> IAPManager::ConnectStore() {
    if (_isInitialized || _connectInProgress) co_return;
    if (!Device::IsOnline()) {
        RetryConnectAsync().Forget();
        co_return;
    }
    _connectInProgress = true;
    LimitSilence().Forget();
    try {
        // After a failed fetch of the products the connection still stands, so the retry skips
        // this step and only fetches again.
        if (!_storeConnected) co_await StoreClient::Connect();
        _storeConnected = true;
        // The new number retires the timer of the connect step, and the fetch gets a full 30
        // seconds of its own.
        LimitSilence().Forget();
        StoreClient::FetchProducts(ShopProduct::BuildProductDefinitions());
    } catch (const std::exception& error) {
        _storeConnected = false;
        Log::Error(std::string("[IAP] Init failed: ") + error.what());
        BecomeUnready();
    }
    _connectInProgress = false;
}

Task<> IAPManager::RetryConnectAsync() {
    // Several failures in a row share one pending retry. The flag is cleared before ConnectStore,
    // which may have to schedule the next one when the device is offline.
    if (std::exchange(_retryScheduled, true)) co_return;
    co_await Delay(StoreRetryDelay);
    _retryScheduled = false;
    ConnectStore().Forget();
}

Task<> IAPManager::LimitSilence() {
    const int number = ++_requestNumber;
    co_await Delay(LongestSilence);
    // If connecting was request 1 and the fetch of the products made it 2, the first timer wakes,
    // sees 2 and ends without effect.
    if (number != _requestNumber) co_return;
    Log::Info("[IAP] The store does not answer");
    // Clearing _connectInProgress lets the retry in, even if the silent attempt is still suspended
    // in its await.
    _storeConnected = _connectInProgress = false;
    BecomeUnready();
    FinishActiveRestore(RestorePurchasesResult::Failed);
}

void IAPManager::FetchPurchases() {
    StoreClient::FetchPurchases();
    LimitSilence().Forget();
}

void IAPManager::BecomeUnready() {
    // Retires the running silence timer, which would otherwise report the same failure a second
    // time.
    ++_requestNumber;
    _isInitialized = false;
    OnIAPManagerInitialized.Raise(false);
    RetryConnectAsync().Forget();
}

void IAPManager::OnDisconnected(const std::string& description) {
    // A phone that loses its network has no fault.
    (Device::IsOnline() ? Log::Error : Log::Info)("[IAP] Store disconnected: " + description);
    _storeConnected = false;
    // No answer comes any more. What was paid arrives with the next connection.
    if (_awaited) NotifyTransactionFailed(_awaited->key, FailureReason::StoreNotConnected);
    BecomeUnready();
    FinishActiveRestore(RestorePurchasesResult::Failed);
}

void IAPManager::OnProductsFetched(const std::vector<Platform::Product>& products) {
    _products = products;
    FetchPurchases();
}

void IAPManager::OnProductsFetchFailed(const std::string& description) {
    Log::Error("[IAP] Products fetch failed: " + description);
    if (!_isInitialized) BecomeUnready();
}

void IAPManager::OnPurchasesFetched(const Platform::Orders& orders) {
    // The answer is here, so the silence timer must find another number.
    ++_requestNumber;
    _isInitialized = true;
    _confirmedNonConsumableProductIds.clear();
    bool hasRestorable = false;
    // The |= has no short circuit: each order is remembered, also after the first restorable one.
    for (const Order& order : orders.confirmed)
        hasRestorable |= RememberConfirmedOrder(order);
    if (_restore) FirebaseService::SendSimpleMessageToAll("purchase_restored");
    Log::Info("IAPManager initialized");
    // The restored bundles are granted on this, before anybody hears that the restore is over.
    OnIAPManagerInitialized.Raise(true);
    using enum RestorePurchasesResult;
    // Bundles still in the list were not taken by a listener of the event above, so the restore
    // counts as failed although the store answered.
    FinishActiveRestore(!_restoredBundles.empty() ? Failed : hasRestorable ? Restored : NothingToRestore);
    SendNoAdsEntitlementState(orders, true).Forget();
}

void IAPManager::OnPurchasesFetchFailed(const std::string& description) {
    Log::Error("[IAP] Purchases fetch failed: " + description);
    ++_requestNumber;
    FinishActiveRestore(RestorePurchasesResult::Failed);
    SendNoAdsEntitlementState({}, false).Forget();
    // A manager that was ready stays ready with the receipts of the last good fetch.
    if (!_isInitialized) return BecomeUnready();
    // A paid order may wait for it.
    AskAgainLater().Forget();
}

bool IAPManager::RememberConfirmedOrder(const Order& order) {
    const ShopProduct* product = ShopProduct::Find(order.productKey);
    if (!product || product->kind == Platform::ProductKind::Consumable) return false;
    _confirmedNonConsumableProductIds.insert(order.productKey);
    if (auto* ads = GameServices::Get<AdsService>()) ads->AddPurchasedNoAds(product->key);
    // The stored mark collects bundles on an ordinary fetch too, so a restore that was due in an
    // earlier run needs no active _restore.
    if ((_restore || IsRestoreDue()) && product->type == ProductTypes::Bundle) {
        Log::Info("Add to restore bundle " + std::to_string(product->number));
        _restoredBundles.push_back(product->number);
    }
    return true;
}

Task<> IAPManager::SendNoAdsEntitlementState(Platform::Orders orders, bool iapInitialized) {
    // Sent once per manager, for whichever purchases answer comes first. The orders are taken by
    // value because the caller's are not sure to live through the await.
    if (std::exchange(_noAdsEntitlementStateSent, true)) co_return;
    // The save tells what the player has.
    if (StartUp::Instance) co_await StartUp::Instance->WhenLoaded();
    FirebaseService::SendSimpleMessageToAll("noads_entitlement_state",
                                            {{"localLifetime", HoldsLifetime()},
                                             {"storeConfirmed", HoldsLifetime(orders.confirmed)},
                                             {"storePending", HoldsLifetime(orders.pending)},
                                             {"storeDeferred", HoldsLifetime(orders.deferred)},
                                             {"iapInitialized", iapInitialized ? 1 : 0}});
}

// Restoring.

bool IAPManager::Restore(RestoreCallback onCompleted) {
    if (_restore) return false;
    if (!IsUsable()) {
        // Ends directly, since FinishActiveRestore does nothing while _restore is false. The
        // callback runs before this method returns.
        EndRestore(Device::IsOnline() ? RestorePurchasesResult::NotReady : RestorePurchasesResult::Offline,
                   onCompleted);
        return false;
    }
    // Flag and callback are set before the fetch, because the handlers of its answer read both.
    _restore = true;
    _restoreCompleted = std::move(onCompleted);
    Log::Info("Purchase restoring started");
    if (!RunGuarded("[IAP] Restore", [this] { FetchPurchases(); })) {
        FinishActiveRestore(RestorePurchasesResult::Failed);
        return false;
    }
    return true;
}

void IAPManager::RestoreWithoutFail() {
    // Written before the attempt, so the wish outlasts a failure.
    Prefs().SetBoolValue(RestoreDueKey, true);
    Restore();
}

void IAPManager::GrantRestoredBundles(const std::function<bool(int)>& grant) {
    // Bundles for which grant returns false stay for the next call. An empty list clears the mark
    // as well, so call this after a fetch has filled it.
    std::erase_if(_restoredBundles, grant);
    if (_restoredBundles.empty() && IsRestoreDue()) Prefs().SetBoolValue(RestoreDueKey, false);
}

void IAPManager::FinishActiveRestore(RestorePurchasesResult result) {
    // Both members are emptied before anyone is told, so a callback may start the next restore.
    if (std::exchange(_restore, false)) EndRestore(result, std::exchange(_restoreCompleted, {}));
}

void IAPManager::EndRestore(RestorePurchasesResult result, const RestoreCallback& onCompleted) {
    using enum RestorePurchasesResult;
    // NotReady has no name of its own and is sent as "fetch_failed".
    const bool hasAnswer = result == Restored || result == NothingToRestore;
    const char* name = hasAnswer ? "fetch_ok" : result == Offline ? "offline" : "fetch_failed";
    FirebaseService::SendSimpleMessageToAll("noads_restore_result",
                                            {{"result", name}, {"lifetimeAfter", HoldsLifetime()}});
    OnTransactionRestored.Raise(hasAnswer);
    if (onCompleted) RunGuarded("[IAP] The end of a restore", [&] { onCompleted(result); });
}

}  // namespace Korvane::Tessivar::Game
