/*
 * Plays a store on the desktop: requests come in through `StoreClient`, and `TestStore` steers how
 * they are answered. Most requests go through `Serve`, which posts the answer to the main thread,
 * where it is raised as a notification. A purchase first becomes an open question; `Answer` turns
 * it into an order in the `OrderBook`, which is told as pending or deferred and waits there for
 * `Confirm`. Products must have been fetched before they can be bought, and the connection must
 * stand when a request is answered.
 */
#include "platform/store/StoreClient.h"

#include <algorithm>
#include <array>
#include <map>
#include <set>
#include <stdexcept>

#include "engine/device/Device.h"
#include "engine/tasks/Delay.h"
#include "engine/time/Clock.h"
#include "platform/base/PerRun.h"
#include "platform/store/OrderBook.h"
#include "platform/store/StoreShelf.h"
#include "platform/store/TestStore.h"

namespace Platform {
namespace {

using Reason = PurchaseFailureReason;

constexpr const char* Unreachable = "the store cannot be reached";

bool Has(const std::vector<Order>& orders, std::string Order::* member, const std::string& value) {
    return std::ranges::find(orders, value, member) != orders.end();
}

/// The store of one run. What is on its way ends with it.
class Store : public Subscriber {
public:
    // Only the loss of the network is acted on. When it returns, the store stays disconnected
    // until `Connect` is called again.
    Store() {
        Device::ReachabilityChanged().Subscribe(this, [this] {
            if (!Device::IsOnline()) Disconnect();
        });
    }

    StoreNotifications notifications;
    Event<> asked;
    std::optional<Product> question;
    std::map<StoreRequest, Behaviour> behaviours;
    std::set<std::string> withdrawn;

    Task<> Connect() {
        // Offline, the attempt is made to fail whatever behaviour is set.
        co_await Respond(Device::IsOnline() ? behaviours[StoreRequest::Connect] : Behaviour::Fail, Unreachable);
        _isConnected = true;
    }

    void Disconnect() {
        // The flag falls at once and the notification follows later, so work already posted finds
        // the connection gone. A second call raises nothing.
        if (std::exchange(_isConnected, false)) Later([this] { notifications.disconnected.Raise(Unreachable); });
    }

    void FetchProducts(std::vector<ProductDefinition> definitions) {
        // Sorted out when the request is made; a withdrawal after that does not change the answer
        // on its way.
        std::erase_if(definitions, [this](const ProductDefinition& each) { return withdrawn.contains(each.key); });
        Serve(StoreRequest::FetchProducts, [this, definitions](bool works) {
            if (!works) return notifications.productsFetchFailed.Raise(Unreachable);
            _products = ProductsOnShelf(definitions);
            notifications.productsFetched.Raise(_products);
        });
    }

    void FetchPurchases() {
        Serve(StoreRequest::FetchPurchases, [this](bool works) {
            if (!works) return notifications.purchasesFetchFailed.Raise(Unreachable);
            const Orders orders = _book.All();
            notifications.purchasesFetched.Raise(orders);
            // Paid orders that were not confirmed are raised again at each fetch, which is how
            // those left from an earlier run get delivered.
            for (const Order& order : orders.pending)
                notifications.orderPending.Raise(order);
            for (const Order& order : orders.deferred)
                DeliverWhenPaid(order).Forget();
        });
    }

    void Purchase(const Order& wish) {
        // This failure is thrown to the caller at once; the others below arrive as `orderFailed`.
        if (behaviours[StoreRequest::Purchase] == Behaviour::Fail) throw std::runtime_error(Unreachable);
        Serve(StoreRequest::Purchase, [this, wish](bool works) {
            const auto product = std::ranges::find_if(
                _products, [&](const Product& each) { return each.definition.key == wish.productKey; });
            if (!works) return notifications.orderFailed.Raise(wish, Reason::StoreNotConnected);
            if (product == _products.end()) return notifications.orderFailed.Raise(wish, Reason::ProductUnavailable);
            if (const auto obstacle = ObstacleTo(wish.productKey))
                return notifications.orderFailed.Raise(wish, *obstacle);
            // From here until `Answer`, no other purchase gets through, as `ObstacleTo` sees the
            // open question.
            question = *product;
            _wish = wish;
            asked.Raise();
        });
    }

    void Answer(PaymentAnswer answer, TimeSpan delay) {
        if (!question) return;
        // Closes the question before anything else, so a second answer does nothing.
        const ProductDefinition product = std::exchange(question, {})->definition;
        if (answer == PaymentAnswer::Cancel) return Fail(Reason::UserCancelled);
        if (answer == PaymentAnswer::Declined) return Fail(Reason::PaymentDeclined);
        if (!_isConnected) return Fail(Reason::StoreNotConnected);
        const bool isLater = answer == PaymentAnswer::PayLater;
        // The earliest time counts as paid at once. With `PayLater` at 12:00:00 and a delay of 30
        // seconds, the order is deferred until 12:00:30.
        const auto order = _book.Add(product, _wish.payload, isLater ? Clock::UtcNow() + delay : UtcTime::MinValue());
        if (!order) return Fail(Reason::Unknown);
        Later([this, order = *order, isLater] {
            // The order is in the book already; if the connection fell meanwhile, the next
            // `FetchPurchases` tells it.
            if (!_isConnected) return;
            (isLater ? notifications.orderDeferred : notifications.orderPending).Raise(order);
            if (isLater) DeliverWhenPaid(order).Forget();
        });
    }

