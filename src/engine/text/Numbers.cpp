/*
 * Turns numbers into text and text into numbers by the signs of a NumberStyle. FormatNumber first
 * tries the format as a letter with a figure, then as a digit pattern. Apart from the shortest
 * form and whole numbers written directly, finite values pass through Round, which yields plain
 * Digits; separators, signs and affixes are added only afterwards. ParseNumber goes the other way:
 * it rewrites the text in plain notation and lets from_chars judge it.
 */
#include "engine/text/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace Engine {
namespace {

// Holds the product in Round: a mantissa below 2^53 times at most 10^15, which is below 2^50,
// stays below 2^103.
__extension__ using Wide = unsigned __int128;

constexpr int MaxDecimals = 15;
// From 2^53 on, neighbouring doubles are at least 1 apart, so none has a fraction.
constexpr double FirstWithoutFraction = 0x1p53;

constexpr std::uint64_t PowerOfTen(int exponent) {
    std::uint64_t power = 1;
    while (exponent-- > 0)
        power *= 10;
    return power;
}

/// A rounded number as plain digits, without its sign.
struct Digits {
    // Round always puts at least one digit here, and Join relies on that when it takes `size() -
    // 1`.
    std::string whole;
    std::string fraction;
    bool isNegative = false;
};

// Pads with zeros on the left: 5 with length 2 gives "05". A length of 0 or less adds nothing, and
// a longer number is never cut.
std::string ToDigits(std::uint64_t value, int length) {
    std::string text = std::to_string(value);
    if (static_cast<int>(text.size()) < length) text.insert(0, static_cast<std::size_t>(length) - text.size(), '0');
    return text;
}

/// `value` is finite.
Digits Round(double value, int decimals) {
    Digits result;
    const double size = std::fabs(value);
    if (size >= FirstWithoutFraction) {
        // The largest double has 309 digits before the point, which fit into these 310 characters.
        // to_chars writes no terminating zero, so the text is bounded by the returned pointer.
        char text[std::numeric_limits<double>::max_exponent10 + 2];
        result.whole.assign(text, std::to_chars(text, std::end(text), size, std::chars_format::fixed, 0).ptr);
        result.fraction.assign(static_cast<std::size_t>(decimals), '0');
        result.isNegative = value < 0;
        return result;
    }
    const double cut = std::floor(size);
    auto whole = static_cast<std::uint64_t>(cut);
    // The fraction is exactly mantissa / 2^shift, so its decimals come out exactly too.
    int exponent = 0;
    // frexp gives a value from 0.5 to below 1, or 0, and 53 more binary places make it whole
    // without loss. For 0.125 the mantissa is 2^52 and the shift 55.
    const auto mantissa = static_cast<std::uint64_t>(std::ldexp(std::frexp(size - cut, &exponent), 53));
    const int shift = 53 - exponent;
    const std::uint64_t power = PowerOfTen(decimals);
    std::uint64_t fraction = 0;
    // Shifting a 128-bit value by 128 or more is undefined. A fraction that small is below 2^-75
    // and rounds to 0 at 15 decimals anyway. The shift is at least 53, so `shift - 1` below is
    // valid too.
    if (shift < 128) {
        const Wide scaled = Wide{mantissa} * power;
        fraction = static_cast<std::uint64_t>(scaled >> shift);
        // The highest bit shifted out is worth one half, so halves go up in size. 0.125 with 2
        // decimals is 12.5 hundredths: the shift leaves 12, the bit is set, and the result is 13.
        if ((scaled >> (shift - 1)) & 1) ++fraction;
    }
    // Rounding up can fill the fraction completely: 0.999 with 2 decimals gives 100 hundredths,
    // which become one more whole. Without decimals the power is 1, and this is how 2.5 becomes 3.
    if (fraction == power) {
        ++whole;
        fraction = 0;
    }
    // The sign is decided after rounding, so -0.001 with 2 decimals gives "0.00" and not "-0.00".
    result.isNegative = value < 0 && (whole != 0 || fraction != 0);
    result.whole = std::to_string(whole);
    if (decimals > 0) result.fraction = ToDigits(fraction, decimals);
    return result;
}

std::string Join(const Digits& digits, const NumberStyle& style, bool isGrouped) {
    std::string text;
    text.reserve(digits.whole.size() * 2 + digits.fraction.size() + 4);
    if (isGrouped) {
        // The first group takes the 1 to 3 digits that are left over, so that all later ones have
        // three: 7 digits start with a group of 1, 6 digits with a group of 3.
        std::size_t end = (digits.whole.size() - 1) % 3 + 1;
        text.append(digits.whole, 0, end);
        for (; end < digits.whole.size(); end += 3)
            text.append(style.groupSeparator).append(digits.whole, end, 3);
    } else {
        text = digits.whole;
    }
    if (!digits.fraction.empty()) text.append(style.decimalSeparator).append(digits.fraction);
    return text;
}

std::string WithSign(const Digits& digits, const NumberStyle& style, bool isGrouped) {
    const std::string text = Join(digits, style, isGrouped);
    return digits.isNegative ? style.minusSign + text : text;
}

// The style's minus sign isn't added here. The negative affixes have to bring it, because its
// place differs between cultures.
std::string WithAffixes(const Digits& digits, const NumberStyle& style, const NumberAffixes& affixes) {
    const std::string text = Join(digits, style, true);
    return digits.isNegative ? affixes.negativePrefix + text + affixes.negativeSuffix
                             : affixes.prefix + text + affixes.suffix;
}

std::string NotFinite(double value, const NumberStyle& style) {
    if (std::isnan(value)) return "NaN";
    return value < 0 ? style.minusSign + "∞" : "∞";
}

/// How many digits a text begins with.
std::size_t CountDigits(std::string_view text) {
    return std::min(text.find_first_not_of("0123456789"), text.size());
}

/// A letter with or without a figure: "N2".
struct StandardFormat {
    char letter = 'G';
    int figure = -1;
};

// Nothing means that the format isn't of this kind and may still be a digit pattern. The figure
// has to reach the end of the text, so "N2x" is refused, and a figure of -1 in the result says
// that none was given.
std::optional<StandardFormat> ReadStandardFormat(std::string_view format) {
    if (format.empty()) return StandardFormat{};
    StandardFormat result;
    // Clearing this bit turns a small ASCII letter into a capital, so "n2" reads as "N2".
    result.letter = static_cast<char>(format[0] & ~0x20);
    if (std::string_view("NFDPCG").find(result.letter) == std::string_view::npos) return std::nullopt;
    if (format.size() == 1) return result;
    const char* end = format.data() + format.size();
    const auto [read, error] = std::from_chars(format.data() + 1, end, result.figure);
    if (read != end || error != std::errc() || result.figure < 0) return std::nullopt;
    return result;
}

/// The shortest text that reads back as the same number; very large and very small ones with an exponent.
template <class T>
std::string Shortest(T value, const NumberStyle& style) {
    if (!std::isfinite(value)) return NotFinite(value, style);
    // Catches negative zero as well, which would otherwise be compared as equal to 0 but is better
    // written without any sign.
    if (value == 0) return "0";
    const T size = std::fabs(value);
    // From 0.00001 to below 1e15 the number is written out; 1e15 itself becomes "1E+15".
    const bool isPlain = size >= static_cast<T>(1e-5) && size < static_cast<T>(1e15);
    char digits[64];
    const auto format = isPlain ? std::chars_format::fixed : std::chars_format::scientific;
    std::string text(digits, std::to_chars(digits, std::end(digits), size, format).ptr);
    if (const std::size_t exponent = text.find('e'); exponent != std::string::npos) text[exponent] = 'E';
    if (const std::size_t point = text.find('.'); point != std::string::npos)
        text.replace(point, 1, style.decimalSeparator);
    return value < 0 ? style.minusSign + text : text;
}

/// "0.00", "#,##0.##": what stands before and after the digits is kept.
std::string ByPattern(double value, std::string_view pattern, const NumberStyle& style) {
    constexpr std::string_view Symbols = "0#.,";
    const std::size_t begin = pattern.find_first_of("0#.");
    // Without any 0 or # the search gives npos, and adding 1 wraps it to 0. The check below then
    // sees `end <= begin` and falls back to the shortest form.
    const std::size_t end = pattern.find_last_of("0#") + 1;
    if (begin == std::string_view::npos || end <= begin) return Shortest(value, style);
    const std::string_view digitsPattern = pattern.substr(begin, end - begin);
    // The digit symbols must form one unbroken stretch. "0 x 0" has other characters between them
    // and counts as no pattern.
    if (digitsPattern.find_first_not_of(Symbols) != std::string_view::npos) return Shortest(value, style);

    const std::size_t point = std::min(digitsPattern.find('.'), digitsPattern.size());
    const std::string_view wholePattern = digitsPattern.substr(0, point);
    const std::string_view fractionPattern = digitsPattern.substr(std::min(point + 1, digitsPattern.size()));
    const auto leastWhole = static_cast<std::size_t>(std::count(wholePattern.begin(), wholePattern.end(), '0'));
    const std::size_t leastFraction = fractionPattern.find_last_of('0') + 1;  // 0 when there is none

    // Rounds to as many decimals as the pattern has places, then drops zeros down to those that
    // must show. With "0.0#" the number 1.5 first has the fraction "50" and ends as "1.5", while 2
    // keeps one zero and gives "2.0".
    Digits digits = Round(value, std::min(static_cast<int>(fractionPattern.size()), MaxDecimals));
    while (digits.fraction.size() > leastFraction && digits.fraction.back() == '0')
        digits.fraction.pop_back();
    if (digits.whole.size() < leastWhole) digits.whole.insert(0, leastWhole - digits.whole.size(), '0');
    // One comma anywhere before the point is enough, as groups always have three digits: "#,0"
    // works like "#,##0".
    const bool isGrouped = wholePattern.find(',') != std::string_view::npos;
    // The sign goes before the kept text, so -5 in "$0" gives "-$5" with a plain minus.
    std::string text = digits.isNegative ? style.minusSign : "";
    text.append(pattern.substr(0, begin));
    // A whole part made only of # hides a zero: 0.5 in "#.##" gives ".5", and 0 leaves no digits
    // at all.
    if (leastWhole == 0 && digits.whole == "0") {
        if (!digits.fraction.empty()) text.append(style.decimalSeparator).append(digits.fraction);
    } else {
        text.append(Join(digits, style, isGrouped));
    }
    return text.append(pattern.substr(end));
}

std::string ByStandard(double value, StandardFormat format, const NumberStyle& style) {
    const int decimals = format.figure < 0 ? 2 : std::min(format.figure, MaxDecimals);
    switch (format.letter) {
        case 'F':
            return WithSign(Round(value, decimals), style, false);
        case 'P':
            // A finite value can overflow when multiplied: 1e307 times 100 is beyond the range of
            // double and shows as infinity.
            if (!std::isfinite(value * 100)) return NotFinite(value * 100, style);
            return WithAffixes(Round(value * 100, decimals), style, style.percent);
        case 'C':
            // Without a figure the style's own number of currency decimals applies instead of 2.
            return WithAffixes(Round(value, format.figure < 0 ? style.currencyDecimals : decimals), style,
                               style.currency);
        case 'D': {
            Digits digits = Round(value, 0);
            // A missing figure is -1 and becomes 0, so nothing is padded. The upper bound keeps a
            // format from asking for a huge text.
            const auto least = static_cast<std::size_t>(std::clamp(format.figure, 0, 99));
            if (digits.whole.size() < least) digits.whole.insert(0, least - digits.whole.size(), '0');
            return WithSign(digits, style, false);
        }
        default:
            return WithSign(Round(value, decimals), style, true);
    }
}

template <class T>
std::string FormatReal(T value, std::string_view format, const NumberStyle& style) {
    const std::optional<StandardFormat> standard = ReadStandardFormat(format);
    // Shortest needs the original type: a float widened to double would show digits that the float
    // never had. It also handles values that aren't finite, so it may come before that check.
    if (standard && standard->letter == 'G') return Shortest(value, style);
    if (!std::isfinite(value)) return NotFinite(value, style);
    return standard ? ByStandard(value, *standard, style) : ByPattern(value, format, style);
}

}  // namespace

