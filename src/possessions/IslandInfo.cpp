/*
 * Resolves an island's name and description from their text keys anew at each call.
 */
#include "possessions/IslandInfo.h"

#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string IslandInfo::GetName() const {
    return Localization::Localize(NameID);
}
std::string IslandInfo::GetDescription() const {
    return Localization::Localize(DescID);
}

}  // namespace Korvane::Tessivar::Game
