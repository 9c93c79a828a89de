/*
 * Turns typed values into texts and keeps named values in a vector. Names are searched one by one,
 * which keeps the order in which they were set; `ToTexts` gives that order up for the map's.
 */
#include "platform/analytics/EventValue.h"

#include <algorithm>
#include <type_traits>

#include "engine/text/Numbers.h"

namespace Platform {

std::string EventValue::ToText() const {
    return std::visit(
        [&](const auto& value) -> std::string {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, std::monostate>) {
                // Empty, and so no longer distinguishable from an empty text.
                return {};
            } else if constexpr (std::is_same_v<T, bool>) {
                // Has to come before the integral case, since bool is an integral type too and
                // would be formatted as a number.
                return value ? "True" : "False";
            } else if constexpr (std::is_same_v<T, std::string>) {
                return value;
            } else if constexpr (std::is_integral_v<T>) {
                return FormatNumber(std::int64_t{value}, {}, Culture::Invariant().Numbers());
            } else {
                return FormatNumber(value, {}, Culture::Invariant().Numbers());
            }
        },
        _value);
}

// Goes through `Set`, so a repeated name stays single: a=1, b=2, a=3 gives a=3, b=2.
EventParameters::EventParameters(std::initializer_list<Entry> entries) {
    for (const auto& [name, value] : entries)
        Set(name, value);
}

void EventParameters::Set(std::string_view name, EventValue value) {
    const auto found =
        std::find_if(_entries.begin(), _entries.end(), [&](const Entry& entry) { return entry.first == name; });
    if (found == _entries.end()) {
        _entries.emplace_back(name, std::move(value));
    } else {
        found->second = std::move(value);
    }
}

// The pointer leads into the vector, so a later `Set` that adds a name may invalidate it.
const EventValue* EventParameters::Find(std::string_view name) const {
    for (const auto& [each, value] : _entries) {
        if (each == name) return &value;
    }
    return nullptr;
}

std::map<std::string, std::string> EventParameters::ToTexts() const {
    std::map<std::string, std::string> texts;
    for (const auto& [name, value] : _entries)
        texts[name] = value.ToText();
    return texts;
}

}  // namespace Platform
