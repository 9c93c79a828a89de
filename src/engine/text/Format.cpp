/*
 * Fills the numbered placeholders of a format with arguments. FormatWith walks the format once
 * from left to right, copies what lies between braces, and hands each placeholder either to ToText
 * or, if its format holds a bar, to ChooseForm. The culture shapes numbers and times while the
 * language only picks the word form, so the two may differ. Bad input raises no error here: a
 * brace that can't be read as a placeholder is copied as it is.
 */
#include "engine/text/Format.h"

#include <charconv>

#include "engine/text/Numbers.h"
#include "engine/text/Times.h"

namespace Engine {
namespace {

struct Placeholder {
    std::size_t index = 0;
    std::string_view format;
    std::size_t length = 0;
};

/// Reads "{0:N2}" from the beginning of a text.
std::optional<Placeholder> ReadPlaceholder(std::string_view text) {
    // The first closing brace ends the placeholder, so a format can't contain one. For "{0:N2}"
    // `end` is 5, `inner` is "0:N2" and `length` is 6, both braces included. The returned format
    // is a view into `text`.
    const std::size_t end = text.find('}');
    if (end == std::string_view::npos) return std::nullopt;
    Placeholder result;
    result.length = end + 1;
    const std::string_view inner = text.substr(1, end - 1);
    const auto [read, error] = std::from_chars(inner.data(), inner.data() + inner.size(), result.index);
    if (error != std::errc()) return std::nullopt;
    const std::string_view rest = inner.substr(static_cast<std::size_t>(read - inner.data()));
    if (rest.starts_with(':')) {
        result.format = rest.substr(1);
    } else if (!rest.empty()) {
        return std::nullopt;
    }
    return result;
}

std::string_view ChooseForm(std::string_view forms, PluralForm wanted) {
    // The enum's value is the number of forms to skip. At the last form there is no bar left and
    // nothing more is removed, so `Other` (3) gives "tickets" from "ticket|tickets" after a single
    // step.
    for (int skipped = 0; skipped < static_cast<int>(wanted); ++skipped) {
        const std::size_t bar = forms.find('|');
        if (bar != std::string_view::npos) forms.remove_prefix(bar + 1);
    }
    return forms.substr(0, forms.find('|'));
}

}  // namespace

std::string FormatArgument::ToText(std::string_view format, Culture culture) const {
    return std::visit(
        [&](const auto& value) -> std::string {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, std::string>) {
                return value;
            } else if constexpr (std::is_arithmetic_v<T>) {
                // The stored type selects the overload, which keeps a float a float: 0.1f shows as
                // "0.1".
                return FormatNumber(value, format, culture.Numbers());
            } else {
                return FormatTime(value, format, culture);
            }
        },
        _value);
}

PluralForm FormatArgument::Plural(Culture language) const {
    return std::visit(
        [&](const auto& value) {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_arithmetic_v<T>) {
                return language.PluralOf(static_cast<double>(value));
            } else if constexpr (std::is_same_v<T, std::string>) {
                int number = 0;
                const auto [read, error] = std::from_chars(value.data(), value.data() + value.size(), number);
                // The number must fill the whole text: "3" counts, but "3 kg", "1.5" and anything
                // beyond the range of int are `Other`.
                const bool isWhole = error == std::errc() && read == value.data() + value.size();
                return isWhole ? language.PluralOf(number) : PluralForm::Other;
            } else {
                return PluralForm::Other;
            }
        },
        _value);
}

std::string FormatWith(Culture culture, Culture language, std::string_view format,
                       std::span<const FormatArgument> arguments) {
    std::string text;
    text.reserve(format.size() + 16 * arguments.size());
    while (!format.empty()) {
        const std::size_t brace = std::min(format.find_first_of("{}"), format.size());
        text.append(format.substr(0, brace));
        format.remove_prefix(brace);
        if (format.empty()) break;

        std::size_t length = 1;
        // Doubled braces are tested before placeholders, so "{{0}}" gives "{0}" and not the first
        // argument.
        if (format.starts_with("{{") || format.starts_with("}}")) {
            text += format[0];
            length = 2;
        } else if (const auto found = format[0] == '{' ? ReadPlaceholder(format) : std::nullopt;
                   found && found->index < arguments.size()) {
            const FormatArgument& argument = arguments[found->index];
            if (found->format.find('|') == std::string_view::npos) {
                text += argument.ToText(found->format, culture);
            } else {
                text += ChooseForm(found->format, argument.Plural(language));
            }
            length = found->length;
        } else {
            // Only the brace itself is copied and scanning goes on right behind it, so a valid
            // placeholder later in the text is still found.
            text += format[0];
        }
        format.remove_prefix(length);
    }
    return text;
}

}  // namespace Engine
