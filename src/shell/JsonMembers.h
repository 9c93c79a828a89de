#pragma once

#include <type_traits>

/// Makes a plain data class readable and writable by `JsonParser`, without the JSON library's header:
///     struct Offer { int id = 0; std::string name; };
///     JSON_MEMBERS(Offer, id, name)
/// Put it beside the class, in the same namespace. Numbers that are 0 and flags that are false are not written, and a
/// member that the text lacks, or gives as null, keeps its value: so let these members start as 0 and false.
#define JSON_MEMBERS(Type, ...)                     \
    template <class Json>                           \
    void to_json(Json& json, const Type& value) {   \
        json = Json::object();                      \
        JSON_EACH(JSON_WRITE_MEMBER, __VA_ARGS__)   \
    }                                               \
    template <class Json>                           \
    void from_json(const Json& json, Type& value) { \
        JSON_EACH(JSON_READ_MEMBER, __VA_ARGS__)    \
    }

#define JSON_WRITE_MEMBER(member) \
    if (!Korvane::Utils::IsDefaultValue(value.member)) json[#member] = value.member;
#define JSON_READ_MEMBER(member) \
    if (const auto found = json.find(#member); found != json.end() && !found->is_null()) found->get_to(value.member);

#define JSON_EACH(macro, ...) __VA_OPT__(JSON_EXPAND(JSON_EACH_STEP(macro, __VA_ARGS__)))
#define JSON_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(JSON_EACH_AGAIN JSON_PARENTHESES(macro, __VA_ARGS__))
#define JSON_EACH_AGAIN() JSON_EACH_STEP
#define JSON_PARENTHESES ()
#define JSON_EXPAND(...) JSON_EXPAND3(JSON_EXPAND3(JSON_EXPAND3(JSON_EXPAND3(__VA_ARGS__))))
#define JSON_EXPAND3(...) JSON_EXPAND2(JSON_EXPAND2(JSON_EXPAND2(JSON_EXPAND2(__VA_ARGS__))))
#define JSON_EXPAND2(...) JSON_EXPAND1(JSON_EXPAND1(JSON_EXPAND1(JSON_EXPAND1(__VA_ARGS__))))
#define JSON_EXPAND1(...) __VA_ARGS__

namespace Korvane::Utils {

template <class T>
bool IsDefaultValue(const T& value) {
    if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
        return value == T{};
    } else {
        return false;
    }
}

}  // namespace Korvane::Utils