std::string FormatNumber(double value, std::string_view format, const NumberStyle& style) {
    return FormatReal(value, format, style);
}

std::string FormatNumber(float value, std::string_view format, const NumberStyle& style) {
    return FormatReal(value, format, style);
}

std::string FormatNumber(std::int64_t value, std::string_view format, const NumberStyle& style) {
    const std::optional<StandardFormat> standard = ReadStandardFormat(format);
    // These formats never pass through double, so whole numbers beyond 2^53 keep all their digits.
    if (standard && (standard->letter == 'G' || standard->letter == 'D')) {
        const std::uint64_t size =
            value < 0 ? 0 - static_cast<std::uint64_t>(value) : static_cast<std::uint64_t>(value);
        const std::string digits = ToDigits(size, standard->letter == 'D' ? std::min(standard->figure, 99) : 0);
        return value < 0 ? style.minusSign + digits : digits;
    }
    return FormatReal(static_cast<double>(value), format, style);
}

std::string FormatNumber(double value, std::string_view format) {
    return FormatNumber(value, format, Culture::Current().Numbers());
}

std::string FormatGrouped(double value, int decimals, const NumberStyle& style) {
    if (!std::isfinite(value)) return NotFinite(value, style);
    // Takes the same path as the format N but has no format text to read. Decimals outside 0 to 15
    // are moved to the nearer bound.
    return WithSign(Round(value, std::clamp(decimals, 0, MaxDecimals)), style, true);
}

