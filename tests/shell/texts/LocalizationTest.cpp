/*
 * Checks how texts are looked up, filled with arguments and replaced when they are missing, on
 * small language files in a temporary assets folder. The fixture writes default files and collects
 * log messages; a test overwrites what it needs, starts with a device locale and may then switch
 * the language. Files have to be in place before the language that uses them is chosen. Two
 * further tests cover the exchange of lines with translators and the search for characters that a
 * font lacks.
 */
#include <filesystem>
#include <gmock/gmock.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "shell/developer/CharacterProcessor.h"
#include "shell/developer/LocalizationParser.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/PlaceNames.h"

using namespace Korvane;
using namespace Korvane::Localization;

namespace {

class LocalizationTest : public testing::Test, public Subscriber {
protected:
    LocalizationTest() {
        // mkdtemp replaces the six X in this very buffer, so it needs a writable string of its
        // own.
        std::string pattern = std::filesystem::temp_directory_path() / "texts-XXXXXX";
        folder = mkdtemp(pattern.data());
        Device::SetAssetsFolder(folder);
        // English has one key more than Russian, which the test of the fallback relies on.
        Write("en", R"({"greeting": "Hello {0}", "only_english": "Yes"})");
        Write("ru", R"({"greeting": "Привет, {0}"})");
        Log::Received().Subscribe(this, [this](LogLevel, const std::string& message) { messages.push_back(message); });
    }
    // Language and device settings are static and outlive the test. The device is reset first, so
    // that the language is then chosen from its usual locale and not from that of the test.
    ~LocalizationTest() override {
        std::filesystem::remove_all(folder);
        Device::Reset();
        LocalizationManager::ChooseLanguage();
    }
    void Write(const std::string& language, const char* json) {
        Files::Write(folder + "/localizations/" + language + ".json", json);
    }
    // The locale must be set first, because ChooseLanguage picks the language by it.
    void Start(const char* locale) {
        Device::SetLocale(locale);
        LocalizationManager::ChooseLanguage();
    }

