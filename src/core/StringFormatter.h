#pragma once

#include <string>
#include <string_view>

#include "engine/base/Names.h"
#include "engine/time/TimeSpan.h"

namespace Korvane::Tessivar::Game {

/// Money, plain numbers and remaining times as the player sees them, in the current culture.
class StringFormatter {
public:
    static constexpr double THOUSAND = 1e3;
    static constexpr double MILLION = 1e6;
    static constexpr double BILLION = 1e9;
    static constexpr double TRILLION = 1e12;

    // Money for the screen, where a loss reads "− $ 34". Files and services take plain numbers.

    /// Money in its short form ("$ 2.4 million"): thousands from `thousandModifier` * 1000 on. Smaller amounts are
    /// written out with two decimals. Millions and more are cut to the decimals asked for, one at least.
    static std::string FormatNumberMoney(double num, double thousandModifier = 100, int numberDecimalPlaces = 1,
                                         std::string_view currencyText = "$ ");
    /// Money written out.
    static std::string GetCurrencyFormatString(double quantity, bool withCents = true);
    static std::string GetCurrencyFormatStringWithCulture(double quantity, int numberDecimalPlaces = 2);

    /// Without rounding the number is cut, so that it never shows more than there is.
    static std::string FormatNumber(double num, int numberDecimalPlaces = 0, bool withRounding = true);
    /// A point for the decimals and the given text between groups, whatever the culture.
    static std::string FormatNumber(double num, std::string_view numberGroupSeparator, int numberDecimalPlaces = 0);
    static std::string FormatNumber(double num, const char* numberGroupSeparator, int numberDecimalPlaces = 0) {
        return FormatNumber(num, std::string_view(numberGroupSeparator), numberDecimalPlaces);
    }

    /// "12.31%", with the sign where the language has it.
    static std::string FormatPercent(double percent);

    /// "{0:N2}" for two decimals.
    static std::string GetFractionFormat(int numberDecimalPlaces);
    /// Cuts toward zero. A number that has no more decimals stays as it is.
    static double TrimNumber(double num, int numberDecimalPlaces);

    /// Total hours, if there are any, and minutes, with or without seconds.
    static std::string GetTimeLeftString(TimeSpan timeLeft, bool showSeconds = false);
    /// The same without a zero before the minutes: "2 h 5 min".
    static std::string HoursAndMinutes(TimeSpan time);
};

}  // namespace Korvane::Tessivar::Game
