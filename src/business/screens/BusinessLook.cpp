#include "business/screens/BusinessLook.h"

#include "core/settings/LogosContainer.h"
#include "core/settings/SettingsContainer.h"

namespace Korvane::Tessivar::Game {

Engine::ThemeColour BusinessLook::Colour(BusinessType type) {
    return SettingsContainer::Instance->BusinessColors.at(static_cast<std::size_t>(type));
}

std::string BusinessLook::Logo(BusinessType type) {
    return Settings::LogosContainer->GetBusinessLogoByType(type);
}

}  // namespace Korvane::Tessivar::Game
