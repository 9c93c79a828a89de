/*
 * Finds the shown name of an upgrade by using its `nameId` as the text key.
 */
#include "markets/RealEstateUpgrade.h"

#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string RealEstateBuldingUpgrade::GetName() const {
    return Localization::Localize(nameId);
}

}  // namespace Korvane::Tessivar::Game
