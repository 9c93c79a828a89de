#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/tasks/Task.h"

namespace Platform {

enum class ProductKind { Consumable, NonConsumable };

struct ProductDefinition {
    /// The game's name of the product, and the store's.
    std::string key;
    std::string storeId;
    ProductKind kind = ProductKind::Consumable;
};

struct Product {
    ProductDefinition definition;
    std::string title;
    double price = 0;
    /// ISO 4217.
    std::string currencyCode;
    /// As the player reads it: "4,99 €".
    std::string priceText;
};

struct Order {
    /// The same at every delivery; empty when the purchase failed before there was an order.
    std::string id;
    std::string productKey;
    /// What the game gave to `Purchase`.
    std::string payload;
};

struct Orders {
    /// Only of products that cannot be consumed.
    std::vector<Order> confirmed;
    /// Paid, and waiting for the game's confirmation.
    std::vector<Order> pending;
    /// Not paid yet.
    std::vector<Order> deferred;
};

enum class PurchaseFailureReason {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    ValidationFailure,
    StoreNotConnected,
    PurchaseMissing,
    Unknown
};
/// The enumerator's name.
std::string_view ToText(PurchaseFailureReason reason);

/// Each comes in a later frame than the request that it answers. A text is the store's description of what went wrong.
struct StoreNotifications {
    Event<const std::vector<Product>&> productsFetched;
    Event<const std::string&> productsFetchFailed;
    /// Each of the pending orders follows as `orderPending`.
    Event<const Orders&> purchasesFetched;
    Event<const std::string&> purchasesFetchFailed;
    /// The player has paid. It comes again and again until the order is confirmed.
    Event<const Order&> orderPending;
    /// With a reason when the confirmation failed.
    Event<const Order&, std::optional<PurchaseFailureReason>> orderConfirmed;
    Event<const Order&, PurchaseFailureReason> orderFailed;
    /// The player pays later, perhaps in days: the order is pending then.
    Event<const Order&> orderDeferred;
    Event<const std::string&> disconnected;
};

/// The store in which the player pays real money. `TestStore` is its other side on a desktop.
class StoreClient {
public:
    static StoreNotifications& Notifications();

    static Task<> Connect();
    /// Answers with those that the store knows, in any order.
    static void FetchProducts(std::vector<ProductDefinition> definitions);
    static void FetchPurchases();
    /// Asks the player to pay. The store keeps the payload with the order.
    static void Purchase(const std::string& key, const std::string& payload);
    /// The goods are delivered. From then on a consumable can be bought again.
    static void ConfirmPurchase(const Order& order);
};

}  // namespace Platform
