/*
 * Stores pictures as 32-bit pixels, with alpha in the top byte and the colours multiplied by it,
 * and converts them to other sizes, RGBA bytes and PNG data. At and ToRgba undo the multiplication
 * through Straight. Resizing works on the multiplied values as they are, so transparent pixels add
 * no colour to their neighbours. SavePng builds on ToPng, and that on ToRgba.
 */
#include "engine/drawing/Bitmap.h"

#include <SDL_image.h>
#include <cstring>
#include <fstream>

#include "engine/drawing/Pixels.h"

namespace Engine {
namespace {

// Divides by alpha, rounded to the nearest: a stored 64 at alpha 128 gives (64 * 255 + 64) / 128 =
// 128. The limit of 255 catches a channel larger than its alpha, and alpha 0 must leave early
// because it cannot be divided by.
Colour Straight(std::uint32_t pixel) {
    const std::uint32_t alpha = pixel >> 24;
    if (alpha == 0) return Colour::Clear();
    const auto channel = [&](int shift) {
        return static_cast<std::uint8_t>(std::min(255u, (((pixel >> shift) & 0xFF) * 255 + alpha / 2) / alpha));
    };
    return {channel(16), channel(8), channel(0), static_cast<std::uint8_t>(alpha)};
}

/// One direction of an area average: each new pixel is the mean of the old ones that it covers.
struct Share {
    // The old pixel that the first weight belongs to; the next weights belong to the pixels after
    // it. Together they make exactly 65536.
    int first = 0;
    std::vector<std::uint32_t> weights;
};

// From 3 pixels to 2, each new one covers 1.5 old ones: the first gets the weights 43691 and
// 21845, the second 21845 and 43691.
std::vector<Share> Shares(int from, int to) {
    std::vector<Share> shares(to);
    const double step = static_cast<double>(from) / to;
    for (int i = 0; i < to; ++i) {
        const double start = i * step;
        const double end = std::min<double>(from, start + step);
        Share& share = shares[i];
        share.first = static_cast<int>(start);
        std::uint32_t left = 65536;
        for (int k = share.first; k < end && k < from; ++k) {
            const double covered = std::min<double>(end, k + 1) - std::max<double>(start, k);
            // Never more than what is left, or the unsigned remainder would wrap around.
            const auto weight = std::min(left, static_cast<std::uint32_t>(std::lround(covered / step * 65536)));
            share.weights.push_back(weight);
            left -= weight;
        }
        // Rounding can leave a rest: from 3 pixels to 1, three weights of 21845 make 65535. The
        // first weight takes the missing 1, so an even area keeps its exact value.
        share.weights.front() += left;
    }
    return shares;
}

/// The two old pixels that a new one lies between, when a picture grows.
struct Step {
    int first = 0;
    int second = 0;
    // How far the place lies from the first towards the second, in 256ths: 0 to 255.
    std::uint32_t part = 0;
};

std::vector<Step> Steps(int from, int to) {
    std::vector<Step> steps(to);
    for (int i = 0; i < to; ++i) {
        // Lines up the centres of the pixels. From 2 to 4 the places are -0.25, 0.25, 0.75 and
        // 1.25; the outer two are clamped to 0 and 1, so the border repeats the edge pixel.
        const double place = std::clamp((i + 0.5) * from / to - 0.5, 0.0, from - 1.0);
        const int first = static_cast<int>(place);
        steps[i] = {first, std::min(first + 1, from - 1), static_cast<std::uint32_t>((place - first) * 256)};
    }
    return steps;
}

}  // namespace

// Negative sizes become 0. The pixel count is computed from the members, so they must be declared
// before the pixels.
Bitmap::Bitmap(int width, int height)
    : _width(std::max(0, width)),
      _height(std::max(0, height)),
      _pixels(static_cast<std::size_t>(_width) * static_cast<std::size_t>(_height)) {}

Colour Bitmap::At(int x, int y) const {
    if (x < 0 || y < 0 || x >= _width || y >= _height) return Colour::Clear();
    return Straight(Row(y)[x]);
}

void Bitmap::FindOpaque() {
    // With alpha in the top byte, a pixel of at least 0xFF000000 has alpha 255 whatever its
    // colours. The check for emptiness is needed because all_of is true for no pixels.
    _isOpaque = !_pixels.empty() &&
                std::all_of(_pixels.begin(), _pixels.end(), [](std::uint32_t pixel) { return pixel >= 0xFF000000u; });
}

Bitmap Bitmap::Resized(int width, int height) const {
    if (width <= 0 || height <= 0 || IsEmpty()) return {};
    if (width == _width && height == _height) return *this;
    Bitmap result(width, height);
    ResizeInto(result);
    return result;
}

// The size of the result chooses the method: if either side grows, both directions are
// interpolated, otherwise both are averaged. If one of the bitmaps is empty, the result stays
// untouched.
void Bitmap::ResizeInto(Bitmap& result) const {
    const int width = result.Width();
    const int height = result.Height();
    if (IsEmpty() || result.IsEmpty()) return;
    if (width > _width || height > _height) {
        const std::vector<Step> columns = Steps(_width, width);
        const std::vector<Step> rows = Steps(_height, height);
        std::vector<std::uint32_t> mixed(static_cast<std::size_t>(_width));
        for (int y = 0; y < height; ++y) {
            // Mixes two old rows into one of the old width first, so the loop across needs to read
            // only that one.
            Pixels::MixRows(mixed.data(), Row(rows[y].first), Row(rows[y].second), _width, rows[y].part);
            std::uint32_t* row = result.Row(y);
            for (int x = 0; x < width; ++x) {
                row[x] = Pixels::Between(mixed[columns[x].first], mixed[columns[x].second], columns[x].part);
            }
        }
    } else {
        const std::vector<Share> columns = Shares(_width, width);
        const std::vector<Share> rows = Shares(_height, height);
        // Rows first: whole rows of bytes add up fast.
        std::vector<std::uint32_t> sums(static_cast<std::size_t>(_width) * 4);
        std::vector<std::uint8_t> bytes(sums.size());
        for (int y = 0; y < height; ++y) {
            std::fill(sums.begin(), sums.end(), 0);
            for (std::size_t k = 0; k < rows[y].weights.size(); ++k) {
                // The weights of a row add up to 65536, so a sum reaches at most 255 * 65536 =
                // 16711680 and fits into 32 bits.
                const std::uint32_t weight = rows[y].weights[k];
                std::memcpy(bytes.data(), Row(rows[y].first + static_cast<int>(k)), bytes.size());
                for (std::size_t i = 0; i < bytes.size(); ++i)
                    sums[i] += weight * bytes[i];
            }
            std::uint32_t* row = result.Row(y);
            for (int x = 0; x < width; ++x) {
                const std::uint32_t* sum = sums.data() + static_cast<std::size_t>(columns[x].first) * 4;
                // The second weighting brings the values up to 255 * 2^32, which needs 64 bits.
                std::uint64_t channels[4] = {};
                for (const std::uint64_t weight : columns[x].weights) {
                    for (int c = 0; c < 4; ++c)
                        channels[c] += weight * sum[c];
                    sum += 4;
                }
                std::uint8_t mean[4];
                // Both weightings together scaled by 2^32; adding half of that before the shift
                // rounds to the nearest.
                for (int c = 0; c < 4; ++c)
                    mean[c] = static_cast<std::uint8_t>((channels[c] + (1ull << 31)) >> 32);
                // The bytes were summed in memory order and go back in the same order, so the
                // averaging need not know which channel is which.
                std::memcpy(row + x, mean, 4);
            }
        }
    }
    // Taken over without a scan: the averaging weights add up to the whole, so an alpha of 255
    // stays 255.
    result._isOpaque = _isOpaque;
}

Bitmap Bitmap::FromRgba(int width, int height, std::span<const std::uint8_t> bytes) {
    // Divides instead of multiplying the sides, which could overflow. For 10 by 10 pixels, 399
    // bytes give 399 / 4 / 10 = 9 rows and are refused; surplus bytes are ignored.
    if (width <= 0 || height <= 0 ||
        bytes.size() / 4 / static_cast<std::size_t>(width) < static_cast<std::size_t>(height)) {
        return {};
    }
    Bitmap bitmap(width, height);
    const std::uint8_t* byte = bytes.data();
    for (std::uint32_t& pixel : bitmap._pixels) {
        pixel = Pixels::Pack({byte[0], byte[1], byte[2], byte[3]});
        byte += 4;
    }
    bitmap.FindOpaque();
    return bitmap;
}

std::vector<std::uint8_t> Bitmap::ToRgba() const {
    std::vector<std::uint8_t> bytes;
    bytes.reserve(_pixels.size() * 4);
    for (const std::uint32_t pixel : _pixels) {
        const Colour colour = Straight(pixel);
        bytes.insert(bytes.end(), {colour.r, colour.g, colour.b, colour.a});
    }
    return bytes;
}

std::vector<std::uint8_t> Bitmap::ToPng() const {
    if (IsEmpty()) return {};
    std::vector<std::uint8_t> rgba = ToRgba();
    // The surface only borrows the bytes, so they must outlive it.
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> surface(
        SDL_CreateRGBSurfaceWithFormatFrom(rgba.data(), _width, _height, 32, _width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    if (!surface) return {};
    // Room for pixels that do not compress, and the file's own parts.
    std::vector<std::uint8_t> file(rgba.size() + rgba.size() / 8 + 65536);
    SDL_RWops* stream = SDL_RWFromMem(file.data(), static_cast<int>(file.size()));
    if (!stream) return {};
    // The 0 leaves the stream open, because its position is read next as the length of the file.
    const bool isWritten = IMG_SavePNG_RW(surface.get(), stream, 0) == 0;
    const Sint64 length = SDL_RWtell(stream);
    SDL_RWclose(stream);
    file.resize(isWritten && length > 0 ? static_cast<std::size_t>(length) : 0);
    return file;
}

bool Bitmap::SavePng(const std::filesystem::path& file) const {
    const std::vector<std::uint8_t> bytes = ToPng();
    // Checked before the file is opened, since opening would already empty an existing one.
    if (bytes.empty()) return false;
    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    // Closing writes out what is still buffered, so a failure there also shows in the result.
    stream.close();
    return stream.good();
}

}  // namespace Engine
