#pragma once

#include <filesystem>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

namespace Korvane::Tessivar::Game {

class SettingsContainer;

/// The designers' files are missing or wrong. `what` lists everything found, one a line: file, entry and reason.
class ConfigError : public std::runtime_error {
public:
    explicit ConfigError(std::vector<std::string> problems);
    const std::vector<std::string>& Problems() const { return _problems; }

private:
    std::vector<std::string> _problems;
};

/// Names that the files mention and other files must define.
struct ConfigReferences {
    /// Each with the place that mentions it.
    std::set<std::pair<std::string, std::string>> localisationKeys;
    std::set<std::pair<std::string, std::string>> pictures;
};

/// Reads all files of assets/config into the settings and checks them. Throws a `ConfigError`.
void LoadConfigFiles(const std::filesystem::path& folder, SettingsContainer& settings,
                     ConfigReferences* references = nullptr);

}  // namespace Korvane::Tessivar::Game
