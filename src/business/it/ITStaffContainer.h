#pragma once

#include <string>
#include <vector>

#include "business/it/ITEmployeeCode.h"
#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// The faces of one position.
struct ITPortraits {
    ITEmployeeCode Position = ITEmployeeCode::JUNIOR;
    std::vector<std::string> Men;
    std::vector<std::string> Women;
};
void Describe(Fields<ITPortraits>& fields);

/// The names and faces of the people who work in IT.
struct ITStaffContainer {
    /// In the order of `ITPositions`.
    std::vector<ITPortraits> portraits;
    std::vector<std::string> menNames;
    std::vector<std::string> womenNames;
    std::vector<std::string> lastNames;

    /// Every given name is as likely as any other.
    std::string GetRandomName() const;
    /// One that suits the given name, and always the same for one id.
    const std::string& GetPortrait(ITEmployeeCode position, const std::string& name, int id) const;
};
void Describe(Fields<ITStaffContainer>& fields);

namespace Settings {
extern const ConfigFile<Game::ITStaffContainer> ITStaffContainer;
}

}  // namespace Korvane::Tessivar::Game
