/*
 * Covers placeholder text, plural forms and date patterns. Arguments are put into numbered
 * placeholders, formatted by the invariant, the current or an explicitly given culture, and a
 * placeholder that cannot be filled stays in the text as written. The time tests go both ways,
 * from value to text and back.
 */
#include <gmock/gmock.h>

#include "engine/text/Format.h"
#include "engine/text/Times.h"

using namespace Engine;

namespace {

TEST(Format, FillsPlaceholders) {
    EXPECT_EQ(FormatInvariant("{0} of {1:N2}", 3, 1234.5), "3 of 1,234.50");
    EXPECT_EQ(FormatInvariant("{1}{0}{1}", "a", std::string("b")), "bab");
    // Doubled braces stand for single ones, so the text reads as a literal {0:N, then argument 0,
    // then a literal }.
    EXPECT_EQ(FormatInvariant("{{0:N{0}}}", 2), "{0:N2}");
    EXPECT_EQ(FormatInvariant("{0} {1} {2}", true, 'x', 2.5F), "True x 2.5");
    // 26 hours are one day and two hours: hh shows only the 2, while the default form puts the day
    // in front.
    EXPECT_EQ(FormatInvariant("{0:hh:mm}|{0}", TimeSpan(26, 5, 7)), "02:05|1.02:05:07");
}

TEST(Format, LeavesWhatItCannotFill) {
    for (const char* text : {"{1}", "{", "}", "a { b", "{x}", "{0", "{}", "{-1}", "{99999999999999999999}", "{0 }"}) {
        EXPECT_EQ(FormatInvariant(text, "value"), text);
    }
    EXPECT_EQ(FormatInvariant("{0} and {1}", "one"), "one and {1}");
    // An argument's own braces are no placeholders.
    EXPECT_EQ(FormatInvariant("{0}{1}", "{1}", "b"), "{1}b");
}

TEST(Format, ChoosesTheFormOfAWordByItsNumber) {
    struct Case {
        const char* culture;
        const char* forms;
        FormatArgument number;
        const char* expected;
    };
    // Russian picks by the last digits: 21 takes the first form, 3 the second, 11 the third and a
    // fraction the fourth. Polish differs, with 21 taking the third. French counts 0 as singular,
    // and a text argument such as "1,200" is read as a number first.
    constexpr const char* Russian = "{0:билет|билета|билетов|(дробь)}";
    for (const Case& each :
         {Case{"", "{0} {0:ticket|tickets}", 1, "1 ticket"}, Case{"", "{0:ticket|tickets}", 0, "tickets"},
          Case{"", "{0:hour|hours}", 1.0, "hour"}, Case{"", "{0:hour|hours}", 1.5, "hours"},
          Case{"", "{0:ticket|tickets}", "1", "ticket"}, Case{"", "{0:ticket|tickets}", "1,200", "tickets"},
          Case{"fr-FR", "{0:ticket|tickets}", 0, "ticket"}, Case{"fr-FR", "{0:ticket|tickets}", 1'000'000, "tickets"},
          Case{"ru-RU", Russian, 21, "билет"}, Case{"ru-RU", Russian, 3, "билета"},
          Case{"ru-RU", Russian, 11, "билетов"}, Case{"ru-RU", Russian, 1.5, "(дробь)"},
          Case{"pl-PL", "{0:bilet|bilety|biletów|biletu}", 21, "biletów"}}) {
        EXPECT_EQ(FormatWith(Culture::ByName(each.culture), each.forms, {&each.number, 1}), each.expected)
            << each.culture;
    }
}

TEST(Format, UsesTheCurrentCulture) {
    // The current culture is shared by the whole process, so it is put back at the end for the
    // other tests.
    const Culture before = Culture::Current();
    Culture::SetCurrent(Culture::ByName("de-DE"));
    EXPECT_EQ(Format("{0:N2} {0:0.0} {0}", 1234.5), "1.234,50 1234,5 1234,5");
    Culture::SetCurrent(before);
}

TEST(Times, ByPattern) {
    const LocalTime time(2026, 3, 5, 14, 7, 9);
    const Culture german = Culture::ByName("de-DE");
    // An empty pattern gives the same month-first form even for a German culture; the culture
    // shows in month names such as März, but not in the PM below.
    EXPECT_EQ(FormatTime(time, "", german), "03/05/2026 14:07:09");
    EXPECT_EQ(FormatTime(time, "yyyy-MM-dd'T'HH-mm-ss.fff", german), "2026-03-05T14-07-09.000");
    EXPECT_EQ(FormatTime(time, "d. MMMM yy, h:mm tt", german), "5. März 26, 2:07 PM");
    EXPECT_EQ(FormatTime(-TimeSpan(0, 1, 2), "", german), "-00:01:02");
}

TEST(Times, ReadsDatesAndRefusesOthers) {
    // The month comes first, so this is the fifth of December.
    EXPECT_EQ(ParseTime("12/5/2024"), LocalTime(2024, 12, 5));
    EXPECT_EQ(ParseTime("02/29/2028 23:59:58"), LocalTime(2028, 2, 29, 23, 59, 58));
    // 2027 is no leap year, unlike 2028 above. Year 0, month 13 and hour 24 are out of range, a
    // time needs its seconds, and trailing text spoils the whole.
    for (const char* text :
         {"", "02/29/2027", "13/01/2026", "1/1/0", "1/1/2026 24:00:00", "1/1/2026 1:00", "1/1/2026x"}) {
        EXPECT_EQ(ParseTime(text), std::nullopt) << text;
    }
}

}  // namespace
