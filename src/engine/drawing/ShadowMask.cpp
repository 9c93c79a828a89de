#include "engine/drawing/ShadowMask.h"

#include <array>
#include <map>

#include "engine/drawing/Path.h"

namespace Engine {
namespace {

/// From this blur on a cell is several pixels wide.
constexpr float SoftDeviation = 8;
constexpr int SoftStep = 4;
static_assert(SoftStep == 4, "Find shifts by two");
constexpr std::size_t MostMasks = 32;

/// Three box blurs come close to the bell curve.
void BlurLine(std::vector<float>& line, std::vector<float>& room, int radius) {
    const int length = static_cast<int>(line.size());
    const float share = 1 / static_cast<float>(2 * radius + 1);
    for (int pass = 0; pass < 3; ++pass) {
        float sum = 0;
        for (int i = 0; i <= std::min(radius, length - 1); ++i)
            sum += line[i];
        for (int i = 0; i < length; ++i) {
            room[i] = sum * share;
            if (i + radius + 1 < length) sum += line[i + radius + 1];
            if (i - radius >= 0) sum -= line[i - radius];
        }
        line.swap(room);
    }
}

}  // namespace

const ShadowMask& ShadowMask::Get(Size size, const Corners& corners, float deviation) {
    using Key = std::array<int, 8>;
    static std::map<Key, ShadowMask> masks;
    const int step = deviation >= SoftDeviation ? SoftStep : 1;
    const int radius = std::max(1, Pixels::BoxRadius(deviation / static_cast<float>(step)));
    const int margin = 3 * radius + 1;
    const auto least = [&](float length, float first, float second) {
        const int cells = static_cast<int>(std::ceil((first + second) / static_cast<float>(step))) + 2 * margin + 2;
        return std::min(static_cast<int>(std::lround(length)), cells * step);
    };
    const int width = least(size.width, std::max(corners.topLeft, corners.bottomLeft),
                            std::max(corners.topRight, corners.bottomRight));
    const int height = least(size.height, std::max(corners.topLeft, corners.topRight),
                             std::max(corners.bottomLeft, corners.bottomRight));
    const auto whole = [](float value) { return static_cast<int>(std::lround(value)); };
    const Key key{width,
                  height,
                  step,
                  radius,
                  whole(corners.topLeft),
                  whole(corners.topRight),
                  whole(corners.bottomRight),
                  whole(corners.bottomLeft)};
    if (const auto found = masks.find(key); found != masks.end()) return found->second;
    if (masks.size() >= MostMasks) masks.clear();
    ShadowMask& mask = masks[key];
    mask._step = step;
    mask._margin = margin;
    mask._shapeWidth = width;
    mask._shapeHeight = height;
    mask.Build({static_cast<float>(width), static_cast<float>(height)}, corners, radius);
    return mask;
}

void ShadowMask::Build(Size size, const Corners& corners, int radius) {
    const float scale = 1 / static_cast<float>(_step);
    _width = static_cast<int>(std::ceil(size.width * scale)) + 2 * _margin;
    _height = static_cast<int>(std::ceil(size.height * scale)) + 2 * _margin;
    std::vector<float> cover(static_cast<std::size_t>(_width) * static_cast<std::size_t>(_height));
    const auto margin = static_cast<float>(_margin);
    Path path(Matrix::Translation({margin, margin}) * Matrix::Scaling(scale, scale));
    path.AddRounded({0, 0, size.width, size.height}, corners);
    path.Scan({0, 0, _width, _height}, [&](int y, int x, int count, int covered) {
        std::fill_n(cover.begin() + static_cast<std::ptrdiff_t>(y) * _width + x, count, static_cast<float>(covered));
    });

    std::vector<float> line(static_cast<std::size_t>(_width));
    std::vector<float> room(line.size());
    for (int y = 0; y < _height; ++y) {
        const auto row = cover.begin() + static_cast<std::ptrdiff_t>(y) * _width;
        std::copy_n(row, _width, line.begin());
        BlurLine(line, room, radius);
        std::copy(line.begin(), line.end(), row);
    }
    line.resize(static_cast<std::size_t>(_height));
    room.resize(line.size());
    _cells.resize(cover.size());
    for (int x = 0; x < _width; ++x) {
        for (int y = 0; y < _height; ++y)
            line[y] = cover[static_cast<std::size_t>(y) * _width + x];
        BlurLine(line, room, radius);
        for (int y = 0; y < _height; ++y) {
            _cells[static_cast<std::size_t>(y) * _width + x] =
                static_cast<std::uint8_t>(std::clamp(std::lround(line[y]), 0l, 255l));
        }
    }
}

ShadowMask::Place ShadowMask::Find(int pixel, int stretched, int cells) const {
    // The middle stands for all that the shape is longer than the mask.
    const int middle = cells * _step / 2;
    if (pixel >= middle) pixel = std::max(middle, pixel - stretched);
    if (_step == 1) return {std::clamp(pixel, 0, cells - 1), 0};
    // In 256ths of a cell, from the middle of the first one.
    const int place = std::clamp(((2 * pixel + 1) * 128 >> 2) - 128, 0, (cells - 1) * 256);
    return {place >> 8, static_cast<std::uint32_t>(place & 255)};
}

void ShadowMask::Read(int x, int y, int count, Size size, std::uint8_t* cover) const {
    const int moreWidth = static_cast<int>(size.width) - _shapeWidth;
    const int moreHeight = static_cast<int>(size.height) - _shapeHeight;
    const Place row = Find(y, moreHeight, _height);
    const std::uint8_t* upper = _cells.data() + static_cast<std::size_t>(row.cell) * _width;
    const std::uint8_t* lower = row.cell + 1 < _height ? upper + _width : upper;
    const auto mix = [&](int cell) { return upper[cell] * (256 - row.part) + lower[cell] * row.part; };
    // Neighbouring pixels mostly lie between the same two cells.
    int last = -1;
    std::uint32_t left = 0;
    std::uint32_t right = 0;
    for (int i = 0; i < count; ++i) {
        const Place column = Find(x + i, moreWidth, _width);
        if (column.cell != last) {
            last = column.cell;
            left = mix(last);
            right = mix(std::min(last + 1, _width - 1));
        }
        cover[i] = static_cast<std::uint8_t>((left * (256 - column.part) + right * column.part + 32768) >> 16);
    }
}

}  // namespace Engine
