#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/ui/ThemeColour.h"

namespace Korvane::Tessivar::Game {

/// A business that does not look like the others of its kind: a club wears its sport. Screens ask `BusinessLook`.
class IOwnLook {
public:
    virtual ~IOwnLook() = default;
    virtual ThemeColour OwnColour() const = 0;
    /// The name of a picture.
    virtual std::string OwnLogo() const = 0;
};

}  // namespace Korvane::Tessivar::Game
