#include "engine/drawing/Pixels.h"

namespace Engine::Pixels {

void BlendColour(std::uint32_t* row, int count, std::uint32_t colour) {
    const std::uint32_t rest = 255 - (colour >> 24);
    if (rest == 0) {
        std::fill_n(row, count, colour);
        return;
    }
    if (colour == 0) return;
    for (int i = 0; i < count; ++i)
        row[i] = colour + Times(row[i], rest);
}

void BlendRow(std::uint32_t* row, const std::uint32_t* pixels, int count, std::uint32_t alpha) {
    if (alpha == 255) {
        for (int i = 0; i < count; ++i) {
            const std::uint32_t pixel = pixels[i];
            if (pixel >= 0xFF000000u) {
                row[i] = pixel;
            } else if (pixel != 0) {
                row[i] = Over(row[i], pixel);
            }
        }
        return;
    }
    for (int i = 0; i < count; ++i) {
        if (pixels[i] != 0) row[i] = Over(row[i], Times(pixels[i], alpha));
    }
}

void BlendMask(std::uint32_t* row, const std::uint8_t* mask, int count, std::uint32_t colour) {
    const bool isOpaque = colour >= 0xFF000000u;
    for (int i = 0; i < count; ++i) {
        const std::uint32_t cover = mask[i];
        if (cover == 0) continue;
        row[i] = cover == 255 && isOpaque ? colour : Over(row[i], Times(colour, cover));
    }
}

}  // namespace Engine::Pixels
