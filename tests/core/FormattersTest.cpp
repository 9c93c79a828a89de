/*
 * Checks how amounts of money, plain numbers, time spans and store prices are turned into text.
 * The fixture fixes the locale to en-US and chooses the language before a test body runs, so the
 * expected strings can be written out literally. The tests of separators and store prices then
 * switch to de-DE, to show which formatters follow the culture and which ignore it. Several tests
 * pin the same choice between cutting a number and rounding it, because a player must not read a
 * larger amount than is there.
 */
#include <gmock/gmock.h>

#include "core/ISOConverter.h"
#include "core/MoneyProgress.h"
#include "core/StringConverter.h"
#include "core/StringFormatter.h"
#include "core/TimeFormatter.h"
#include "engine/device/Device.h"
#include "engine/text/Culture.h"
#include "engine/time/Clock.h"
#include "shell/texts/LocalizationManager.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;

namespace {

class Formatters : public testing::Test {
protected:
    Formatters() {
        // The locale comes first, so that the language is chosen with en-US already in place.
        Device::SetLocale("en-US");
        Localization::LocalizationManager::ChooseLanguage();
    }
    ~Formatters() override { Device::Reset(); }
};

TEST_F(Formatters, MoneyInItsShortForm) {
    struct Case {
        double amount;
        double thousandModifier;
        int decimals;
        const char* text;
    };
    // Short forms start at a thousand times thousandModifier: with 100, 99,999.99 is still written
    // out and 100,000 is shortened; with 1, that happens at 5,000 but not at 500. At one decimal,
    // millions and above are cut, so 1,999,999 gives 1.9, yet thousands round, so 999,999 gives
    // 1,000.0 thousand. Without decimals 1,999,999 rounds to 2. Amounts written out keep two
    // decimals whatever is asked.
    const Case cases[] = {
        {99'999.99, 100, 1, "$ 99,999.99"},
        {100'000, 100, 1, "$ 100.0 thousand"},
        {999'999, 100, 1, "$ 1,000.0 thousand"},
        {1'999'999, 100, 1, "$ 1.9 million"},
        {1'999'999, 100, 0, "$ 2 million"},
        {-2'500'000, 100, 1, "− $ 2.5 million"},
        {3.29e9, 100, 1, "$ 3.2 billion"},
        {1e12, 100, 1, "$ 1.0 trillion"},
        {5'000, 1, 1, "$ 5.0 thousand"},
        {500, 1, 1, "$ 500.00"},
        {12.346, 100, 0, "$ 12.35"},
    };
    for (const Case& each : cases) {
        EXPECT_EQ(StringFormatter::FormatNumberMoney(each.amount, each.thousandModifier, each.decimals), each.text);
    }
    EXPECT_EQ(StringFormatter::FormatNumberMoney(7, 100, 1, ""), "7.00");
    EXPECT_EQ(StringFormatter::GetCurrencyFormatString(1234.5), "$ 1,234.50");
    EXPECT_EQ(StringFormatter::GetCurrencyFormatString(1234.5, false), "$ 1,235");
    EXPECT_EQ(StringFormatter::GetCurrencyFormatString(-34), "− $ 34.00");
    // An amount that rounds to zero must lose its minus as well.
    EXPECT_EQ(StringFormatter::GetCurrencyFormatString(-0.004), "$ 0.00");
}

TEST_F(Formatters, MoneyReadsLikeItsGoalOnlyWhenItHasReachedIt) {
    const struct {
        double reached;
        double goal;
        const char* text;
    } cases[] = {
        {0, 2000, "$ 0.00 / $ 2,000.00"},
        {1999.996, 2000, "$ 1,999.99 / $ 2,000.00"},
        {2000.001, 2000.004, "$ 2,000.00 / $ 2,000.01"},
        {149'990, 150'000, "$ 149.9 thousand / $ 150.0 thousand"},
        {123'410, 123'440, "$ 123.41 thousand / $ 123.44 thousand"},
        {999'990, 1e6, "$ 999.9 thousand / $ 1.0 million"},
        {1'190'000, 1'250'000, "$ 1.1 million / $ 1.2 million"},
        {1'210'000, 1'250'000, "$ 1.21 million / $ 1.25 million"},
        {1.2341e12, 1.2345e12, "$ 1.23 trillion / $ 1.24 trillion"},
        {1'250'000, 1'250'000, "$ 1.2 million / $ 1.2 million"},
    };
    for (const auto& each : cases) {
        EXPECT_EQ(MoneyProgress::Of(each.reached, each.goal).Text(), each.text);
    }
}

TEST_F(Formatters, CuttingNeverShowsMoreThanThereIsAndTakesNothingFromAWholeAmount) {
    EXPECT_EQ(StringFormatter::TrimNumber(1.99, 1), 1.9);
    EXPECT_EQ(StringFormatter::TrimNumber(-1.99, 1), -1.9);
    // Most of these have no exact binary form: 0.29 * 100 comes out just below 29, and a plain cut
    // would make 0.28 of it.
    for (const double exact : {0.29, 4.35, 1.1, 1234567.89, -0.57}) {
        EXPECT_EQ(StringFormatter::TrimNumber(exact, 2), exact);
    }
    EXPECT_EQ(StringFormatter::FormatNumber(2.789, 2, false), "2.78");
    EXPECT_EQ(StringFormatter::FormatNumber(2.789, 2), "2.79");
}

TEST_F(Formatters, OnlyTheGivenGroupSeparatorIgnoresTheCulture) {
    Device::SetLocale("de-DE");
    EXPECT_EQ(StringFormatter::FormatNumber(1234567.5, 1), "1.234.567,5");
    // Giving a separator also fixes the decimal point, so no German comma appears here.
    EXPECT_EQ(StringFormatter::FormatNumber(1234567.5, " ", 1), "1 234 567.5");
    EXPECT_EQ(StringFormatter::FormatNumber(1234567, ""), "1234567");
    EXPECT_EQ(StringConverter::ConvertDouble(1234.5), "1234.50");
    EXPECT_EQ(StringFormatter::GetFractionFormat(2), "{0:N2}");
}

TEST_F(Formatters, RemainingTimeCountsAllHours) {
    // Hours are not carried over into days. Leading units that are zero are left out, and the
    // units after the first are padded to two digits.
    EXPECT_EQ(StringFormatter::GetTimeLeftString(TimeSpan(26, 5, 7), true), "26 h 05 min 07 s");
    EXPECT_EQ(StringFormatter::GetTimeLeftString(TimeSpan(26, 5, 7)), "26 h 05 min");
    EXPECT_EQ(StringFormatter::GetTimeLeftString(TimeSpan(0, 9, 5), true), "9 min 05 s");
    EXPECT_EQ(StringFormatter::GetTimeLeftString(TimeSpan(0, 0, 5), true), "5 s");
    EXPECT_EQ(StringFormatter::GetTimeLeftString(TimeSpan(0, 9, 5)), "9 min");
    EXPECT_EQ(StringFormatter::HoursAndMinutes(TimeSpan(0, 9, 5)), "9 min");
    EXPECT_EQ(StringFormatter::HoursAndMinutes(TimeSpan(0, 0, 5)), "1 min") << "it still runs";

    // With the clock stopped, the test and GetRemainingTime see the same moment; otherwise the
    // span would not be exactly 1:30:00.
    Clock::Stop(UtcTime(2026, 1, 5, 10));
    const UtcTime now = Clock::UtcNow();
    EXPECT_EQ(TimeFormatter::GetRemainingTime(now.AddHours(1.5)), TimeSpan(1, 30, 0));
    EXPECT_EQ(TimeFormatter::GetRemainingTime(now.AddHours(-1)), TimeSpan::Zero());
    Clock::Run();
}

TEST_F(Formatters, MillisecondsGoThereAndBack) {
    // The epoch, the millisecond before it, and 2026-01-05 10:00:00.123 UTC, whose last three
    // digits would be lost if whole seconds were kept.
    for (const std::int64_t millis : {std::int64_t{0}, std::int64_t{-1}, std::int64_t{1767607200123}}) {
        EXPECT_EQ(TimeFormatter::GetDateTimeMillis(TimeFormatter::GetDateTimeFromMillis(millis)), millis);
    }
}

TEST_F(Formatters, StorePricesByCurrency) {
    Device::SetLocale("de-DE");
    EXPECT_EQ(ISOConverter::FormatCurrency(1234.5, "USD"), "$1,234.50");
    // Yen have no smaller unit, so 1234.5 rounds to 1,235; the lower-case code is accepted too.
    EXPECT_EQ(ISOConverter::FormatCurrency(1234.5, "jpy"), "￥1,235");
    EXPECT_THAT(ISOConverter::FormatCurrency(4.99, "EUR"), testing::HasSubstr("€"));
    // An unknown code falls back to the bare number with the device's decimal comma and no
    // grouping.
    EXPECT_EQ(ISOConverter::FormatCurrency(1234.5, "XXX"), "1234,50");
    EXPECT_EQ(ISOConverter::FormatCurrency(1234.5, ""), "1234,50");
}

}  // namespace
