/*
 * Turns amounts and durations into display text. Money and plain numbers end in FormatGrouped,
 * which gets its separators from a NumberStyle, while the words around short money, percentages
 * and times come from Localize. Negative money is formatted as its positive amount and then passed
 * through AsLoss, so the sign is decided on the finished text.
 */
#include "core/StringFormatter.h"

#include <algorithm>
#include <cmath>

#include "core/TimeFormatter.h"
#include "engine/text/Culture.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

namespace {

/// A loss has its minus before the currency's sign. What rounds to nothing has none.
std::string AsLoss(const std::string& amount) {
    // Judged after rounding: -0.001 arrives as "$ 0.00" and gets no minus, while -34 arrives as "$
    // 34.00" and does.
    return amount.find_first_of("123456789") == std::string::npos ? amount : "− " + amount;
}

}  // namespace

std::string StringFormatter::FormatNumberMoney(double num, double thousandModifier, int numberDecimalPlaces,
                                               std::string_view currencyText) {
    if (num < 0) return AsLoss(FormatNumberMoney(-num, thousandModifier, numberDecimalPlaces, currencyText));
    const auto compressed = [&](std::string_view key, double amount) {
        return std::string(currencyText) + Localize(key, FormatNumber(amount, numberDecimalPlaces));
    };
    const int kept = std::max(1, numberDecimalPlaces);
    // The largest unit is tested first, since each test has only a lower bound. With one decimal
    // 1,999,999 is cut to 1.9 million and does not read as 2.0.
    if (num >= TRILLION) return compressed("trillion_compressed", TrimNumber(num / TRILLION, kept));
    if (num >= BILLION) return compressed("billion_compressed", TrimNumber(num / BILLION, kept));
    if (num >= MILLION) return compressed("million_compressed", TrimNumber(num / MILLION, kept));
    // With the default modifier this starts at 100,000. Thousands are not cut beforehand: 123,460
    // goes on as 123.46 and is rounded to 123.5.
    if (num >= thousandModifier * THOUSAND) return compressed("thousand_compressed", num / THOUSAND);
    return std::string(currencyText) + FormatNumber(num, 2);
}

std::string StringFormatter::GetCurrencyFormatString(double quantity, bool withCents) {
    return GetCurrencyFormatStringWithCulture(quantity, withCents ? 2 : 0);
}

std::string StringFormatter::GetCurrencyFormatStringWithCulture(double quantity, int numberDecimalPlaces) {
    if (quantity < 0) return AsLoss(GetCurrencyFormatStringWithCulture(-quantity, numberDecimalPlaces));
    return "$ " + FormatNumber(quantity, numberDecimalPlaces);
}

std::string StringFormatter::FormatNumber(double num, int numberDecimalPlaces, bool withRounding) {
    // The cut comes first, so that FormatGrouped has nothing left to round up: 0.299 with two
    // places goes on as 0.29.
    const double shown = withRounding ? num : TrimNumber(num, numberDecimalPlaces);
    return FormatGrouped(shown, numberDecimalPlaces, Culture::Current().Numbers());
}

std::string StringFormatter::FormatNumber(double num, std::string_view numberGroupSeparator, int numberDecimalPlaces) {
    NumberStyle style = Culture::Invariant().Numbers();
    style.groupSeparator = numberGroupSeparator;
    return FormatGrouped(num, numberDecimalPlaces, style);
}

// Expects the percentage itself: 12.31, not 0.1231.
std::string StringFormatter::FormatPercent(double percent) {
    return Localize("percent_template", FormatNumber(percent, 2));
}

std::string StringFormatter::GetFractionFormat(int numberDecimalPlaces) {
    // Doubled braces come out as single ones; only the inner {0} is replaced.
    return Format("{{0:N{0}}}", numberDecimalPlaces);
}

double StringFormatter::TrimNumber(double num, int numberDecimalPlaces) {
    const double power = std::pow(10, numberDecimalPlaces);
    const double scaled = num * power;
    // 0.29 * 100 is a little below 29, yet nothing is to be cut from it.
    if (std::round(scaled) / power == num) return num;
    // For 2.46 and one place, 24.6 is cut to 24 and gives 2.4; -2.46 gives -2.4.
    return std::trunc(scaled) / power;
}

std::string StringFormatter::GetTimeLeftString(TimeSpan timeLeft, bool showSeconds) {
    // Total hours, so a day and two hours counts as 26.
    const int hours = static_cast<int>(std::floor(timeLeft.TotalHours()));
    if (showSeconds && timeLeft.TotalMinutes() < 1) return Localize("seconds", timeLeft.Seconds());
    if (showSeconds && hours == 0) return Localize("minutes_seconds", timeLeft.Minutes(), timeLeft.Seconds());
    if (hours == 0) return Localize("minutes", TimeFormatter::MinutesLeft(timeLeft));
    if (showSeconds) return Localize("hours_minutes_seconds", hours, timeLeft.Minutes(), timeLeft.Seconds());
    return Localize("building_time", hours, timeLeft.Minutes());
}

std::string StringFormatter::HoursAndMinutes(TimeSpan time) {
    if (time.TotalHours() < 1) return Localize("minutes", TimeFormatter::MinutesLeft(time));
    return Localize("hours_minutes", static_cast<int>(time.TotalHours()), time.Minutes());
}

}  // namespace Korvane::Tessivar::Game
