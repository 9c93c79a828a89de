#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Geometry.h"

/// Arithmetic on pre-multiplied 0xAARRGGBB pixels, for the sources of this folder.
namespace Engine::Pixels {

/// All four channels times alpha / 255, rounded.
inline std::uint32_t Times(std::uint32_t pixel, std::uint32_t alpha) {
    std::uint32_t low = (pixel & 0x00FF00FFu) * alpha + 0x00800080u;
    low = ((low + ((low >> 8) & 0x00FF00FFu)) >> 8) & 0x00FF00FFu;
    std::uint32_t high = ((pixel >> 8) & 0x00FF00FFu) * alpha + 0x00800080u;
    high = (high + ((high >> 8) & 0x00FF00FFu)) & 0xFF00FF00u;
    return low | high;
}

inline std::uint32_t Over(std::uint32_t below, std::uint32_t pixel) {
    return pixel + Times(below, 255 - (pixel >> 24));
}

inline std::uint32_t Pack(Colour colour) {
    const std::uint32_t straight =
        static_cast<std::uint32_t>(colour.r) << 16 | static_cast<std::uint32_t>(colour.g) << 8 | colour.b | 0xFF000000u;
    return Times(straight, colour.a);
}

/// Channel by channel.
inline std::uint32_t Multiply(std::uint32_t pixel, std::uint32_t tint) {
    const auto channel = [&](int shift) {
        const std::uint32_t product = ((pixel >> shift) & 0xFF) * ((tint >> shift) & 0xFF) + 128;
        return ((product + (product >> 8)) >> 8) << shift;
    };
    return channel(0) | channel(8) | channel(16) | channel(24);
}

/// From `first` (0) to `second` (256).
inline std::uint32_t Between(std::uint32_t first, std::uint32_t second, std::uint32_t part) {
    const std::uint32_t rest = 256 - part;
    const std::uint32_t low = ((first & 0x00FF00FFu) * rest + (second & 0x00FF00FFu) * part + 0x00800080u) >> 8;
    const std::uint32_t high = ((first >> 8) & 0x00FF00FFu) * rest + ((second >> 8) & 0x00FF00FFu) * part + 0x00800080u;
    return (low & 0x00FF00FFu) | (high & 0xFF00FF00u);
}

/// The box radius whose triple blur has this standard deviation.
inline int BoxRadius(float deviation) {
    return static_cast<int>(std::lround((std::sqrt(4 * deviation * deviation + 1) - 1) / 2));
}

/// Each pixel `Between` two rows.
void MixRows(std::uint32_t* row, const std::uint32_t* first, const std::uint32_t* second, int count, unsigned part);
/// Reads `pixels` smoothly from `place` on, in steps; both count in 65536ths of a pixel. The pixel after the last place
/// is read too.
void StretchRow(std::uint32_t* row, const std::uint32_t* pixels, int count, std::uint32_t place, std::uint32_t step);
/// A place in a bitmap, or a step through it, in 65536ths of a pixel.
struct FinePoint {
    std::int64_t x = 0;
    std::int64_t y = 0;
};
/// Reads a bitmap smoothly along a line in any direction. Its edges repeat outwards.
void SampleLine(std::uint32_t* row, const Bitmap& bitmap, int count, FinePoint place, FinePoint step);
/// Each pixel `Times` alpha.
void FadeRow(std::uint32_t* row, const std::uint32_t* pixels, int count, std::uint32_t alpha);
void BlendColour(std::uint32_t* row, int count, std::uint32_t colour);
void BlendRow(std::uint32_t* row, const std::uint32_t* pixels, int count, std::uint32_t alpha);
void BlendMask(std::uint32_t* row, const std::uint8_t* mask, int count, std::uint32_t colour);

}  // namespace Engine::Pixels
