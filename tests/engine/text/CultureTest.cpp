/*
 * Checks that cultures are found by several spellings of their names and apply their own month
 * names and case rules, and that the UTF-8 helpers work on what a reader sees as one character.
 * Names that match no culture lead to the invariant one.
 */
#include <gmock/gmock.h>

#include "engine/text/Culture.h"
#include "engine/text/Utf8.h"

using namespace Engine;

namespace {

TEST(Culture, FindsByEveryKindOfName) {
    EXPECT_EQ(Culture::ByName("de-DE"), Culture::ByName("de_DE.UTF-8"));
    EXPECT_EQ(Culture::ByName("de-DE").Name(), "de-DE");
    for (const char* name : {"", "C", "POSIX", "C.UTF-8", "en_US_POSIX", "xx-XX", "not a name"}) {
        EXPECT_EQ(Culture::ByName(name), Culture::Invariant()) << name;
    }
}

TEST(Culture, NamesMonths) {
    EXPECT_EQ(Culture::Invariant().MonthName(1), "January");
    // This is the genitive, as used beside a day number, not the nominative "май".
    EXPECT_EQ(Culture::ByName("ru-RU").MonthName(5), "мая");
    EXPECT_EQ(Culture::ByName("fr-FR").MonthName(13), "");
}

TEST(Culture, ChangesCaseByItsOwnRules) {
    // Turkish pairs i with the dotted İ. The next line shows that a result can grow: ß becomes SS.
    EXPECT_EQ(Culture::ByName("tr-TR").ToUpper("iş"), "İŞ");
    EXPECT_EQ(Culture::Invariant().ToUpper("straße"), "STRASSE");
    EXPECT_EQ(Culture::Invariant().ToLower("ÄB"), "äb");
    EXPECT_EQ(Culture::Invariant().UpperFirst("über Land"), "Über Land");
    EXPECT_EQ(Culture::Invariant().LowerFirst("Ärger"), "ärger");
    EXPECT_EQ(Culture::Invariant().UpperFirst(""), "");
    EXPECT_EQ(Culture::Invariant().UpperWords("big IT company"), "Big IT Company");
}

TEST(Utf8, CountsWhatAReaderCounts) {
    const std::string text = "né👍🏽!";  // With a combining accent and a skin tone.
    // The accent joins the e and the skin tone joins the hand, which leaves n, é, hand and
    // exclamation mark: 4.
    EXPECT_EQ(Utf8::Length("ne\u0301👍🏽!"), 4u);
    EXPECT_EQ(Utf8::Cut("ne\u0301👍🏽!", 3), "ne\u0301👍🏽");
    EXPECT_EQ(Utf8::Cut(text, 99), text);
    EXPECT_EQ(Utf8::Cut("plain", 2), "pl");
    EXPECT_EQ(Utf8::Length(""), 0u);
    // Malformed bytes count as one character each.
    EXPECT_EQ(Utf8::Length("\xFF\xC3"), 2u);
}

TEST(Utf8, TrimsEveryWhiteSpace) {
    EXPECT_EQ(Utf8::Trim(" \t\u00A0é ü\u3000\n"), "é ü");
    EXPECT_EQ(Utf8::Trim(" \u3000 "), "");
    EXPECT_EQ(Utf8::Trim("x"), "x");
    EXPECT_EQ(Utf8::Trim(""), "");
}

}  // namespace
