/*
 * Finds texts by key in dictionaries that are read from resources when a language is first asked
 * for. `ChooseLanguage` sets language and culture from the device, `Speak` switches the language
 * with its plural forms and font, and `Localize` looks a key up and fills its placeholders. All of
 * it works on one shared state that has no lock, so calls belong on one thread. `ChooseLanguage`
 * also empties the dictionaries, which ends the life of the pointers that `Find` has returned.
 */
#include "shell/texts/LocalizationManager.h"

#include <algorithm>
#include <array>
#include <exception>
#include <map>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Font.h"
#include "engine/storage/Resources.h"
#include "engine/ui/Texts.h"
#include "shell/texts/JsonParser.h"
#include "shell/texts/PlaceNames.h"

namespace Korvane::Localization {
namespace {

using Dictionary = std::map<std::string, std::string, std::less<>>;

constexpr std::string_view Fallback = "en";

struct DeviceLanguage {
    std::string_view device;
    std::string_view language;
    std::string_view culture;
};
// A device language without a row, English among them, gets `Fallback` and the invariant culture.
// Two device languages may share one language, as "ru" and "uk" do; `Speak` takes the first row of
// a language, so such rows need the same culture.
constexpr std::array DeviceLanguages{
    DeviceLanguage{"da", "da", "da-DK"}, DeviceLanguage{"fr", "fr", "fr-FR"}, DeviceLanguage{"de", "de", "de-DE"},
    DeviceLanguage{"it", "it", "it-IT"}, DeviceLanguage{"ja", "ja", "ja-JP"}, DeviceLanguage{"ko", "ko", "ko-KR"},
    DeviceLanguage{"pl", "pl", "pl-PL"}, DeviceLanguage{"pt", "pt", "pt-PT"}, DeviceLanguage{"ru", "ru", "ru-RU"},
    DeviceLanguage{"uk", "ru", "ru-RU"}, DeviceLanguage{"es", "es", "es-ES"}, DeviceLanguage{"sv", "sv", "sv-SE"},
    DeviceLanguage{"tr", "tr", "tr-TR"},
};

struct State {
    std::string language{Fallback};
    Engine::Culture culture = Engine::Culture::Invariant();
    /// Whose plural forms the texts have. Figures are written as on the device, whatever language that has.
    Engine::Culture grammar = Engine::Culture::Invariant();
    /// By language; each file is read once.
    std::map<std::string, Dictionary, std::less<>> texts;
    Event<> changed;
};

State& Shared() {
    static State state;
    return state;
}

/// Polish and Russian leave none of these at the end of a line.
constexpr std::array<std::string_view, 28> ShortWords{"a", "i", "o", "u", "w", "z", "A", "I", "O", "U",
                                                      "W", "Z", "а", "в", "и", "к", "о", "с", "у", "я",
                                                      "А", "В", "И", "К", "О", "С", "У", "Я"};

bool EndsWithShortWord(std::string_view text) {
    const auto word = std::ranges::find_if(ShortWords, [text](auto each) { return text.ends_with(each); });
    if (word == ShortWords.end()) return false;
    // A Cyrillic letter takes two bytes, so the length comes from the word found. What is left
    // must be empty or end in one of `Starts`: "dom i" passes, "moi" does not, as "mo" is left.
    text.remove_suffix(word->size());
    constexpr std::array Starts{" ", "\u00A0", "\n", "(", "„", "«", ">"};
    return text.empty() || std::ranges::any_of(Starts, [text](auto each) { return text.ends_with(each); });
}

void KeepShortWordsWithNext(std::string& text) {
    for (std::size_t space = text.find(' '); space != std::string::npos; space = text.find(' ', space + 1)) {
        // The no-break space is itself among `Starts`, so chains hold together: in "i w domu" both
        // spaces are replaced. It is one byte longer than the space, but its second byte is no
        // space, so the search may go on at `space + 1`.
        if (EndsWithShortWord(std::string_view(text).substr(0, space))) text.replace(space, 1, "\u00A0");
    }
}

Dictionary Load(const std::string& language) {
    const std::string path = "localizations/" + language + ".json";
    try {
        const std::optional<std::string> json = Resources::Read(path);
        if (json) {
            const auto read = Utils::JsonParser::Deserialize<std::map<std::string, std::string>>(*json);
            Dictionary texts = read ? Dictionary(read->begin(), read->end()) : Dictionary();
            if (language == "pl" || language == "ru") {
                for (auto& [key, text] : texts)
                    KeepShortWordsWithNext(text);
            }
            return texts;
        }
        Log::Error("The texts " + path + " are missing");
    } catch (const std::exception& error) {
        Log::Error("The texts " + path + " cannot be read: " + error.what());
    }
    // `Find` keeps this empty dictionary like any other, so a file that fails is tried and logged
    // once until `ChooseLanguage` empties the cache.
    return {};
}

const std::string* Find(std::string_view language, std::string_view key) {
    auto& all = Shared().texts;
    auto texts = all.find(language);
    // A map's nodes stay where they are when others are added, so a pointer returned earlier
    // outlives the loading of another language.
    if (texts == all.end()) texts = all.emplace(language, Load(std::string(language))).first;
    const auto found = texts->second.find(key);
    return found == texts->second.end() ? nullptr : &found->second;
}

std::string FindText(std::string_view key) {
    const std::string& language = Shared().language;
    if (const std::string* text = Find(language, key)) return *text;
    Log::Error("Translation for " + std::string(key) + " on " + language + " not found");
    const std::string* text = Find(Fallback, key);
    return text ? *text : std::string(key);
}

// `culture` stays untouched: a language chosen by hand changes plural forms and font, while
// `Culture` goes on giving the device's.
void Speak(std::string_view language) {
    const auto found = std::ranges::find(DeviceLanguages, language, &DeviceLanguage::language);
    Shared().language = language;
    Shared().grammar = Engine::Culture::ByName(found == DeviceLanguages.end() ? "" : found->culture);
    Font::SetLanguage(language);
}

}  // namespace

Task<> LocalizationManager::Init() {
    ChooseLanguage();
    Texts::SetLocaliser([](std::string_view key, const std::vector<std::string>& arguments) {
        return Localize(key, FormatArguments(arguments.begin(), arguments.end()));
    });
    return Task<>::Completed();
}

void LocalizationManager::ChooseLanguage() {
    State& state = Shared();
    const std::string device = Device::SystemLanguage();
    const auto found = std::find_if(DeviceLanguages.begin(), DeviceLanguages.end(),
                                    [&](const DeviceLanguage& each) { return each.device == device; });
    const bool isKnown = found != DeviceLanguages.end();
    state.culture = isKnown ? Engine::Culture::ByName(found->culture) : Engine::Culture::Invariant();
    state.texts.clear();
    // Goes past `SetLanguage`, so no `LanguageChanged` is raised here.
    Speak(isKnown ? found->language : Fallback);
}

std::string LocalizationManager::Localize(std::string_view key, const FormatArguments& args) {
    std::string text = FindText(key);
    return args.empty() ? text : FormatWith(Engine::Culture::Current(), Shared().grammar, text, args);
}

std::string LocalizePlace(const std::string& englishName) {
    // Asks `Find` and not `FindText`: the English name is already the fallback, so a missing text
    // needs neither a second lookup nor an error in the log.
    const std::string* text = Find(Shared().language, "geo_" + englishName);
    return text ? *text : englishName;
}

std::vector<std::string> LocalizationManager::AllLanguages() {
    return {"en", "ru", "de", "da", "sv", "fr", "pl", "ja", "ko", "es", "tr", "it", "pt"};
}

const std::string& LocalizationManager::Language() {
    return Shared().language;
}

void LocalizationManager::SetLanguage(std::string_view code) {
    // The language must be switched first, so that whoever hears of the change already finds the
    // new one.
    Speak(code);
    OnLanguageChanged();
}

void LocalizationManager::ChangeLanguage(bool next) {
    const std::vector<std::string> all = AllLanguages();
    const auto found = std::find(all.begin(), all.end(), Language());
    // A step back is added as the size minus one, which keeps the unsigned index from going below
    // zero: from "en" at 0, (0 + 12) % 13 is 12, "pt".
    const std::size_t step = next ? 1 : all.size() - 1;
    SetLanguage(all[(static_cast<std::size_t>(found - all.begin()) + step) % all.size()]);
}

Culture LocalizationManager::Culture() {
    return Shared().culture;
}

Event<>& LocalizationManager::LanguageChanged() {
    return Shared().changed;
}

void LocalizationManager::OnLanguageChanged() {
    Texts::LanguageChanged();
    Shared().changed.Raise();
}

void LocalizationManager::Destroy() {
    Shared().changed.Clear();
}

}  // namespace Korvane::Localization
