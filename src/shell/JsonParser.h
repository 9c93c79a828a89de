#pragma once

#include <istream>
#include <nlohmann/json.hpp>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/Names.h"

namespace Korvane::Utils {

/// The game's way of turning values into JSON text and back: numbers, flags, texts, lists, maps with text keys, and the
/// classes that have `JSON_MEMBERS`. Malformed text, or text of another shape, throws an exception.
///
/// This header is heavy: include it in sources only. `JsonMembers.h` is enough beside a class.
class JsonParser {
public:
    using Json = nlohmann::json;

    static constexpr const char* EmptyJson = "{}";

    template <class T>
    static std::string Serialize(const T& data, bool indented = false) {
        return Write(Json(data), indented);
    }

    /// Nothing when the text is empty or null.
    template <class T>
    static std::optional<T> Deserialize(std::string_view json) {
        return Convert<T>(Read(json));
    }
    template <class T>
    static std::optional<T> Deserialize(std::istream& stream) {
        return Convert<T>(Read(std::string(std::istreambuf_iterator<char>(stream), {})));
    }

    template <class T>
    static Json ToJToken(const T& data) {
        return Json(data);
    }
    template <class T>
    static std::optional<T> FromJToken(const Json& token) {
        return Convert<T>(token);
    }
    /// A text is read as JSON; anything but an object throws.
    template <class T>
    static Json ToJObject(const T& data) {
        if constexpr (std::is_convertible_v<const T&, std::string_view>) {
            return CheckObject(Read(data));
        } else {
            return CheckObject(Json(data));
        }
    }
    template <class T>
    static std::optional<T> FromJObject(const Json& object) {
        return Convert<T>(CheckObject(object));
    }

    /// The member of that name; a missing one throws.
    template <class T>
    static std::optional<T> ExtractField(std::string_view fieldName, std::string_view json) {
        return Convert<T>(FindField(fieldName, Read(json)));
    }

    /// Joins objects into one, as indented text: later members replace earlier ones, objects are joined member by
    /// member, lists are appended and null changes nothing.
    static std::string Merge(std::span<const std::string> jsons);

private:
    template <class T>
    static std::optional<T> Convert(const Json& json) {
        if (json.is_null()) return std::nullopt;
        return json.get<T>();
    }
    static Json Read(std::string_view text);
    static std::string Write(const Json& json, bool indented);
    static Json CheckObject(Json json);
    static Json FindField(std::string_view name, const Json& json);
};

}  // namespace Korvane::Utils
