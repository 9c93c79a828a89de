#pragma once

#include <string>

#include "business/framework/BusinessType.h"
#include "engine/ui/ThemeColour.h"

namespace Korvane::Tessivar::Game {

class IBusiness;

/// How a kind of business looks everywhere.
struct BusinessLook {
    static Engine::ThemeColour Colour(BusinessType type);
    /// Names of pictures: the coloured logo and the icon of one colour.
    static std::string Logo(BusinessType type);
    static std::string Icon(BusinessType type);

    /// Of one business, which may have an `IOwnLook`.
    static Engine::ThemeColour Colour(const IBusiness& business);
    static std::string Logo(const IBusiness& business);
};

}  // namespace Korvane::Tessivar::Game
