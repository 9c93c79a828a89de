/*
 * Scales, fades and blends rows of pixels whose colours are already multiplied by their alpha,
 * which sits in the top byte. Most functions work on four pixels at a time and finish the
 * remaining ones singly with the same arithmetic, so a row's length does not show in its colours.
 * Scaling reads positions as fixed-point numbers with 16 fractional bits, of which the upper 8
 * serve as the mixing share.
 */
#include "engine/drawing/Pixels.h"

#include <cstring>

namespace Engine::Pixels {
namespace {

// Four pixels at once, in the wide registers that every phone and desktop has. The results are those of the functions
// for one pixel.
constexpr int Lanes = 4;
using Four = std::uint32_t __attribute__((vector_size(16)));
/// Two of the four channels of each.
using Channels = std::uint16_t __attribute__((vector_size(16)));

[[gnu::always_inline]] inline Four Load(const std::uint32_t* pixels) {
    // Copying works at any address, whereas reading through a vector pointer would need one
    // divisible by 16.
    Four four;
    std::memcpy(&four, pixels, sizeof(four));
    return four;
}
[[gnu::always_inline]] inline void Store(std::uint32_t* pixels, Four four) {
    std::memcpy(pixels, &four, sizeof(four));
}
/// A number for each pixel as one for both of its channels.
[[gnu::always_inline]] inline Channels Spread(Four numbers) {
    return Channels(numbers | numbers << 16);
}

// Multiplies by alpha / 255, rounded, without dividing. For 200 and 128: 25600 + 128 = 25728, plus
// its own upper byte 100 is 25828, and the upper byte of that is 100. The largest sum, 65153 +
// 254, still fits in 16 bits. `high` leaves its results in the upper bytes, where they belong.
[[gnu::always_inline]] inline Four TimesFour(Four pixels, Channels alpha) {
    const Channels low = (Channels(pixels) & 0xFF) * alpha + 128;
    const Channels high = (Channels(pixels) >> 8) * alpha + 128;
    return Four((low + (low >> 8)) >> 8 | ((high + (high >> 8)) & 0xFF00));
}

// The part runs from 0 to 255 out of 256, so the second pixel is never reached fully. From 10 to
// 50 at 64: 1920 + 3200 + 128 = 5248, whose upper byte is 20.
[[gnu::always_inline]] inline Four BetweenFour(Four first, Four second, Channels part) {
    const Channels rest = 256 - part;
    const Channels low = (Channels(first) & 0xFF) * rest + (Channels(second) & 0xFF) * part + 128;
    const Channels high = (Channels(first) >> 8) * rest + (Channels(second) >> 8) * part + 128;
    return Four(low >> 8 | (high & 0xFF00));
}

}  // namespace

void MixRows(std::uint32_t* row, const std::uint32_t* first, const std::uint32_t* second, int count, unsigned part) {
    const Channels parts = Spread(Four{} + part);
    int i = 0;
    for (; i + Lanes <= count; i += Lanes)
        Store(row + i, BetweenFour(Load(first + i), Load(second + i), parts));
    for (; i < count; ++i)
        row[i] = Between(first[i], second[i], part);
}

// With a step of 0x8000 each source pixel serves two places. The pixel after the last one read is
// needed too, so `pixels` must reach one further than the last place.
void StretchRow(std::uint32_t* row, const std::uint32_t* pixels, int count, std::uint32_t place, std::uint32_t step) {
    Four places = place + Four{0, 1, 2, 3} * step;
    int i = 0;
    for (; i + Lanes <= count; i += Lanes, place += Lanes * step, places += Lanes * step) {
        const std::uint32_t* a = pixels + (place >> 16);
        const std::uint32_t* d = pixels + ((place + 3 * step) >> 16);
        const Channels parts = Spread(places >> 8 & 0xFF);
        // Near its own size, most of a picture is read pixel by pixel.
        if (d - a == 3) {
            // With equal steps, a fourth pixel three after the first means that the two between
            // are neighbours as well, so one load fetches all four.
            Store(row + i, BetweenFour(Load(a), Load(a + 1), parts));
            continue;
        }
        const std::uint32_t* b = pixels + ((place + step) >> 16);
        const std::uint32_t* c = pixels + ((place + 2 * step) >> 16);
        Store(row + i, BetweenFour(Four{a[0], b[0], c[0], d[0]}, Four{a[1], b[1], c[1], d[1]}, parts));
    }
    for (; i < count; ++i, place += step)
        row[i] = Between(pixels[place >> 16], pixels[(place >> 16) + 1], place >> 8 & 0xFF);
}

void SampleLine(std::uint32_t* row, const Bitmap& bitmap, int count, FinePoint place, FinePoint step) {
    // The bitmap must not be empty, or these would be -1 and the clamping range invalid. Places
    // outside take the nearest edge pixel.
    const std::int64_t right = bitmap.Width() - 1;
    const std::int64_t bottom = bitmap.Height() - 1;
    const auto inside = [](std::int64_t at, std::int64_t last) {
        return static_cast<int>(std::clamp<std::int64_t>(at, 0, last));
    };
    const auto part = [](std::int64_t at) { return Channels{} + static_cast<std::uint16_t>(at >> 8 & 0xFF); };
    for (int i = 0; i < count; ++i, place.x += step.x, place.y += step.y) {
        const std::uint32_t* upper = bitmap.Row(inside(place.y >> 16, bottom));
        const std::uint32_t* lower = bitmap.Row(inside((place.y >> 16) + 1, bottom));
        const int left = inside(place.x >> 16, right);
        const int next = inside((place.x >> 16) + 1, right);
        // Lane 0 mixes the upper line sideways and lane 1 the lower; the next step mixes these two
        // downwards into lane 0.
        const Four lines = BetweenFour(Four{upper[left], lower[left]}, Four{upper[next], lower[next]}, part(place.x));
        row[i] = BetweenFour(lines, Four{lines[1]}, part(place.y))[0];
    }
}

void FadeRow(std::uint32_t* row, const std::uint32_t* pixels, int count, std::uint32_t alpha) {
    const Channels alphas = Spread(Four{} + alpha);
    int i = 0;
    for (; i + Lanes <= count; i += Lanes)
        Store(row + i, TimesFour(Load(pixels + i), alphas));
    for (; i < count; ++i)
        row[i] = Times(pixels[i], alpha);
}

void BlendColour(std::uint32_t* row, int count, std::uint32_t colour) {
    // What shows through of the row. No channel of the colour may exceed its alpha: at alpha 128,
    // 255 fades to 127, and 127 + 128 just fits, while more would carry into the next channel.
    const std::uint32_t rest = 255 - (colour >> 24);
    if (colour == 0) return;
    const Channels rests = Spread(Four{} + rest);
    int i = 0;
    for (; i + Lanes <= count; i += Lanes)
        Store(row + i, rest == 0 ? Four{} + colour : colour + TimesFour(Load(row + i), rests));
    for (; i < count; ++i)
        row[i] = Over(row[i], colour);
}

void BlendRow(std::uint32_t* row, const std::uint32_t* pixels, int count, std::uint32_t alpha) {
    const Channels alphas = Spread(Four{} + alpha);
    int i = 0;
    for (; i + Lanes <= count; i += Lanes) {
        Four four = Load(pixels + i);
        // Most of a picture is clear or opaque.
        if ((pixels[i] | pixels[i + 1] | pixels[i + 2] | pixels[i + 3]) == 0) continue;
        // The bits common to all four reach this value only if each alpha is 255; then nothing of
        // the row shows through.
        if (alpha == 255 && (pixels[i] & pixels[i + 1] & pixels[i + 2] & pixels[i + 3]) >= 0xFF000000u) {
            Store(row + i, four);
            continue;
        }
        if (alpha != 255) four = TimesFour(four, alphas);
        // Inverting the pixel makes its top byte 255 - alpha, the share of the row that remains.
        Store(row + i, four + TimesFour(Load(row + i), Spread(~four >> 24)));
    }
    for (; i < count; ++i)
        row[i] = Over(row[i], Times(pixels[i], alpha));
}

void BlendMask(std::uint32_t* row, const std::uint8_t* mask, int count, std::uint32_t colour) {
    // Only an opaque colour under full cover may replace the pixel outright; otherwise the cover
    // first thins the colour.
    const bool isOpaque = colour >= 0xFF000000u;
    for (int i = 0; i < count; ++i) {
        const std::uint32_t cover = mask[i];
        if (cover == 0) continue;
        row[i] = cover == 255 && isOpaque ? colour : Over(row[i], Times(colour, cover));
    }
}

}  // namespace Engine::Pixels
