#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/text/Culture.h"

namespace Engine {

/// Numbers as text and back. A number is rounded by its exact value, halves away from zero (0.125 shows as 0.13), and
/// never reads "-0". Formats:
///   N, F  grouped by three and ungrouped, "N0" with that many decimals (2 without a figure, at most 15)
///   P, C  percent (0.5 is 50 %) and currency, with the culture's signs
///   D     whole number with at least so many digits ("D2": 07)
///   G or nothing  the shortest text that reads back as the same number
///   0.00, 0.##, #,##0.0  a digit pattern: 0 always shows, # only if it is needed, a comma groups
/// An unknown format counts as none.
std::string FormatNumber(double value, std::string_view format, const NumberStyle& style);
std::string FormatNumber(float value, std::string_view format, const NumberStyle& style);
std::string FormatNumber(std::int64_t value, std::string_view format, const NumberStyle& style);

/// In the current culture.
std::string FormatNumber(double value, std::string_view format);

/// The format N with that many decimals, for those who write many numbers.
std::string FormatGrouped(double value, int decimals, const NumberStyle& style);

/// Reads a whole text as a number, with or without separators between groups of three; nothing when it is anything
/// else.
std::optional<double> ParseNumber(std::string_view text, const NumberStyle& style);

/// Rounds by the exact value, halves to the even digit: 0.125 becomes 0.12, and 2.5 becomes 2.
double RoundToEven(double value, int decimals = 0);

}  // namespace Engine
