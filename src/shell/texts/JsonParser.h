#pragma once

#include <istream>
#include <iterator>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Names.h"
#include "lib/services/json/Json.h"

namespace Korvane::Utils {

/// The game's way of turning values into JSON text and back, for the small values that it keeps in preferences and
/// rows. It takes what `JsonFields` takes: numbers, flags, texts, lists, maps with text keys, and records with a
/// `Describe`. Malformed text, or text of another shape, throws an exception. Who works with a `Token`
/// includes the JSON library.
class JsonParser {
public:
    using Token = nlohmann::json;

    static constexpr const char* EmptyJson = "{}";

    template <class T>
    static std::string Serialize(const T& data, bool indented = false) {
        const std::string json = Velloria::JsonUtility::Json::Serialize(data);
        return indented ? Indent(json) : json;
    }

    /// Nothing when the text is empty or null.
    template <class T>
    static std::optional<T> Deserialize(std::string_view json) {
        if (IsNull(json)) return std::nullopt;
        const auto read = Velloria::JsonUtility::Json::Deserialize<T>(json);
        if (!read) Refuse();
        return read.Value();
    }
    template <class T>
    static std::optional<T> Deserialize(std::istream& stream) {
        return Deserialize<T>(std::string(std::istreambuf_iterator<char>(stream), {}));
    }

    template <class T>
    static auto ToJToken(const T& data) {
        return Parse(Serialize(data));
    }
    template <class T>
    static std::optional<T> FromJToken(const Token& token) {
        return Deserialize<T>(Print(token));
    }
    /// A text is read as JSON; anything but an object throws.
    template <class T>
    static auto ToJObject(const T& data) {
        if constexpr (std::is_convertible_v<const T&, std::string_view>) {
            return ParseObject(data);
        } else {
            return ParseObject(Serialize(data));
        }
    }
    template <class T>
    static std::optional<T> FromJObject(const Token& object) {
        return Deserialize<T>(PrintObject(object));
    }

    /// The member of that name; a missing one throws.
    template <class T>
    static std::optional<T> ExtractField(std::string_view fieldName, std::string_view json) {
        return Deserialize<T>(FindField(fieldName, json));
    }

    /// Joins objects into one, as indented text: later members replace earlier ones, objects are joined member by
    /// member, lists are appended and null changes nothing.
    static std::string Merge(std::span<const std::string> jsons);

private:
    static bool IsNull(std::string_view json);
    [[noreturn]] static void Refuse();
    static std::string Indent(const std::string& json);
    static std::string Print(const Token& token);
    static std::string PrintObject(const Token& object);
    static Token Parse(std::string_view json);
    static Token ParseObject(std::string_view json);
    static std::string FindField(std::string_view name, std::string_view json);
};

}  // namespace Korvane::Utils
