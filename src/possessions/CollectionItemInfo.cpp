/*
 * Resolves the item's name from its key at each call, caching nothing here.
 */
#include "possessions/CollectionItemInfo.h"

#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string CollectionItemInfo::GetName() const {
    return Localization::Localize(NameID);
}

}  // namespace Korvane::Tessivar::Game
