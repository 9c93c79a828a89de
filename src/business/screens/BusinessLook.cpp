/*
 * Finds the colour and the pictures of a business. The functions that take a type read the shared
 * settings; those that take a business prefer its own look and fall back on its type.
 */
#include "business/screens/BusinessLook.h"

#include "business/framework/IBusiness.h"
#include "business/framework/IOwnLook.h"
#include "core/settings/LogosContainer.h"
#include "core/settings/SettingsContainer.h"

namespace Korvane::Tessivar::Game {

Engine::ThemeColour BusinessLook::Colour(BusinessType type) {
    // The numeric value of the type is the index, so the colours must stand in the order of the
    // enum, and a new type needs an entry here.
    return SettingsContainer::Instance->BusinessColors.at(static_cast<std::size_t>(type));
}

std::string BusinessLook::Logo(BusinessType type) {
    return Settings::LogosContainer->GetBusinessLogoByType(type);
}

std::string BusinessLook::Icon(BusinessType type) {
    return Settings::LogosContainer->GetBusinessIconByType(type);
}

Engine::ThemeColour BusinessLook::Colour(const IBusiness& business) {
    // Null for a business without a look of its own. The cast needs the complete IBusiness, which
    // the header merely declares.
    const auto* own = dynamic_cast<const IOwnLook*>(&business);
    return own ? own->OwnColour() : Colour(business.GetBusinessType());
}

std::string BusinessLook::Logo(const IBusiness& business) {
    const auto* own = dynamic_cast<const IOwnLook*>(&business);
    return own ? own->OwnLogo() : Logo(business.GetBusinessType());
}

}  // namespace Korvane::Tessivar::Game
