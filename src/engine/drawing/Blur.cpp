/*
 * Blurs an opaque picture on a coarse copy and dims it. Blurred shrinks the picture, runs
 * BlurAndTurn twice so that rows and then columns are softened, multiplies by the brightness and
 * scales the result back up. Each direction gets three passes of a running mean, which together
 * come close to a Gaussian blur.
 */
#include "engine/drawing/Canvas.h"
#include "engine/drawing/Pixels.h"

namespace Engine {
namespace {

/// The opaque picture with its rows blurred, and turned over its diagonal: twice gives the whole blur.
Bitmap BlurAndTurn(const Bitmap& bitmap, int radius) {
    const int length = bitmap.Width();
    Bitmap turned(bitmap.Height(), length);
    // Room for radius pixels before the row and radius + 1 after it: the last step of the window
    // still reads line[length + 2 * radius].
    std::vector<std::uint32_t> line(static_cast<std::size_t>(length + 2 * radius + 1));
    // Fixed-point reciprocal of the window's width: for radius 1 it is 21845, and a sum of 765
    // gives a mean of 255.
    const std::uint32_t share = 65536 / static_cast<std::uint32_t>(2 * radius + 1);
    std::vector<std::uint32_t> soft(static_cast<std::size_t>(length));
    for (int y = 0; y < bitmap.Height(); ++y) {
        std::copy_n(bitmap.Row(y), length, soft.begin());
        for (int pass = 0; pass < 3; ++pass) {
            // The edge repeats outwards.
            std::fill_n(line.begin(), radius, soft.front());
            std::copy(soft.begin(), soft.end(), line.begin() + radius);
            std::fill(line.begin() + radius + length, line.end(), soft.back());
            std::uint32_t red = 0;
            std::uint32_t green = 0;
            std::uint32_t blue = 0;
            for (int i = 0; i < 2 * radius + 1; ++i) {
                red += line[i] >> 16 & 0xFF;
                green += line[i] >> 8 & 0xFF;
                blue += line[i] & 0xFF;
            }
            for (int i = 0; i < length; ++i) {
                const auto mean = [share](std::uint32_t sum) { return (sum * share + 32768) >> 16; };
                soft[i] = 0xFF000000u | mean(red) << 16 | mean(green) << 8 | mean(blue);
                const std::uint32_t in = line[i + 2 * radius + 1];
                const std::uint32_t out = line[i];
                // The difference may wrap below zero, but unsigned addition wraps back, so the sum
                // stays exact.
                red += (in >> 16 & 0xFF) - (out >> 16 & 0xFF);
                green += (in >> 8 & 0xFF) - (out >> 8 & 0xFF);
                blue += (in & 0xFF) - (out & 0xFF);
            }
        }
        for (int x = 0; x < length; ++x)
            turned.Row(x)[y] = soft[x];
    }
    return turned;
}

/// Blurred pictures have no fine parts: a quarter of the pixels is enough in each direction.
constexpr int Coarser = 4;

}  // namespace

Bitmap Blurred(const Bitmap& picture, float deviation, float brightness) {
    // The blur runs on the small copy, so its deviation shrinks too: 8 becomes 2.
    const int radius = Pixels::BoxRadius(deviation / Coarser);
    const Bitmap small =
        picture.Resized(std::max(1, picture.Width() / Coarser), std::max(1, picture.Height() / Coarser));
    Bitmap soft = BlurAndTurn(BlurAndTurn(small, radius), radius);
    const auto light = static_cast<std::uint32_t>(std::lround(std::clamp(brightness, 0.0f, 1.0f) * 255));
    for (int y = 0; y < soft.Height(); ++y) {
        std::uint32_t* row = soft.Row(y);
        // Times may lower the alpha as well, so it is set to opaque again.
        for (int x = 0; x < soft.Width(); ++x)
            row[x] = Pixels::Times(row[x], light) | 0xFF000000u;
    }
    return soft.Resized(picture.Width(), picture.Height());
}

}  // namespace Engine
