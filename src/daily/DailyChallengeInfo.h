#pragma once

#include <string>
#include <vector>

#include "core/config/Catalogue.h"
#include "engine/drawing/Geometry.h"

namespace Korvane::Tessivar::Game {

/// What the designers set for a daily task.
struct DailyChallengeInfo {
    /// Decides what the task asks for, see `DailyCatalogue`. Saves know it by this.
    int Id = 0;
    /// Localisation key; the task fills its placeholders.
    std::string DescriptionString;
    Colour Color;
};
void Describe(Fields<DailyChallengeInfo>& fields);

struct DailyChallengeValuesContainer {
    /// The order counts, see `DailyCatalogue::IsStarter`.
    std::vector<DailyChallengeInfo> dailyChallenges;
};
void Describe(Fields<DailyChallengeValuesContainer>& fields);

namespace Settings {
extern const ConfigFile<Game::DailyChallengeValuesContainer> DailyChallengeValuesContainer;
}

}  // namespace Korvane::Tessivar::Game