    std::string folder;
    std::vector<std::string> messages;
};

TEST_F(LocalizationTest, PluralFormsAreThoseOfTheLanguageSpoken) {
    Write("en", R"({"tickets": "{0} {0:ticket|tickets}"})");
    Write("ru", R"({"tickets": "{0} {0:билет|билета|билетов|билета}"})");
    // Croatian, which the game does not speak, counts 21 as one.
    Start("hr-HR");
    // English takes the second form for 21, where a rule that counts 21 as one would give "21
    // ticket".
    EXPECT_EQ(Localize("tickets", 21), "21 tickets");
    LocalizationManager::SetLanguage("ru");
    EXPECT_EQ(Localize("tickets", 25), "25 билетов");
}

TEST_F(LocalizationTest, WordsOfOneLetterStayWithTheNext) {
    Write("pl", R"({"a": "A w Krakowie\ni (z {0}) cena {0} zł"})");
    Write("ru", R"({"a": "И в Москве «с {0}» два дома"})");
    Write("fr", R"({"a": "Il y a"})");
    Start("pl-PL");
    // A no-break space follows each one-letter word, even with a bracket before the word or after
    // the space, as in "i (z". The line break stays, and so do the ordinary spaces around "cena
    // {0} zł".
    EXPECT_EQ(Localize("a"), "A\u00A0w\u00A0Krakowie\ni\u00A0(z\u00A0{0}) cena {0} zł");
    LocalizationManager::SetLanguage("ru");
    EXPECT_EQ(Localize("a"), "И\u00A0в\u00A0Москве «с\u00A0{0}» два дома");
    LocalizationManager::SetLanguage("fr");
    // French also has one-letter words, but its spaces stay ordinary.
    EXPECT_EQ(Localize("a"), "Il y a");
}

TEST_F(LocalizationTest, APlaceWithoutATextKeepsItsName) {
    Write("ru", R"({"geo_New York": "Нью-Йорк"})");
    Start("ru-RU");
    EXPECT_EQ(LocalizePlace("New York"), "Нью-Йорк");
    EXPECT_EQ(LocalizePlace("Atlantis"), "Atlantis");
    EXPECT_EQ(LocalizePlace(""), "");
    // Unlike a missing key in Localize, a place without a text is no error and logs nothing.
    EXPECT_TRUE(messages.empty());
}

TEST_F(LocalizationTest, LanguageFollowsTheDevice) {
    struct Case {
        const char* device;
        const char* language;
        const char* culture;
    };
    // Ukrainian is served by Russian, and Brazilian Portuguese gets the culture of Portugal. Dutch
    // is not spoken and ends at English, whose culture has an empty name.
    for (const Case& each : {Case{"uk-UA", "ru", "ru-RU"}, Case{"pt-BR", "pt", "pt-PT"}, Case{"en-GB", "en", ""},
                             Case{"nl-NL", "en", ""}}) {
        Start(each.device);
        EXPECT_EQ(LocalizationManager::Language(), each.language);
        EXPECT_EQ(LocalizationManager::Culture().Name(), each.culture);
    }
}

TEST_F(LocalizationTest, FillsArgumentsOnlyWhenThereAreAny) {
    Start("ru-RU");
    EXPECT_EQ(Localize("greeting", "Ann"), "Привет, Ann");
    // Without arguments the text is not formatted at all, so the placeholder stays visible.
    EXPECT_EQ(Localize("greeting"), "Привет, {0}");
    EXPECT_EQ(LocalizationManager::Localize("greeting", FormatArguments{5}), "Привет, 5");
    LocalizationManager::SetLanguage("en");
    EXPECT_EQ(Localize("greeting", "Ann"), "Hello Ann");
    EXPECT_TRUE(messages.empty());
}

TEST_F(LocalizationTest, FallsBackToEnglishAndThenToTheKey) {
    Start("ru-RU");
    EXPECT_EQ(Localize("only_english"), "Yes");
    // With no text in either language the key itself becomes the text and is still filled:
    // "nowhere {0}" with 1 gives "nowhere 1". Both lookups are logged with the language asked for,
    // even the one that English could answer.
    EXPECT_EQ(Localize("nowhere {0}", 1), "nowhere 1");
    EXPECT_THAT(messages, testing::ElementsAre("Translation for only_english on ru not found",
                                               "Translation for nowhere {0} on ru not found"));
}

TEST_F(LocalizationTest, DamagedTextsAreToldOnce) {
    // The JSON breaks off after the colon, so it cannot be parsed and English has to answer.
    Write("de", "{\"greeting\": ");
    Start("de-DE");
    EXPECT_EQ(Localize("greeting", 1), "Hello 1");
    EXPECT_EQ(Localize("greeting", 2), "Hello 2");
    // Two lookups, one message: the damage is not reported again for each text.
    EXPECT_EQ(std::count_if(messages.begin(), messages.end(),
                            [](const std::string& text) { return text.find("cannot be read") != text.npos; }),
              1);
}

TEST_F(LocalizationTest, TranslatorsGetLinesAndGiveThemBack) {
    const std::filesystem::path before = std::filesystem::current_path();
    // The parser works with file names relative to the current folder. That folder belongs to the
    // whole process, hence the return to the old one at the end.
    std::filesystem::current_path(folder);
    Write("en", R"({"b": "Two", "a": "One\nline"})");
    Write("es", R"({"a": "Una\nlínea", "b": "Dos"})");
    LocalizationParser::ParseAndGetWords();
    // Lines follow the order of the keys, "a" before "b", although en.json lists "b" first. A line
    // break inside a text is written as backslash and n, so that one text stays one line.
    EXPECT_EQ(Files::Read("common_tr.txt"), "Una\\nlínea\nDos\n");
    // Save expects the lines in the localizations folder, while ParseAndGetWords leaves them
    // beside it.
    std::filesystem::rename("common_tr.txt", "localizations/common_tr.txt");
    LocalizationParser::Save();
    EXPECT_EQ(Files::Read("es.json"), R"({"a":"Una\nlínea","b":"Dos"})");
    // Now one key faces two lines. They can no longer be matched by position, which is logged.
    Write("en", R"({"a": "One"})");
    LocalizationParser::Save();
    EXPECT_THAT(messages, testing::ElementsAre("common_tr.txt has more lines than there are texts"));
    std::filesystem::current_path(before);
}

TEST(CharacterProcessorTest, FindsWhatTheFontLacks) {
    // With true the other case is wanted too: ï and ü also bring Ï and Ü. The result has each
    // character once, here in code point order.
    EXPECT_EQ(CharacterProcessor::FindNewCharacters("naïve über", {"abcdefghijklmnopqrstuvwxyz "}, true), "ÏÜïü");
    EXPECT_EQ(CharacterProcessor::FindNewCharacters("かな仮名かな", {"か"}, false), "な仮名");
}

}  // namespace
