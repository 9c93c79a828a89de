#pragma once

#include <string>
#include <vector>

#include "engine/time/Instant.h"
#include "platform/store/StoreClient.h"

namespace Platform {

/// The orders of the desktop's store. Every change is in their file before it is told.
class OrderBook {
public:
    OrderBook();

    /// As they stand now.
    Orders All() const;
    /// An order that counts as paid from that time on. Nothing when it could not be kept.
    std::optional<Order> Add(const ProductDefinition& product, const std::string& payload, UtcTime paidAt);
    /// False when there is no such order, or the change could not be kept.
    bool Confirm(const std::string& id);

private:
    struct Entry {
        Order order;
        bool isConsumable = false;
        /// Until then it is deferred.
        UtcTime dueAt;
        bool isConfirmed = false;
    };

    bool Replace(std::vector<Entry> entries);

    std::vector<Entry> _entries;
};

}  // namespace Platform
