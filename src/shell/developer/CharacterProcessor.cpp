/*
 * Compares the characters of one text with those of several others and writes what only the first
 * one has to a file. `Bind` takes the resource paths from the layout, and `OnFirstFrame` reads
 * them and stores the result of `FindNewCharacters`. Sets of UTF-8 strings do the work, which
 * removes duplicates and sorts in one go.
 */
#include "shell/developer/CharacterProcessor.h"

#include <filesystem>
#include <set>

#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "engine/text/Culture.h"

namespace Korvane::Localization {
namespace {

/// UTF-8 sorts as the characters' numbers do.
using Characters = std::set<std::string, std::less<>>;

Characters CharactersOf(std::string_view text) {
    const auto continues = [&](std::size_t at) {
        // Continuation bytes of UTF-8 have the form 10xxxxxx. For "é", the bytes C3 A9, the second
        // gives A9 & C0 = 80 and so stays with the first.
        return at < text.size() && (static_cast<unsigned char>(text[at]) & 0xC0) == 0x80;
    };
    Characters characters;
    for (std::size_t start = 0, end = 0; start < text.size(); start = end) {
        for (end = start + 1; continues(end);)
            ++end;
        characters.emplace(text.substr(start, end - start));
    }
    return characters;
}

std::string Join(const Characters& characters) {
    std::string text;
    for (const std::string& character : characters)
        text += character;
    return text;
}

}  // namespace

REGISTER_COMPONENT(CharacterProcessor);

void CharacterProcessor::Bind(Binder& find) {
    View::Bind(find);
    find.Setting("origin", originText);
    std::string known;
    find.Setting("known", known);
    if (!known.empty()) bluePrintTexts.push_back(known);
    find.Setting("both-cases", autoGenerateUpLowCase);
}

void CharacterProcessor::OnFirstFrame() {
    const auto place = Resources::Locate(originText);
    if (!place) return;
    std::vector<std::string> known;
    // A text that cannot be read counts as empty and so excludes no characters.
    for (const std::string& path : bluePrintTexts)
        known.push_back(Resources::Read(path).value_or(std::string()));
    // The extension is dropped before the suffix is added, so "menu.txt" gives "menu_output.txt".
    const std::filesystem::path path = std::filesystem::path(*place).replace_extension();
    Files::Write(path.string() + "_output.txt",
                 FindNewCharacters(Resources::Read(originText).value_or(std::string()), known, autoGenerateUpLowCase));
}

std::string CharacterProcessor::FindNewCharacters(std::string_view origin, const std::vector<std::string>& bluePrints,
                                                  bool withBothCases) {
    Characters characters = CharactersOf(origin);
    for (const std::string& bluePrint : bluePrints) {
        for (const std::string& known : CharactersOf(bluePrint))
            characters.erase(known);
    }
    const std::string found = Join(characters);
    if (!withBothCases) return found;
    const Culture culture = Culture::Current();
    // Splitting again merges duplicates and restores the order. For the origin "abca" and the
    // known text "b", `found` is "ac", the two cases joined are "ACac", and each character stays
    // once.
    return Join(CharactersOf(culture.ToUpper(found) + culture.ToLower(found)));
}

}  // namespace Korvane::Localization
