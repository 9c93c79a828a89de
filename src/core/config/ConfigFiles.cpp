/*
 * Loads and checks the game's configuration in one go. Each ConfigFileBase enters itself in
 * Files() when constructed, and ConfigLoader::Load later reads the settings and then each
 * registered file, runs the cross-checks and throws one ConfigError that holds all problems found.
 * Until a file has been read, Content throws.
 */
#include "core/config/ConfigFiles.h"

#include <algorithm>

#include "core/config/Fields.h"
#include "core/settings/SettingsContainer.h"
#include "engine/storage/Resources.h"

namespace Korvane::Tessivar::Game {

namespace {

std::string Join(const std::vector<std::string>& problems) {
    std::string text = "The configuration is damaged:";
    for (const std::string& problem : problems)
        text += "\n  " + problem;
    return text;
}

std::vector<const ConfigFileBase*>& Files() {
    // Created on first use, because config files are constructed as globals in several sources, in
    // no fixed order among them. Entries are not removed, so a registered file must outlive each
    // load.
    static std::vector<const ConfigFileBase*> files;
    return files;
}

}  // namespace

ConfigFileBase::ConfigFileBase(const char* name, Reader read, Checker check)
    : _fileName(std::string(name) + ".json"), _read(read), _check(std::move(check)) {
    Files().push_back(this);
}

const std::shared_ptr<void>& ConfigFileBase::Content() const {
    if (!_content) throw std::logic_error(_fileName + " is not read yet");
    return _content;
}

class ConfigLoader {
public:
    static void Load(SettingsContainer& settings, const ConfigSource& source, ConfigReferences* references) {
        ConfigReport report(references);
        const auto readText = [&](const Place& place) {
            const std::optional<std::string> text = source(place.member);
            // Noted, not thrown, so that one run can report the problems of the other files too.
            if (!text || text->empty()) report.Add(place, "cannot be read");
            return text.value_or("");
        };
        const Place own{nullptr, "SettingsContainer.json"};
        ParseFile(readText(own), own, report, [&](const Json& json) { ReadValue(json, settings, own, report); });

        // The order of the problems must not depend on that of the linker.
        std::vector<const ConfigFileBase*>& files = Files();
        std::sort(files.begin(), files.end(),
                  [](auto* left, auto* right) { return left->_fileName < right->_fileName; });
        std::vector<std::shared_ptr<void>> before;
        for (const ConfigFileBase* file : files) {
            const Place place{nullptr, file->_fileName.c_str()};
            // The new content is put in place at once, since the checks below reach other files
            // through it. The old content is kept at the same index as its file.
            before.push_back(std::exchange(file->_content, file->_read(readText(place), place, report)));
        }
        // A loop of its own: a check may look into any file, so all must have been read.
        for (const ConfigFileBase* file : files)
            file->_check(file->_content.get(), Place{nullptr, file->_fileName.c_str()}, report);
        if (report.Problems().empty()) return;

        // After a failed reload, files that had content before get it back.
        for (std::size_t i = 0; i < files.size(); ++i) {
            if (before[i]) files[i]->_content = before[i];
        }
        throw ConfigError(report.Problems());
    }
};

ConfigError::ConfigError(std::vector<std::string> problems)
    : std::runtime_error(Join(problems)), _problems(std::move(problems)) {}

std::optional<std::string> ReadConfigResource(const std::string& fileName) {
    return Resources::Read("config/" + fileName);
}

void LoadConfigFiles(SettingsContainer& settings, const ConfigSource& source, ConfigReferences* references) {
    ConfigLoader::Load(settings, source, references);
}

}  // namespace Korvane::Tessivar::Game
