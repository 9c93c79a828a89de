/*
 * Holds the language files in assets/localizations against each other and against the rest of the
 * project, all read from the project folder on disk. One test gathers key-like words from sources,
 * layouts and config files and compares them with en.json in both directions. Another measures the
 * languages against English by keys, placeholders and plural forms, and the last compares the geo_
 * texts with the cities and countries of two catalogues. The tests share no state: what does not
 * fit is first gathered in a list, so that a failure names it all at once.
 */
#include <algorithm>
#include <filesystem>
#include <gmock/gmock.h>
#include <map>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "engine/storage/Files.h"
#include "shell/texts/LocalizationManager.h"

using namespace Korvane;
using nlohmann::json;
using testing::IsEmpty;

namespace {

using TextsByKey = std::map<std::string, std::string>;
using Keys = std::set<std::string>;

const std::string Project = PROJECT_FOLDER;

// The file has to be one flat object of strings: json::parse throws on broken JSON, and the
// conversion to the map throws when a member holds a number or an object, which fails the calling
// test.
TextsByKey ReadLanguage(const std::string& code) {
    return json::parse(Engine::Files::Read(Project + "/assets/localizations/" + code + ".json").value());
}

/// "{0} h {1:D2}" has {0} and {1:D2}; a placeholder may occur more often than in English. Those that choose the form of
/// a word, such as {0:hour|hours}, are each language's own affair.
struct Placeholders {
    // Whole placeholders with braces and format, so {1} and {1:D2} are two different entries.
    Keys values;
    Keys plurals;

    explicit Placeholders(const std::string& text) {
        // A digit must follow the opening brace, so "{name}" is plain text here. The match runs to
        // the first closing brace.
        static const std::regex Placeholder(R"(\{\d+[^}]*\})");
        // The bar tells the two kinds apart: "{0} {0:ticket|tickets}" puts {0} into values and
        // {0:ticket|tickets} into plurals.
        for (std::sregex_token_iterator found(text.begin(), text.end(), Placeholder), end; found != end; ++found)
            (found->str().find('|') == std::string::npos ? values : plurals).insert(*found);
    }

    // Compares argument numbers only. substr(1) drops the brace and stoi stops at the first
    // character that is no digit, so "{0:hour|hours}" and "{0}" both give 0. The parameter must
    // come from a Placeholders set, whose pattern guarantees the digit without which stoi would
    // throw.
    bool HasArgumentOf(const std::string& plural) const {
        const auto isSame = [&](const std::string& own) {
            return std::stoi(own.substr(1)) == std::stoi(plural.substr(1));
        };
        return std::ranges::any_of(values, isSame) || std::ranges::any_of(plurals, isSame);
    }
};

/// How many forms a word has after a number.
int PluralForms(const std::string& language) {
    // Counts the forms that must be written, even if two are alike: "билет|билета|билетов|билета"
    // is four.
    if (language == "ru" || language == "pl") return 4;
    // The conditional binds more loosely than ||, so the three languages share the 1 and the
    // remaining ones get 2.
    return language == "ja" || language == "ko" || language == "tr" ? 1 : 2;
}

// The extension includes its dot, as path::extension() returns it. Directory order is unspecified,
// so a visitor must not depend on which file comes first; those here just fill sets.
void ForEachFile(const std::string& folder, const std::string& extension,
                 const std::function<void(const std::string& text)>& visit) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(Project + "/" + folder)) {
        if (file.path().extension() == extension) visit(Engine::Files::Read(file.path()).value());
    }
}

void ForEachMatch(const std::string& text, const std::regex& pattern,
                  const std::function<void(const std::string&)>& visit) {
    // size() counts the whole match too, so size() - 1 is the last group. A pattern may therefore
    // open with a group for its alternatives, as long as the key stands in the final one.
    for (std::sregex_iterator match(text.begin(), text.end(), pattern); match != std::sregex_iterator(); ++match)
        visit((*match)[match->size() - 1]);
}

