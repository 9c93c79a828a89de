#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "engine/text/Culture.h"
#include "engine/time/Instant.h"
#include "engine/time/TimeSpan.h"

namespace Engine {

/// One value to be put into a text.
class FormatArgument {
public:
    template <std::integral T>
    FormatArgument(T value) : _value(static_cast<std::int64_t>(value)) {}
    FormatArgument(bool value) : _value(std::string(value ? "True" : "False")) {}
    FormatArgument(char value) : _value(std::string(1, value)) {}
    FormatArgument(double value) : _value(value) {}
    FormatArgument(float value) : _value(value) {}
    FormatArgument(std::string value) : _value(std::move(value)) {}
    FormatArgument(std::string_view value) : _value(std::string(value)) {}
    FormatArgument(const char* value) : _value(std::string(value ? value : "")) {}
    FormatArgument(TimeSpan value) : _value(value) {}
    FormatArgument(LocalTime value) : _value(value) {}
    FormatArgument(UtcTime value) : _value(value) {}

    /// Numbers as `FormatNumber` and times as `FormatTime` write them; a text ignores the format.
    std::string ToText(std::string_view format, Culture culture) const;
    /// A whole number counts also when it is given as a text; what is no number is `Other`.
    PluralForm Plural(Culture language) const;

private:
    std::variant<std::int64_t, double, float, std::string, TimeSpan, LocalTime, UtcTime> _value;
};

using FormatArguments = std::vector<FormatArgument>;

/// Replaces {0}, {1:N2} and so on by the arguments; {{ and }} give single braces. A placeholder without its argument,
/// and a brace that belongs to none, stay as they are: a translator's slip never breaks the game.
///
/// A format with "|" holds the forms of a word, in the order of `PluralForm`, and gives the one that goes with the
/// number in the text's `language`, or else the last: "{0} {0:ticket|tickets}", "{0} {0:билет|билета|билетов|билета}".
std::string FormatWith(Culture culture, Culture language, std::string_view format,
                       std::span<const FormatArgument> arguments);
/// For a text in the language of the culture.
inline std::string FormatWith(Culture culture, std::string_view format, std::span<const FormatArgument> arguments) {
    return FormatWith(culture, culture, format, arguments);
}

/// In the current culture.
template <class... Args>
std::string Format(std::string_view format, Args&&... args) {
    const FormatArgument arguments[sizeof...(Args) + 1] = {FormatArgument(std::forward<Args>(args))..., 0};
    return FormatWith(Culture::Current(), format, std::span(arguments, sizeof...(Args)));
}
/// In the invariant culture, for what is stored or sent.
template <class... Args>
std::string FormatInvariant(std::string_view format, Args&&... args) {
    const FormatArgument arguments[sizeof...(Args) + 1] = {FormatArgument(std::forward<Args>(args))..., 0};
    return FormatWith(Culture::Invariant(), format, std::span(arguments, sizeof...(Args)));
}

}  // namespace Engine
