#pragma once

#include <optional>
#include <string_view>

#include "engine/drawing/Geometry.h"

namespace Engine {

class Box;

/// A colour, or the name of one in the theme, which follows the season and the branch it is drawn in.
///
/// Names: "accent", "business.Shop", "vault.Gold", "fortune.0", "bankCard.gold.top", "#RRGGBB", "clear". "kind" is the
/// colour that the branch was given with `Box::SetKind`, "kind:tickets" names what holds where none was given; "ink"
/// and `Box::SetInk` likewise. "@0.12" or "@offerStrip" behind it sets the alpha.
class ThemeColour {
public:
    ThemeColour(Colour colour) : _colour(colour) {}  // NOLINT: a colour is a theme colour
    /// Throws std::invalid_argument for a name that the theme lacks.
    ThemeColour(std::string_view name);                                     // NOLINT: and so is its name
    ThemeColour(const char* name) : ThemeColour(std::string_view(name)) {}  // NOLINT

    bool operator==(const ThemeColour&) const = default;

    /// The colour to draw with inside this box.
    Colour In(const Box& box) const;
    ThemeColour WithAlpha(float alpha) const;

private:
    static constexpr int Fixed = -1;
    static constexpr int Kind = -2;
    static constexpr int Ink = -3;

    Colour _colour;
    float _alpha = 1;
    int _name = Fixed;
    int _fallback = Fixed;
};

}  // namespace Engine
