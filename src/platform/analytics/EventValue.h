#pragma once

#include <cstdint>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/Names.h"

namespace Platform {

/// A value as the analytics services tell them apart; a default one is missing.
class EventValue {
public:
    using Kinds = std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double, std::string>;

    EventValue() = default;
    EventValue(bool value) : _value(value) {}
    EventValue(std::int32_t value) : _value(value) {}
    EventValue(std::int64_t value) : _value(value) {}
    EventValue(float value) : _value(value) {}
    EventValue(double value) : _value(value) {}
    EventValue(std::string value) : _value(std::move(value)) {}
    EventValue(std::string_view value) : _value(std::string(value)) {}
    EventValue(const char* value) : _value(std::string(value)) {}

    const Kinds& Get() const { return _value; }
    bool IsMissing() const { return _value.index() == 0; }
    /// "True" or "False", a number in the invariant culture, or the text; a missing value is empty.
    std::string ToText() const;

    bool operator==(const EventValue&) const = default;

private:
    Kinds _value;
};

/// Named values in the order in which they were set, each name once.
class EventParameters {
public:
    using Entry = std::pair<std::string, EventValue>;

    EventParameters() = default;
    EventParameters(std::initializer_list<Entry> entries);

    /// A name that is there already keeps its place and gets the new value.
    void Set(std::string_view name, EventValue value);
    /// Null when there is no such name.
    const EventValue* Find(std::string_view name) const;

    bool IsEmpty() const { return _entries.empty(); }
    std::size_t Count() const { return _entries.size(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    bool operator==(const EventParameters&) const = default;

    /// For services that take texts only.
    std::map<std::string, std::string> ToTexts() const;

private:
    std::vector<Entry> _entries;
};

}  // namespace Platform
