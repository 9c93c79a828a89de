/*
 * Derives a steady card hue from a name by hashing it, and converts hue, saturation and lightness
 * to an opaque colour.
 */
#include "engine/drawing/PictureHue.h"

#include <cmath>
#include <cstdint>

namespace Engine {

int PictureHue(std::string_view name) {
    std::uint32_t hash = 2166136261u;  // FNV-1a
    for (const char c : name)
        hash = (hash ^ static_cast<std::uint8_t>(c)) * 16777619u;
    // Hues from 45 to 104 turn muddy when they are as dark as a card.
    const int hue = static_cast<int>(hash % 300);
    // The 300 hash values skip the muddy range: 44 stays 44, 45 becomes 105 and 299 becomes 359.
    return hue < 45 ? hue : hue + 60;
}

Colour ColourFromHsl(float hue, float saturation, float lightness) {
    const float reach = saturation * std::min(lightness, 1 - lightness);
    const auto channel = [&](float offset) {
        const float place = std::fmod(offset + hue / 30, 12.0f);
        const float value = lightness - reach * std::clamp(std::min(place - 3, 9 - place), -1.0f, 1.0f);
        return static_cast<std::uint8_t>(std::lround(value * 255));
    };
    return {channel(0), channel(8), channel(4), 255};
}

}  // namespace Engine
