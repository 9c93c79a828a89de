/*
 * Turns the Spanish texts into a file of lines and builds a new Spanish file from such lines.
 * Lines carry no keys: they are matched by position alone, in the sorted key order of `std::map`.
 */
#include "shell/developer/LocalizationParser.h"

#include <map>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "shell/texts/JsonParser.h"

namespace Korvane::Localization {
namespace {

// A missing file or one that cannot be parsed gives an empty map, not an error.
std::map<std::string, std::string> ReadTexts(const char* language) {
    const std::string json = Resources::Read(std::string("localizations/") + language + ".json").value_or("");
    return Utils::JsonParser::Deserialize<std::map<std::string, std::string>>(json).value_or(
        std::map<std::string, std::string>());
}

std::string Replace(std::string text, std::string_view from, std::string_view to) {
    // The search goes on behind the inserted text, so a replacement that contains `from` is not
    // replaced again. `from` must not be empty, or the loop would not end.
    for (std::size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

}  // namespace

REGISTER_COMPONENT(LocalizationParser);

void LocalizationParser::ParseAndGetWords() {
    std::string lines;
    // Breaks within a text are escaped so that each text takes exactly one line.
    for (const auto& [key, text] : ReadTexts("es"))
        lines += Replace(text, "\n", "\\n") + "\n";
    Files::Write("common_tr.txt", lines);
}

void LocalizationParser::Save() {
    auto texts = ReadTexts("en");
    std::istringstream lines(Resources::Read("localizations/common_tr.txt").value_or(""));
    std::string line;
    for (auto& [key, text] : texts) {
        if (!std::getline(lines, line)) return Log::Error("common_tr.txt has fewer lines than there are texts");
        text = Replace(line, "\\n", "\n");
    }
    // Both count checks come before the write, so a mismatch leaves "es.json" untouched. A line
    // break after the last text does not count as one more line.
    if (std::getline(lines, line)) return Log::Error("common_tr.txt has more lines than there are texts");
    Files::Write("es.json", Utils::JsonParser::Serialize(texts));
}

}  // namespace Korvane::Localization
