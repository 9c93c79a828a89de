/*
 * Writes lists of numbers as text joined by commas and parses such text back. An empty list
 * becomes an empty text, and an empty text is read as an empty list, not as a failure.
 */
#pragma once

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Korvane::Tessivar::DataBase {

/// "0,2,1.5", alike in every culture. `format` is that of `std::to_chars`, with four decimals at most.
template <class T>
std::string JoinNumbers(const std::vector<T>& numbers, auto... format) {
    std::string text;
    for (const T number : numbers) {
        // For double that is 308 + 32 = 340 characters, enough for a sign, 309 digits, the point
        // and four decimals. For an integer type `max_exponent10` is 0, and 32 remain.
        std::array<char, std::numeric_limits<T>::max_exponent10 + 32> digits{};
        if (!text.empty()) text += ',';
        text.append(digits.data(), std::to_chars(digits.data(), digits.data() + digits.size(), number, format...).ptr);
    }
    return text;
}

/// Reads "0,2,1" and "[0, 2, 1]"; nothing when a piece is no finite number of that type.
template <class T>
std::optional<std::vector<T>> SplitNumbers(std::string_view text) {
    const auto trimmed = [](std::string_view piece, std::string_view marks) {
        // When a piece consists of nothing but marks, the search yields `npos`: here the minimum
        // cuts that to the whole length, and below `npos + 1` wraps to 0. Either way the result is
        // empty.
        piece.remove_prefix(std::min(piece.find_first_not_of(marks), piece.size()));
        return piece.substr(0, piece.find_last_not_of(marks) + 1);
    };
    std::vector<T> numbers;
    for (text = trimmed(text, "[] \r\n"); !text.empty();) {
        const std::size_t comma = std::min(text.find(','), text.size());
        const std::string_view piece = trimmed(text.substr(0, comma), " \r\n");
        T number{};
        const auto [end, error] = std::from_chars(piece.data(), piece.data() + piece.size(), number);
        // `from_chars` stops at the first character it cannot use, so "1x" fails by its end and
        // the empty piece in "1,,2" by its error. "inf" and "nan" do parse as floating numbers and
        // are caught last.
        if (error != std::errc() || end != piece.data() + piece.size() || !std::isfinite(number)) return std::nullopt;
        numbers.push_back(number);
        // After the last piece there is no comma to skip, and without the minimum the view would
        // be shortened by more than it holds.
        text.remove_prefix(std::min(comma + 1, text.size()));
    }
    return numbers;
}

}  // namespace Korvane::Tessivar::DataBase
