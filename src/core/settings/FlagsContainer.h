#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// Pictures of countries' flags, each named by its country code in capital letters.
class FlagsContainer {
public:
    /// The flag's picture name. The code may be written in small letters. A country without a flag gives an empty name
    /// and, the first time, a line in the log.
    std::string GetFlagByString(std::string_view flagName) const;

    friend void Describe(Fields<FlagsContainer>& fields);

private:
    std::vector<std::string> _flags;
    /// Built on first use; an empty name marks a country that was asked for in vain.
    mutable std::unordered_map<std::string, std::string> _flagMap;
};

namespace Settings {
extern const ConfigFile<Game::FlagsContainer> FlagsContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