    void Confirm(const Order& order) {
        Serve(StoreRequest::Confirm, [this, order](bool works) {
            std::optional<Reason> failure;
            if (!works) {
                failure = Reason::StoreNotConnected;
            } else if (!_book.Confirm(order.id)) {
                failure = Reason::PurchaseMissing;
            }
            // Posted once more, so the notification comes after the book has changed. No failure
            // means that the order is confirmed.
            Later([this, order, failure] { notifications.orderConfirmed.Raise(order, failure); });
        });
    }

private:
    void Later(std::function<void()> work) {
        // The work uses this store, so it is dropped if the store has ended before its turn.
        MainThread::Post([life = GetLife(), work = std::move(work)] {
            if (!life.HasEnded()) work();
        });
    }

    /// Answers in the next frame, unless it was told to stay silent.
    void Serve(StoreRequest request, std::function<void(bool works)> answer) {
        // The behaviour is that of the moment of the request, but the connection is checked when
        // the answer is due.
        const Behaviour behaviour = behaviours[request];
        if (behaviour == Behaviour::StaySilent) return;
        Later(
            [this, behaviour, answer = std::move(answer)] { answer(_isConnected && behaviour == Behaviour::Answer); });
    }

    void Fail(Reason reason) {
        // Copies the wish now, because another purchase may replace it before the work runs.
        Later([this, wish = _wish, reason] { notifications.orderFailed.Raise(wish, reason); });
    }

    std::optional<Reason> ObstacleTo(const std::string& key) const {
        const Orders orders = _book.All();
        // An open question blocks every product, a deferred order only its own. A paid consumable
        // is a duplicate until it is confirmed and leaves the book; other products remain
        // duplicates afterwards.
        if (question || Has(orders.deferred, &Order::productKey, key)) return Reason::ExistingPurchasePending;
        if (Has(orders.pending, &Order::productKey, key) || Has(orders.confirmed, &Order::productKey, key))
            return Reason::DuplicateTransaction;
        return std::nullopt;
    }

    Task<> DeliverWhenPaid(Order order) {
        // One watcher for each order id: `Answer` and repeated fetches may all ask for the same
        // order, which would otherwise be told several times.
        if (!_watched.insert(order.id).second) co_return;
        // Looks once a second, so an order due after 2.5 seconds is told after about 3. If the
        // store is disconnected then, it is left to the next fetch.
        while (Has(_book.All().deferred, &Order::id, order.id))
            co_await Delay(TimeSpan::FromSeconds(1));
        if (_isConnected && Has(_book.All().pending, &Order::id, order.id)) notifications.orderPending.Raise(order);
    }

    OrderBook _book;
    std::vector<Product> _products;
    /// What the open question is about.
    Order _wish;
    std::set<std::string> _watched;
    bool _isConnected = false;
};

Store& Shared() {
    static PerRun<Store> store;
    return store.Get();
}

}  // namespace

std::string_view ToText(PurchaseFailureReason reason) {
    // Indexed by the value of the reason, so the names must stand in the order of the enum; a new
    // reason needs its name at the same place.
    constexpr std::array<std::string_view, 11> Names = {"PurchasingUnavailable",
                                                        "ExistingPurchasePending",
                                                        "ProductUnavailable",
                                                        "SignatureInvalid",
                                                        "UserCancelled",
                                                        "PaymentDeclined",
                                                        "DuplicateTransaction",
                                                        "ValidationFailure",
                                                        "StoreNotConnected",
                                                        "PurchaseMissing",
                                                        "Unknown"};
    return Names[static_cast<std::size_t>(reason)];
}

StoreNotifications& StoreClient::Notifications() {
    return Shared().notifications;
}
Task<> StoreClient::Connect() {
    return Shared().Connect();
}
void StoreClient::FetchProducts(std::vector<ProductDefinition> definitions) {
    Shared().FetchProducts(std::move(definitions));
}
void StoreClient::FetchPurchases() {
    Shared().FetchPurchases();
}
void StoreClient::Purchase(const std::string& key, const std::string& payload) {
    // A wish has no order id yet; `OrderBook::Add` gives one when the player pays.
    Shared().Purchase({{}, key, payload});
}
void StoreClient::ConfirmPurchase(const Order& order) {
    Shared().Confirm(order);
}

Event<>& TestStore::Asked() {
    return Shared().asked;
}
const Product* TestStore::Question() {
    // Points into the shared question, so it must not be kept beyond the answer; null when none is
    // open.
    return Shared().question ? &*Shared().question : nullptr;
}
void TestStore::Answer(PaymentAnswer answer, TimeSpan delay) {
    Shared().Answer(answer, delay);
}
void TestStore::SetBehaviour(StoreRequest request, Behaviour behaviour) {
    Shared().behaviours[request] = behaviour;
}
void TestStore::Withdraw(const std::string& key) {
    // Takes effect with the next `FetchProducts`; a product fetched before can still be bought
    // until then.
    Shared().withdrawn.insert(key);
}
void TestStore::Disconnect() {
    Shared().Disconnect();
}

}  // namespace Platform
