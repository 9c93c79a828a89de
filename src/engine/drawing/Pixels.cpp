#include "engine/drawing/Pixels.h"

namespace Engine::Pixels {

void MixRows(std::uint32_t* row, const std::uint32_t* first, const std::uint32_t* second, int count, unsigned part) {
    // Byte by byte in 16 bits, which the compiler turns into a few wide instructions.
    auto* to = reinterpret_cast<std::uint8_t*>(row);
    const auto* from = reinterpret_cast<const std::uint8_t*>(first);
    const auto* other = reinterpret_cast<const std::uint8_t*>(second);
    const auto share = static_cast<std::uint16_t>(part);
    const auto rest = static_cast<std::uint16_t>(256 - part);
    for (int i = 0; i < count * 4; ++i) {
        const auto sum = static_cast<std::uint16_t>(from[i] * rest + other[i] * share + 128);
        to[i] = static_cast<std::uint8_t>(sum >> 8);
    }
}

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