/// The keys that the game's code, screens and catalogues speak of.
struct Uses {
    /// Where only a key can stand.
    Keys certain;
    /// Anything that may be a key, and beginnings that code completes ("league_").
    Keys possible;
    // Compared with starts_with, so one entry covers a whole family of keys.
    Keys beginnings;

    Uses() {
        // Takes the first argument if it is a plain literal; \s* also lets it stand on the next
        // line. The bracket must follow the name directly, so LocalizePlace("...") is no match.
        static const std::regex Call(R"re((Localize|SetTranslationKey|SetKey|AddException)\(\s*"([^"\\]+)")re");
        // The key of cubic metres begins with a Cyrillic letter.
        static const std::regex Literal(R"re("((?:[a-z]|с)[a-z0-9_]*|[A-Z][A-Z_]*)")re");
        for (const char* extension : {".cpp", ".h"}) {
            ForEachFile("src", extension, [&](const std::string& text) {
                // Localize("league_" + name) shows only the start of its key. Demanding a text for
                // "league_" itself would fail, hence the separate set.
                ForEachMatch(text, Call,
                             [&](const std::string& key) { (key.ends_with('_') ? beginnings : certain).insert(key); });
                // Literals are read a second time without regard to the call around them, because
                // a key may sit in a table and reach Localize through a variable. A beginning
                // needs at least four characters here: "id_" stays an ordinary word, as so short a
                // start would make too many keys count as used.
                ForEachMatch(text, Literal, [&](const std::string& word) {
                    (word.ends_with('_') && word.size() > 3 ? beginnings : possible).insert(word);
                });
            });
        }
        ForEachFile("assets/layouts", ".xml", [&](const std::string& text) {
            // Finds both spellings of a layout: text="@trade_tea" and set-key="trade_honey".
            static const std::regex Key(R"re((="@|set-key=")([^"]+)")re");
            ForEachMatch(text, Key, [&](const std::string& key) {
                // With a brace in it this is not a finished key, so en.json cannot be asked for
                // it.
                if (key.find('{') == std::string::npos) certain.insert(key);
            });
            ForEachMatch(text, Literal, [&](const std::string& word) { possible.insert(word); });
        });
        // The root has no member name, so it starts with an empty one, which KeyMember does not
        // match.
        ForEachFile("assets/config", ".json", [&](const std::string& text) { ReadValues(json::parse(text), {}); });
    }

    // Walks the tree and carries the name of the nearest member down. Elements of an array inherit
    // the array's name, so both strings in "nameKey": ["a", "b"] count as keys, while an object
    // gives its members their own names. Numbers, booleans and null are passed over.
    void ReadValues(const json& value, const std::string& name) {
        static const std::regex KeyMember(
            "(name|desc|description|titt?le|conditions|upgradeName|text)(key|id)|spec_code", std::regex::icase);
        if (value.is_string()) {
            // An empty string under a key member means that the entry has no text; as a certain
            // key it would be reported as undefined.
            const bool isKey = std::regex_match(name, KeyMember) && !value.get<std::string>().empty();
            (isKey ? certain : possible).insert(value.get<std::string>());
        } else if (value.is_array()) {
            for (const json& each : value)
                ReadValues(each, name);
        } else if (value.is_object()) {
            for (const auto& [member, each] : value.items())
                ReadValues(each, member);
        }
    }

    bool Contain(const std::string& key) const {
        return certain.count(key) || possible.count(key) ||
               std::any_of(beginnings.begin(), beginnings.end(),
                           [&](const std::string& beginning) { return key.starts_with(beginning); });
    }
};

