#pragma once

#include <string>

#include "engine/time/TimeSpan.h"
#include "platform/base/Behaviour.h"
#include "platform/store/StoreClient.h"

namespace Platform {

enum class PaymentAnswer { Pay, PayLater, Declined, Cancel };
enum class StoreRequest { Connect, FetchProducts, FetchPurchases, Purchase, Confirm };

/// What the player sees of the desktop's store, and does with it. A screen of the game asks the question; a test
/// answers it without one. No money moves.
///
/// What it sells stands in "config/StorePrices.json". Its orders lie in "services/store_orders.json" of the data
/// folder.
class TestStore {
public:
    /// The player is to confirm a purchase: `Question` tells which.
    static Event<>& Asked();
    /// Null while none is open.
    static const Product* Question();
    /// Nothing without a question. What is paid later is paid after `delay`, whether the game runs or not.
    static void Answer(PaymentAnswer answer, TimeSpan delay = TimeSpan::FromMinutes(1));

    // Scripts, for the rest of this run.

    /// A purchase that is told to fail throws.
    static void SetBehaviour(StoreRequest request, Behaviour behaviour);
    /// Leaves the product out of the next fetches.
    static void Withdraw(const std::string& key);
    /// As when the network goes.
    static void Disconnect();
};

}  // namespace Platform
