#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/GameServices.h"
#include "platform/store/StoreClient.h"
#include "shop/ShopProduct.h"

namespace Korvane::Tessivar::Game {

enum class RestorePurchasesResult { Restored = 0, NothingToRestore = 1, Failed = 2, Offline = 3, NotReady = 4 };

/// The game's side of the store: the connection, purchases and their restoring.
///
/// Who paid gets the goods always and once. They are one commit with the id of their order, and only then is the order
/// confirmed. Whatever ends the game in between, the store delivers the order again, and a known id is only confirmed.
///
/// IAPManager.cpp holds the connection and the restore, IAPPurchases.cpp the way of an order.
class IAPManager : public Services::IGameService, public Subscriber {
public:
    using FailureReason = Platform::PurchaseFailureReason;
    using RestoreCallback = std::function<void(RestorePurchasesResult)>;

    static inline Ref<IAPManager> Instance;

    /// True after every fetch of the purchases; false when an attempt failed or the connection broke.
    Event<bool> OnIAPManagerInitialized;
    /// Each start is followed by a success or a failure. A success can still follow a failure, also in a later run: a
    /// slow payment lets the screens go before it arrives.
    Event<> OnTransactionStart;
    Event<const ShopProduct&> OnTransactionSuccess;
    Event<FailureReason> OnTransactionFailed;
    /// A restore has ended; whether the store answered.
    Event<bool> OnTransactionRestored;

    /// Does not wait for the store, which is tried every five seconds until it is there.
    Task<> Init() override;

    bool IsInitialized() const { return _isInitialized; }
    /// The store is ready and the device online.
    static bool IsUsable();
    /// With its price; null when the store does not sell it.
    const Platform::Product* FindProduct(std::string_view key) const;
    /// The store knows the player as the owner of this product, one that cannot be consumed.
    bool HasReceipt(std::string_view key) const;

    /// `shown` is what the player was promised: he gets no less, however late the order comes. `reportSuccess` tells
    /// the analytics, once the store has confirmed it in this run. Nothing while another purchase runs.
    void BuyProduct(const ShopProduct& product, const Goods& shown = {}, std::function<void()> reportSuccess = {});
    bool IsPurchaseRunning() const { return _awaited != nullptr; }
    /// Grants the orders that came before there was a game to grant them in.
    void DeliverWaitingOrders();

    /// Grants the bundles and the removal of adverts that the player owns in the store and the save lacks. True when
    /// the store was asked. `onCompleted` is called once, unless a restore runs already.
    bool Restore(RestoreCallback onCompleted = {});
    /// For a player who does not ask for it himself: when the store does not answer now, the restore follows as soon as
    /// it does, if need be in another run.
    void RestoreWithoutFail();
    /// Hands the number of each bundle that a restore has found to `grant`, until that returns true for it.
    void GrantRestoredBundles(const std::function<bool(int)>& grant);

private:
    // IAPManager.cpp
    Task<> ConnectStore();
    Task<> RetryConnectAsync();
    /// Connects anew when the request that begins now has no answer in half a minute.
    Task<> LimitSilence();
    void FetchPurchases();
    void BecomeUnready();
    void OnDisconnected(const std::string& description);
    void OnProductsFetched(const std::vector<Platform::Product>& products);
    void OnProductsFetchFailed(const std::string& description);
    void OnPurchasesFetched(const Platform::Orders& orders);
    void OnPurchasesFetchFailed(const std::string& description);
    /// Whether it is one that a restore brings back.
    bool RememberConfirmedOrder(const Platform::Order& order);
    Task<> SendNoAdsEntitlementState(Platform::Orders orders, bool iapInitialized);
    void FinishActiveRestore(RestorePurchasesResult result);
    void EndRestore(RestorePurchasesResult result, const RestoreCallback& onCompleted);

    // IAPPurchases.cpp
    Task<> LimitPurchase();
    void OnPurchasePending(const Platform::Order& order);
    /// A store that never hears of the delivery gives the money back, and sells the product no second time.
    Task<> LimitConfirmation(std::string orderId);
    void OnPurchaseConfirmed(const Platform::Order& order, std::optional<FailureReason> failure);
    void OnPurchaseFailed(const Platform::Order& order, FailureReason reason);
    void OnPurchaseDeferred(const Platform::Order& order);
    /// Has the store deliver the unconfirmed orders again in a while.
    Task<> AskAgainLater();
    void NotifyTransactionFailed(std::string_view key, FailureReason reason);

    std::vector<Platform::Product> _products;
    std::set<std::string, std::less<>> _confirmedNonConsumableProductIds;
    bool _isInitialized = false;
    bool _storeConnected = false;
    bool _connectInProgress = false;
    bool _retryScheduled = false;
    /// Grows with every request to the store and with every answer.
    int _requestNumber = 0;
    bool _noAdsEntitlementStateSent = false;

    /// What the running purchase is for.
    const ShopProduct* _awaited = nullptr;
    /// By the product's key, for each purchase of this run whose success has not come yet.
    std::map<std::string_view, std::function<void()>> _successReports;
    int _purchaseNumber = 0;
    std::vector<Platform::Order> _waitingOrders;
    /// Granted; the store has not answered yet.
    std::set<std::string> _unconfirmedOrders;
    bool _asksAgain = false;

    bool _restore = false;
    RestoreCallback _restoreCompleted;
    std::vector<int> _restoredBundles;
};

}  // namespace Korvane::Tessivar::Game
