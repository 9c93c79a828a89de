#pragma once

#include <functional>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <utility>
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

/// Gives the content of a file of assets/config, or nothing when there is none.
using ConfigSource = std::function<std::optional<std::string>(const std::string& fileName)>;
std::optional<std::string> ReadConfigResource(const std::string& fileName);

/// Reads the settings' own values and every `ConfigFile`, and checks them. Throws a `ConfigError`; files that were read
/// before then keep their content.
void LoadConfigFiles(SettingsContainer& settings, const ConfigSource& source = ReadConfigResource,
                     ConfigReferences* references = nullptr);

}  // namespace Korvane::Tessivar::Game