// Copies the text into `plain` with "-" and "." as its signs and without group separators. With
// German signs "1.234,5" becomes "1234.5". Unknown characters are copied too, and from_chars then
// stops at them.
std::optional<double> ParseNumber(std::string_view text, const NumberStyle& style) {
    std::string plain;
    bool hasPoint = false;
    while (!text.empty()) {
        const auto take = [&text](std::string_view sign) {
            // An empty sign would match everywhere without shortening the text, and the loop would
            // never end.
            if (sign.empty() || !text.starts_with(sign)) return false;
            text.remove_prefix(sign.size());
            return true;
        };
        // The plain hyphen is accepted beside the culture's minus sign, but either only at the
        // very start.
        if (plain.empty() && (take("-") || take(style.minusSign))) {
            plain += '-';
        } else if (take(style.decimalSeparator)) {
            if (hasPoint) return std::nullopt;
            hasPoint = true;
            plain += '.';
        } else if (!hasPoint && !plain.empty() && take(style.groupSeparator)) {
            // "1,5" is a slip for "1.5", never 15.
            if (CountDigits(text) != 3) return std::nullopt;
        } else {
            plain += text.front();
            text.remove_prefix(1);
        }
    }
    double value = 0;
    const char* end = plain.data() + plain.size();
    const auto [read, error] = std::from_chars(plain.data(), end, value);
    // from_chars also accepts words such as "inf" and "nan", so a complete read isn't enough. An
    // empty text fails by its error code.
    if (read != end || error != std::errc() || !std::isfinite(value)) return std::nullopt;
    return value;
}

double RoundToEven(double value, int decimals) {
    // Written as a negation so that NaN, for which every comparison is false, is returned here
    // too.
    if (!(std::fabs(value) < FirstWithoutFraction)) return value;
    if (decimals <= 0) return std::nearbyint(value);
    char text[64];
    // Rounds by way of decimal text, since multiplying by a power of ten could itself round and
    // move a value onto or off a half.
    const char* end =
        std::to_chars(text, std::end(text), value, std::chars_format::fixed, std::min(decimals, MaxDecimals)).ptr;
    double result = value;
    std::from_chars(text, end, result);
    return result;
}

}  // namespace Engine
