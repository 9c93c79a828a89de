/*
 * Turns the key of the insignia's conditions into text at each call.
 */
#include "possessions/InsigniaInfo.h"

#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string InsigniaInfo::GetConditions() const {
    return Localization::Localize(ConditionsID);
}

}  // namespace Korvane::Tessivar::Game
