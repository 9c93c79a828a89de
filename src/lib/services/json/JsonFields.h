#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Velloria::JsonUtility {

/// One JSON value on its way into a C++ value or out of it. A record says once what it consists of, for both ways:
///     struct StatsInfo {
///         UtcTime installDate;
///         int sessionNumber = 0;
///         void Describe(JsonFields& fields) {
///             fields("InstallDate", installDate);
///             fields("SessionNumber", sessionNumber);
///         }
///     };
/// A type that is written as a bare value calls `fields.Value(…)` instead. Beside records it knows flags, numbers,
/// texts, instants, enumerations, vectors, maps with text keys, and `std::optional` and `std::shared_ptr<const T>`,
/// which are null when empty. Items of a list that are null in the text are left out.
///
/// An enumeration is written as its name and read from name or number. Beside it stands
///     constexpr std::string_view JsonNames(Shape*) { return "round,rounded_square"; }
/// with the names of the values 0, 1, 2 and so on.
class JsonFields {
public:
    /// A member that is 0, false, an empty text or null is not written; one that is missing, null, 0 or false in the
    /// text keeps the value that it was constructed with.
    template <class T>
    void operator()(const char* name, T& member) {
        if (IsReading()) {
            if (!EnterMember(name)) return;
            T read{};
            Value(read);
            if (!IsZero(read)) member = std::move(read);
        } else {
            if (IsZero(member) || IsEmpty(member)) return;
            EnterMember(name);
            Value(member);
        }
        Leave();
    }

    void Value(bool& value);
    void Value(std::int32_t& value);
    void Value(std::int64_t& value);
    void Value(float& value);
    void Value(double& value);
    void Value(std::string& value);
    void Value(UtcTime& value);

    template <class T>
    void Value(std::vector<T>& list) {
        const std::size_t count = BeginList(list.size());
        if (IsReading()) list.clear();
        for (std::size_t i = 0; i < count; ++i) {
            EnterItem(i);
            if (!IsReading()) {
                T item = list[i];
                Value(item);
            } else if (!IsNull()) {
                T item{};
                Value(item);
                list.push_back(std::move(item));
            }
            Leave();
        }
    }
    template <class T>
    void Value(std::map<std::string, T>& map) {
        BeginObject();
        if (IsReading()) {
            map.clear();
            for (const std::string& name : MemberNames())
                map[name];
        }
        for (auto& [name, value] : map) {
            if (!EnterMember(name)) continue;
            Value(value);
            Leave();
        }
    }
    template <class T>
    void Value(std::optional<T>& value) {
        if (IsReading()) value = IsNull() ? std::nullopt : std::optional<T>(std::in_place);
        if (value) Value(*value);
    }
    template <class T>
    void Value(std::shared_ptr<const T>& value) {
        if (IsReading()) {
            value = nullptr;
            if (IsNull()) return;
            auto read = std::make_shared<T>();
            Value(*read);
            value = std::move(read);
        } else if (value) {
            Value(const_cast<T&>(*value));
        }
    }
    template <class T>
        requires std::is_enum_v<T>
    void Value(T& value) {
        auto number = static_cast<std::int32_t>(value);
        EnumValue(number, JsonNames(static_cast<T*>(nullptr)));
        value = static_cast<T>(number);
    }
    template <class T>
        requires requires(T& record, JsonFields& fields) { record.Describe(fields); }
    void Value(T& record) {
        record.Describe(*this);
        if (!IsReading() && IsNull()) BeginObject();
    }

private:
    friend class Json;
    class Nodes;

    explicit JsonFields(Nodes& nodes) : _nodes(nodes) {}

    template <class T>
    static bool IsZero(const T& value) {
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, UtcTime>) {
            return value == T{};
        } else {
            return false;
        }
    }
    template <class T>
    static bool IsEmpty(const T& value) {
        if constexpr (std::is_same_v<T, std::string>) {
            return value.empty();
        } else if constexpr (requires { *value; }) {
            return !value;
        } else {
            return false;
        }
    }

    bool IsReading() const;
    bool IsNull() const;
    /// False when the member is missing or null; nothing was entered then.
    bool EnterMember(std::string_view name);
    std::size_t BeginList(std::size_t count);
    void BeginObject();
    void EnterItem(std::size_t index);
    void Leave();
    std::vector<std::string> MemberNames() const;
    void EnumValue(std::int32_t& value, std::string_view names);

    Nodes& _nodes;
};

}  // namespace Velloria::JsonUtility
