#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "lib/services/json/JsonFields.h"
#include "lib/services/results/Result.h"

namespace Velloria::JsonUtility {

struct DeserializeFailure {
    /// 1: there was no text; 2: the text is malformed, null or of another shape.
    int code = 0;

    std::string ToString() const { return std::to_string(code); }
    bool operator==(const DeserializeFailure&) const = default;
};

/// The one form of JSON that the libraries keep and read: compact, invariant numbers, times in UTC. `JsonFields` tells
/// which types it takes. Numbers and flags are also read from texts, and texts from numbers and flags, because consoles
/// of remote values tend to mix them up.
class Json {
public:
    template <class T>
    static std::string Serialize(const T& value) {
        // Writing does not change the value; the same description serves reading.
        return Write([&](JsonFields& fields) { fields.Value(const_cast<T&>(value)); });
    }

    template <class T>
    static Results::Result<T, DeserializeFailure> Deserialize(std::string_view json) {
        T value{};
        const int code = Read(json, [&](JsonFields& fields) { fields.Value(value); });
        if (code != 0) return Results::Result<T, DeserializeFailure>::Failure({code});
        return Results::Result<T, DeserializeFailure>::Success(std::move(value));
    }

    /// Whether the text is one JSON value of any kind.
    static bool IsValid(std::string_view text);

private:
    using Visit = std::function<void(JsonFields&)>;
    static std::string Write(const Visit& visit);
    static int Read(std::string_view json, const Visit& visit);
};

}  // namespace Velloria::JsonUtility
