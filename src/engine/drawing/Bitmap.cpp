#include "engine/drawing/Bitmap.h"

#include <SDL_image.h>
#include <cstring>
#include <fstream>

#include "engine/drawing/Pixels.h"

namespace Engine {
namespace {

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
    int first = 0;
    std::vector<std::uint32_t> weights;
};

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
            const auto weight = std::min(left, static_cast<std::uint32_t>(std::lround(covered / step * 65536)));
            share.weights.push_back(weight);
            left -= weight;
        }
        share.weights.front() += left;
    }
    return shares;
}

}  // namespace

Bitmap::Bitmap(int width, int height)
    : _width(std::max(0, width)),
      _height(std::max(0, height)),
      _pixels(static_cast<std::size_t>(_width) * static_cast<std::size_t>(_height)) {}

Colour Bitmap::At(int x, int y) const {
    if (x < 0 || y < 0 || x >= _width || y >= _height) return Colour::Clear();
    return Straight(Row(y)[x]);
}

void Bitmap::FindOpaque() {
    _isOpaque = !_pixels.empty() &&
                std::all_of(_pixels.begin(), _pixels.end(), [](std::uint32_t pixel) { return pixel >= 0xFF000000u; });
}

Bitmap Bitmap::Resized(int width, int height) const {
    if (width <= 0 || height <= 0 || IsEmpty()) return {};
    if (width == _width && height == _height) return *this;
    Bitmap result(width, height);
    if (width > _width || height > _height) {
        for (int y = 0; y < height; ++y) {
            const float sourceY = std::clamp((y + 0.5f) * _height / height - 0.5f, 0.0f, _height - 1.0f);
            const int top = static_cast<int>(sourceY);
            const auto partY = static_cast<std::uint32_t>((sourceY - top) * 256);
            const std::uint32_t* upper = Row(top);
            const std::uint32_t* lower = Row(std::min(top + 1, _height - 1));
            std::uint32_t* row = result.Row(y);
            for (int x = 0; x < width; ++x) {
                const float sourceX = std::clamp((x + 0.5f) * _width / width - 0.5f, 0.0f, _width - 1.0f);
                const int left = static_cast<int>(sourceX);
                const int right = std::min(left + 1, _width - 1);
                const auto partX = static_cast<std::uint32_t>((sourceX - left) * 256);
                row[x] = Pixels::Between(Pixels::Between(upper[left], upper[right], partX),
                                         Pixels::Between(lower[left], lower[right], partX), partY);
            }
        }
    } else {
        const std::vector<Share> columns = Shares(_width, width);
        const std::vector<Share> rows = Shares(_height, height);
        std::vector<std::uint64_t> sums(static_cast<std::size_t>(width) * 4);
        for (int y = 0; y < height; ++y) {
            std::fill(sums.begin(), sums.end(), 0);
            for (std::size_t k = 0; k < rows[y].weights.size(); ++k) {
                const std::uint64_t weight = rows[y].weights[k];
                const std::uint32_t* source = Row(rows[y].first + static_cast<int>(k));
                for (int x = 0; x < width; ++x) {
                    const std::uint32_t* pixels = source + columns[x].first;
                    std::uint64_t channels[4] = {};
                    for (std::size_t i = 0; i < columns[x].weights.size(); ++i) {
                        const std::uint64_t part = columns[x].weights[i];
                        for (int c = 0; c < 4; ++c)
                            channels[c] += part * ((pixels[i] >> (8 * c)) & 0xFF);
                    }
                    for (int c = 0; c < 4; ++c)
                        sums[x * 4 + c] += channels[c] * weight;
                }
            }
            std::uint32_t* row = result.Row(y);
            for (int x = 0; x < width; ++x) {
                for (int c = 0; c < 4; ++c) {
                    row[x] |= static_cast<std::uint32_t>((sums[x * 4 + c] + (1ull << 31)) >> 32) << (8 * c);
                }
            }
        }
    }
    result._isOpaque = _isOpaque;
    return result;
}

Bitmap Bitmap::FromRgba(int width, int height, std::span<const std::uint8_t> bytes) {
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
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> surface(
        SDL_CreateRGBSurfaceWithFormatFrom(rgba.data(), _width, _height, 32, _width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    if (!surface) return {};
    // Room for pixels that do not compress, and the file's own parts.
    std::vector<std::uint8_t> file(rgba.size() + rgba.size() / 8 + 65536);
    SDL_RWops* stream = SDL_RWFromMem(file.data(), static_cast<int>(file.size()));
    if (!stream) return {};
    const bool isWritten = IMG_SavePNG_RW(surface.get(), stream, 0) == 0;
    const Sint64 length = SDL_RWtell(stream);
    SDL_RWclose(stream);
    file.resize(isWritten && length > 0 ? static_cast<std::size_t>(length) : 0);
    return file;
}

bool Bitmap::SavePng(const std::filesystem::path& file) const {
    const std::vector<std::uint8_t> bytes = ToPng();
    if (bytes.empty()) return false;
    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    stream.close();
    return stream.good();
}

}  // namespace Engine
