#pragma once

#include <string>
#include <vector>

#include "business/it/ITEmployeeCode.h"
#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// The names and faces of the people who work in IT.
struct ITStaffContainer {
    /// The faces that stand for the positions, in the order of `ITPositions`.
    std::vector<std::string> positionPortraits;
    /// How many pictures "it_man_N" and "it_woman_N" there are.
    int menFaces = 0;
    int womenFaces = 0;
    std::vector<std::string> menNames;
    std::vector<std::string> womenNames;
    std::vector<std::string> lastNames;

    /// Every given name is as likely as any other.
    std::string GetRandomName() const;
    /// One that suits the given name, and always the same for one id. The ids take the faces in turn.
    std::string GetPortrait(const std::string& name, int id) const;
};
void Describe(Fields<ITStaffContainer>& fields);

namespace Settings {
extern const ConfigFile<Game::ITStaffContainer> ITStaffContainer;
}

}  // namespace Korvane::Tessivar::Game