TEST(LanguagesTest, EveryKeyThatIsUsedHasATextAndTheOtherWayRound) {
    const TextsByKey english = ReadLanguage("en");
    const Uses uses;
    std::vector<std::string> undefined;
    // Only certain keys are demanded of en.json, since the possible ones include ordinary words.
    // The search for unused texts below takes the wide view instead, so that a key found in any of
    // the three sets is spared.
    for (const std::string& key : uses.certain) {
        if (!english.count(key)) undefined.push_back(key);
    }
    std::vector<std::string> unused;
    for (const auto& [key, text] : english) {
        if (!uses.Contain(key)) unused.push_back(key);
    }
    EXPECT_THAT(undefined, IsEmpty()) << "used, but en.json has no text for them";
    EXPECT_THAT(unused, IsEmpty()) << "in en.json, but nothing uses them";
}

TEST(LanguagesTest, EveryLanguageHasEveryText) {
    const TextsByKey english = ReadLanguage("en");
    for (const std::string& code : Localization::LocalizationManager::AllLanguages()) {
        const TextsByKey texts = ReadLanguage(code);
        std::vector<std::string> missing;
        std::vector<std::string> otherPlaceholders;
        std::vector<std::string> wrongPlurals;
        for (const auto& [key, text] : english) {
            const auto found = texts.find(key);
            // A text that is empty on one side only counts as missing as well. The continue is
            // needed because found may be the end iterator, which must not be dereferenced below.
            if (found == texts.end() || found->second.empty() != text.empty()) {
                missing.push_back(key);
                continue;
            }
            const Placeholders own(found->second);
            const Placeholders original(text);
            // Formats are part of the comparison: {1} in place of English {1:D2} is reported.
            if (own.values != original.values) otherPlaceholders.push_back(key);
            for (const std::string& plural : own.plurals) {
                // Bars separate the forms, so three bars make the four that Russian needs.
                const bool hasAllForms = std::ranges::count(plural, '|') + 1 == PluralForms(code);
                // English may use the argument in either way: a plural of {0} is accepted if
                // English has a bare {0}. A key with two faulty plurals is listed twice.
                if (!hasAllForms || !original.HasArgumentOf(plural)) wrongPlurals.push_back(key);
            }
        }
        std::vector<std::string> left;
        for (const auto& [key, text] : texts) {
            if (!english.count(key)) left.push_back(key);
        }
        EXPECT_THAT(missing, IsEmpty()) << "to be translated in " << code << ".json";
        EXPECT_THAT(otherPlaceholders, IsEmpty()) << "other placeholders than in English: " << code << ".json";
        EXPECT_THAT(wrongPlurals, IsEmpty())
            << "not " << PluralForms(code) << " forms of a known argument: " << code << ".json";
        EXPECT_THAT(left, IsEmpty()) << "not in en.json any more: " << code << ".json";
    }
}

TEST(LanguagesTest, ThePlacesWithATextAreThoseOfTheBuildingsAndTheAirports) {
    const auto catalogue = [](const std::string& name) {
        return json::parse(Engine::Files::Read(Project + "/assets/config/" + name + ".json").value());
    };
    const json buildings = catalogue("RealEstateBuildingsContainer");
    const json airports = catalogue("HubsDataContainer");
    Keys shown;
    for (const json& building : buildings.at("Items")) {
        // A missing member yields an empty string, which is erased below, so an entry without a
        // place needs no text.
        for (const char* member : {"BuildingCity", "BuildingCountry"})
            shown.insert(building.value(member, ""));
    }
    for (const json& airport : airports.at("hubs"))
        shown.insert(airport.value("City", ""));
    shown.erase("");

    const std::string beginning = "geo_";
    Keys translated;
    for (const auto& [key, text] : ReadLanguage("en")) {
        // "geo_New York" becomes "New York", the name as the catalogues write it.
        if (key.starts_with(beginning)) translated.insert(key.substr(beginning.size()));
    }
    // ContainerEq fails in both directions and prints the names that are missing as well as those
    // that are too many.
    EXPECT_THAT(translated, testing::ContainerEq(shown));
}

}  // namespace
