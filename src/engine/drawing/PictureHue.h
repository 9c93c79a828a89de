#pragma once

#include <string_view>

#include "engine/drawing/Geometry.h"

namespace Engine {

/// The hue, in degrees, of the card behind a catalogue entry's picture. It follows from the entry's name alone, so an
/// entry has the same colour wherever it is shown, and entries that share a picture differ.
int PictureHue(std::string_view name);

/// Hue in degrees, saturation and lightness from 0 to 1.
Colour ColourFromHsl(float hue, float saturation, float lightness);

}  // namespace Engine
