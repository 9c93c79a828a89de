/*
 * Pins down how numbers become text and are read back, down to the last digit. Tables of value,
 * format and expected text run through the invariant culture first, then through cultures with
 * other signs. Formatting rounds halves away from zero while RoundToEven sends them to the even
 * neighbour, and both judge a half by the exact binary value, not by the decimal one in the
 * source.
 */
#include <cmath>
#include <gmock/gmock.h>
#include <limits>

#include "engine/text/Numbers.h"

using namespace Engine;

namespace {

constexpr double Infinity = std::numeric_limits<double>::infinity();

std::string Invariant(double value, std::string_view format) {
    return FormatNumber(value, format, Culture::Invariant().Numbers());
}

TEST(Numbers, EveryFormat) {
    struct Case {
        double value;
        const char* format;
        const char* text;
    };
    // Rounding can add a digit and with it a separator: 999999.5 becomes 1,000,000. A negative
    // value that rounds to zero loses its minus. "P" multiplies by 100, but a percent sign in a
    // pattern is only copied, so 12.346 gives 12.35 %. 9007199254740993 has no double of its own
    // and is already ...992 before formatting. An unknown format falls back to the plain form.
    const Case cases[] = {
        {0, "N2", "0.00"},
        {1234567.891, "N2", "1,234,567.89"},
        {999.995, "N2", "1,000.00"},
        {-1234.5, "n1", "-1,234.5"},
        {999999.5, "N0", "1,000,000"},
        {-0.001, "N2", "0.00"},
        {1234.5, "N", "1,234.50"},
        {1234.5, "F", "1234.50"},
        {1e-7, "F4", "0.0000"},
        {1e-300, "F15", "0.000000000000000"},
        // Halves go away from zero, but by the exact value: 1.005 is a little less than it looks.
        {0.125, "N2", "0.13"},
        {-2.5, "N0", "-3"},
        {1.005, "N2", "1.00"},
        {0.1, "F15", "0.100000000000000"},
        {9007199254740993.0, "N1", "9,007,199,254,740,992.0"},
        {1e22, "N0", "10,000,000,000,000,000,000,000"},
        {0.256, "P", "25.60 %"},
        {7, "D2", "07"},
        {-7, "D3", "-007"},
        {1234.5, "0.00", "1234.50"},
        {1234.5, "#,##0.0000", "1,234.5000"},
        {12.3, "0.##", "12.3"},
        {12, "0.##", "12"},
        {12.346, "0.## %", "12.35 %"},
        {0.5, "#.##", ".5"},
        {5, "000", "005"},
        {0.1, "", "0.1"},
        {1e6, "G", "1000000"},
        {1.5e20, "", "1.5E+20"},
        {-3.25, "", "-3.25"},
        {-Infinity, "N2", "-∞"},
        {NAN, "0.00", "NaN"},
        {3.5, "what?", "3.5"},
    };
    for (const Case& each : cases)
        EXPECT_EQ(Invariant(each.value, each.format), each.text) << each.format;
}

TEST(Numbers, RoundsLikeExactDecimalArithmetic) {
    // The longer text is exact for these values, so cutting it shows the right digits.
    for (double value = 0.0009765625; value < 1e12; value *= 3.7) {
        // Values stay below 1e12, so the text needs at most 12 digits, a point, 3 digits and the
        // ending zero: 17 bytes.
        char exact[64];
        std::snprintf(exact, sizeof exact, "%.3f", value);
        EXPECT_EQ(Invariant(value, "F3"), exact);
    }
}

TEST(Numbers, WholeNumbersKeepEveryDigit) {
    const NumberStyle& style = Culture::Invariant().Numbers();
    // This value has no positive counterpart in 64 bits, so negating it to print the digits would
    // overflow. Its 19 digits are also more than a double keeps, so whole numbers must not pass
    // through one.
    EXPECT_EQ(FormatNumber(std::numeric_limits<std::int64_t>::min(), "", style), "-9223372036854775808");
    EXPECT_EQ(FormatNumber(std::int64_t{3155378975999999999}, "", style), "3155378975999999999");
    EXPECT_EQ(FormatNumber(std::int64_t{5}, "D2", style), "05");
    EXPECT_EQ(FormatNumber(std::int64_t{12345}, "N0", style), "12,345");
    // Widened to double, 0.1F is about 0.1000000015; the text has to be the shortest one for a
    // float.
    EXPECT_EQ(FormatNumber(0.1F, "", style), "0.1");
}

TEST(Numbers, CulturesWriteTheirOwnSigns) {
    struct Case {
        const char* culture;
        const char* number;
        const char* percent;
        const char* currency;
    };
    // The yen has no decimals, so 1234.5 rounds up to 1,235. Turkish puts the percent sign in
    // front.
    const Case cases[] = {
        {"de-DE", "-1.234,50", "12,50\u00A0%", "1.234,50\u00A0€"},
        {"en-US", "-1,234.50", "12.50%", "$1,234.50"},
        {"ja-JP", "-1,234.50", "12.50%", "￥1,235"},
        {"es-ES", "-1.234,50", "12,50\u00A0%", "1.234,50\u00A0€"},
        {"tr-TR", "-1.234,50", "%12,50", "₺1.234,50"},
    };
    for (const Case& each : cases) {
        const NumberStyle& style = Culture::ByName(each.culture).Numbers();
        EXPECT_EQ(FormatNumber(-1234.5, "N2", style), each.number) << each.culture;
        EXPECT_EQ(FormatNumber(0.125, "P", style), each.percent) << each.culture;
        EXPECT_EQ(FormatNumber(1234.5, "C", style), each.currency) << each.culture;
    }
}

TEST(Numbers, ReadsWhatItWrites) {
    for (const char* name : {"", "de-DE", "fr-FR", "sv-SE"}) {
        const NumberStyle& style = Culture::ByName(name).Numbers();
        // A fraction of .25 is exact in binary, so two decimals lose nothing and the values can be
        // compared for equality.
        EXPECT_EQ(ParseNumber(FormatNumber(-1234567.25, "N2", style), style), -1234567.25) << name;
    }
    const NumberStyle& style = Culture::Invariant().Numbers();
    EXPECT_EQ(ParseNumber(".5", style), 0.5);
    // A separator must stand before a group of exactly three digits, which rules out "1,5" and
    // "1,2345". Leading spaces and the words for infinity and NaN are refused too.
    for (const char* text : {"", "-", "1.2.3", "12x", "x12", "inf", "nan", "1e999", ",", "1,5", "1,2345", " 1"}) {
        EXPECT_EQ(ParseNumber(text, style), std::nullopt) << text;
    }
}

TEST(Numbers, RoundToEvenGoesByTheExactValue) {
    EXPECT_EQ(RoundToEven(2.5), 2);
    EXPECT_EQ(RoundToEven(3.5), 4);
    // 0.125 is a true half and goes to the even 0.12, where "N2" gives 0.13. 2.675 is stored
    // slightly below its half, so it goes down without being a tie.
    EXPECT_EQ(RoundToEven(0.125, 2), 0.12);
    EXPECT_EQ(RoundToEven(0.375, 2), 0.38);
    EXPECT_EQ(RoundToEven(2.675, 2), 2.67);
    EXPECT_EQ(RoundToEven(1 / 0.37, 4), 2.7027);
    EXPECT_EQ(RoundToEven(1e300, 2), 1e300);
    // NaN equals nothing, itself included, so a comparison could not check it.
    EXPECT_TRUE(std::isnan(RoundToEven(NAN, 2)));
}

}  // namespace
