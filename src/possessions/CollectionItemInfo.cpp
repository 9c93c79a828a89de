#include "possessions/CollectionItemInfo.h"

#include "shell/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string CollectionItemInfo::GetName() const {
    return Localization::Localize(NameID);
}

}  // namespace Korvane::Tessivar::Game
