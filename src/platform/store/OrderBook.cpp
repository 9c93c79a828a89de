/*
 * Keeps the test store's orders in a JSON file and in memory. `Add` and `Confirm` change a copy of
 * the entries and hand it to `Replace`, which writes the file and only then takes the copy over.
 * Whether an order is deferred or pending is not stored: `All` works it out from the due time at
 * each call.
 */
#include "platform/store/OrderBook.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

namespace Platform {
namespace {

using Json = nlohmann::ordered_json;

std::string File() {
    return Device::DataFolder() + "/services/store_orders.json";
}

/// Unlike those of any other device, whose save may come here.
std::string NewOrderId() {
    return "TEST." + std::to_string(Clock::UtcNow().Ticks()) + "-" + std::to_string(Random::Integer(0, 1'000'000'000));
}

}  // namespace

OrderBook::OrderBook() {
    try {
        for (const Json& each : Json::parse(Files::Read(File()).value_or("[]"))) {
            // Keys and ticks must match what `Replace` writes; a missing key throws and sets the
            // file aside.
            _entries.push_back({{each.at("id"), each.at("product"), each.at("payload")},
                                each.at("consumable"),
                                UtcTime(each.at("due").get<std::int64_t>()),
                                each.at("confirmed")});
        }
    } catch (const Json::exception&) {
        Log::Warning("The orders of the test store cannot be read; they are kept as " + Files::SetAside(File()));
    }
}

Orders OrderBook::All() const {
    Orders orders;
    for (const Entry& entry : _entries) {
        // An order due at 12:00:30 is deferred at 12:00:29 and pending from 12:00:30 on, without
        // any write. Confirmation goes before both.
        const bool isPaid = entry.dueAt <= Clock::UtcNow();
        (entry.isConfirmed ? orders.confirmed : isPaid ? orders.pending : orders.deferred).push_back(entry.order);
    }
    return orders;
}

std::optional<Order> OrderBook::Add(const ProductDefinition& product, const std::string& payload, UtcTime paidAt) {
    const Order order{NewOrderId(), product.key, payload};
    std::vector<Entry> entries = _entries;
    entries.push_back({order, product.kind == ProductKind::Consumable, paidAt});
    return Replace(std::move(entries)) ? std::optional(order) : std::nullopt;
}

bool OrderBook::Confirm(const std::string& id) {
    std::vector<Entry> entries = _entries;
    const auto entry = std::ranges::find_if(entries, [&](const Entry& each) { return each.order.id == id; });
    // A second confirmation of the same order fails like one of an unknown order.
    if (entry == entries.end() || entry->isConfirmed) return false;
    entry->isConfirmed = true;
    // A confirmed consumable leaves the book, so it can be bought again; other products stay as
    // confirmed.
    if (entry->isConsumable) entries.erase(entry);
    return Replace(std::move(entries));
}

bool OrderBook::Replace(std::vector<Entry> entries) {
    Json list = Json::array();
    for (const Entry& entry : entries) {
        list.push_back({{"id", entry.order.id},
                        {"product", entry.order.productKey},
                        {"payload", entry.order.payload},
                        {"consumable", entry.isConsumable},
                        {"due", entry.dueAt.Ticks()},
                        {"confirmed", entry.isConfirmed}});
    }
    // A failed write leaves the entries in memory as they were, so they do not run ahead of the
    // file.
    if (!Files::Write(File(), list.dump(2) + "\n")) return false;
    _entries = std::move(entries);
    return true;
}

}  // namespace Platform
