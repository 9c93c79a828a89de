#pragma once

#include <array>
#include <cstdint>
#include <numbers>
#include <optional>
#include <vector>

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Fill.h"
#include "engine/drawing/Pixels.h"

/// What `Canvas` paints its shapes with.
namespace Engine {

/// Gives the colours of a run of pixels.
class Shader {
public:
    virtual ~Shader() = default;
    /// The run's only colour, if it has just one.
    virtual std::optional<std::uint32_t> Single(int /*y*/) const { return std::nullopt; }
    /// Pre-multiplied colours; may return a row of its own instead of filling `room`.
    virtual const std::uint32_t* Row(int x, int y, int count, std::uint32_t* room) const = 0;
};

class SolidShader final : public Shader {
public:
    explicit SolidShader(Colour colour) : _colour(Pixels::Pack(colour)) {}
    std::optional<std::uint32_t> Single(int) const override { return _colour; }
    const std::uint32_t* Row(int, int, int count, std::uint32_t* room) const override {
        std::fill_n(room, count, _colour);
        return room;
    }

private:
    std::uint32_t _colour;
};

class GradientShader final : public Shader {
public:
    GradientShader(const Fill& fill, const Rect& rect, const Matrix& fromPixels)
        : _isRadial(fill.GetKind() == Fill::Kind::Radial) {
        for (int i = 0; i < Steps; ++i) {
            const std::array<float, 4> colour = fill.FineAt((static_cast<float>(i) + 0.5f) / Steps);
            for (int c = 0; c < 4; ++c) {
                const float channel = c == 3 ? colour[3] : colour[2 - c] * colour[3] / 255;
                _colours[i] |= static_cast<std::uint64_t>(channel * 256) << (16 * c);
            }
        }
        const Point centre = rect.Centre();
        if (_isRadial) {
            const float radius = std::max(0.001f, std::min(rect.width, rect.height) / 2);
            _across = Matrix::Scaling(1 / radius, 1 / radius) * Matrix::Translation(Point() - centre) * fromPixels;
            return;
        }
        const float angle = fill.Degrees() * std::numbers::pi_v<float> / 180;
        const Point along{std::sin(angle), -std::cos(angle)};
        const float length = std::max(0.001f, std::abs(along.x) * rect.width + std::abs(along.y) * rect.height);
        // place = dot(point - centre, along) / length + 1/2, as one linear function of the pixel.
        const auto dot = [&](float x, float y) { return (x * along.x + y * along.y) / length; };
        _across = {dot(fromPixels.a, fromPixels.b),
                   0,
                   dot(fromPixels.c, fromPixels.d),
                   0,
                   dot(fromPixels.tx - centre.x, fromPixels.ty - centre.y) + 0.5f,
                   0};
        if (std::abs(_across.a) < 1e-6f) _across.a = 0;
    }

    const std::uint32_t* Row(int x, int y, int count, std::uint32_t* room) const override {
        const std::uint8_t* pattern = Pattern[y & 3];
        if (!_isRadial && _across.a == 0) {
            const std::uint64_t colour = Look(_across.c * (static_cast<float>(y) + 0.5f) + _across.tx);
            std::uint32_t pixels[4];
            for (int i = 0; i < 4; ++i)
                pixels[i] = Round(colour, pattern[(x + i) & 3]);
            for (int i = 0; i < count; ++i)
                room[i] = pixels[i & 3];
            return room;
        }
        for (int i = 0; i < count; ++i) {
            const Point place = _across.Apply({static_cast<float>(x + i) + 0.5f, static_cast<float>(y) + 0.5f});
            room[i] = Round(Look(_isRadial ? place.Length() : place.x), pattern[(x + i) & 3]);
        }
        return room;
    }

private:
    static constexpr int Steps = 512;
    /// Dark gradients have few steps of colour. Neighbouring pixels round at different levels, so no stripes show.
    static constexpr std::uint8_t Pattern[4][4] = {
        {8, 136, 40, 168}, {200, 72, 232, 104}, {56, 184, 24, 152}, {248, 120, 216, 88}};

    std::uint64_t Look(float place) const {
        return _colours[std::clamp(static_cast<int>(place * Steps), 0, Steps - 1)];
    }

    static std::uint32_t Round(std::uint64_t colour, std::uint64_t level) {
        std::uint64_t pixel = (colour + level * 0x0001000100010001u) >> 8 & 0x00FF00FF00FF00FFu;
        pixel = (pixel | pixel >> 8) & 0x0000FFFF0000FFFFu;
        return static_cast<std::uint32_t>(pixel | pixel >> 16);
    }

    bool _isRadial;
    Matrix _across;
    /// Pre-multiplied, 16 bits a channel.
    std::array<std::uint64_t, Steps> _colours{};
};

class BitmapShader final : public Shader {
public:
    /// `toBitmap` maps pixels of the target to pixels of the bitmap.
    BitmapShader(const Bitmap& bitmap, const Matrix& toBitmap, Colour tint)
        : _bitmap(bitmap), _toBitmap(toBitmap), _tint(Pixels::Pack(tint)) {
        const bool isWhole = std::abs(toBitmap.a - 1) < 1e-5f && std::abs(toBitmap.d - 1) < 1e-5f &&
                             std::abs(toBitmap.b) + std::abs(toBitmap.c) < 1e-5f;
        const float x = std::round(toBitmap.tx);
        const float y = std::round(toBitmap.ty);
        _isShifted = isWhole && std::abs(x - toBitmap.tx) + std::abs(y - toBitmap.ty) < 0.01f;
        _shiftX = static_cast<int>(std::clamp(x, -1e6f, 1e6f));
        _shiftY = static_cast<int>(std::clamp(y, -1e6f, 1e6f));
    }

    const std::uint32_t* Row(int x, int y, int count, std::uint32_t* room) const override {
        const std::uint32_t* row = room;
        if (_isShifted) {
            const int left = x + _shiftX;
            const int top = y + _shiftY;
            const bool isInside = left >= 0 && top >= 0 && top < _bitmap.Height() && left + count <= _bitmap.Width();
            if (isInside) {
                row = _bitmap.Row(top) + left;
            } else {
                for (int i = 0; i < count; ++i)
                    room[i] = Pixel(left + i, top);
            }
        } else {
            Sample(x, y, count, room);
        }
        if (_tint == 0xFFFFFFFFu) return row;
        const std::uint32_t alpha = _tint >> 24;
        if (_tint == alpha * 0x01010101u) {
            Pixels::FadeRow(room, row, count, alpha);
        } else {
            for (int i = 0; i < count; ++i)
                room[i] = row[i] == 0 ? 0 : Pixels::Multiply(row[i], _tint);
        }
        return room;
    }

private:
    /// Smoothly between four pixels, counted in 65536ths.
    void Sample(int x, int y, int count, std::uint32_t* room) const {
        const Point first = _toBitmap.Apply({static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f});
        const auto fine = [](float value) { return static_cast<std::int64_t>(value * 65536); };
        const std::int64_t placeX = fine(first.x - 0.5f);
        const std::int64_t placeY = fine(first.y - 0.5f);
        const std::int64_t stepX = fine(_toBitmap.a);
        const std::int64_t stepY = fine(_toBitmap.b);
        if (stepY == 0 && stepX > 0 && stepX < 2 * 65536) return SampleUpright(placeX, placeY, stepX, count, room);
        Pixels::SampleLine(room, _bitmap, count, {placeX, placeY}, {stepX, stepY});
    }

    /// The same where all pixels lie between the same two lines, which are mixed only once.
    void SampleUpright(std::int64_t placeX, std::int64_t placeY, std::int64_t stepX, int count,
                       std::uint32_t* room) const {
        const auto inside = [](std::int64_t place, int end) {
            return static_cast<int>(std::clamp<std::int64_t>(place, 0, end - 1));
        };
        const int width = _bitmap.Width();
        const auto first = static_cast<int>(placeX >> 16);
        const int end = static_cast<int>((placeX + stepX * (count - 1)) >> 16) + 2;
        const int from = inside(first, width);
        const int to = inside(end - 1, width) + 1;
        // The edges repeat outwards, so that no place needs a check.
        const int before = std::max(0, from - first);
        _mixed.resize(static_cast<std::size_t>(before + std::max(to - from, end - first)));
        std::uint32_t* mixed = _mixed.data() + before;
        Pixels::MixRows(mixed, _bitmap.Row(inside(placeY >> 16, _bitmap.Height())) + from,
                        _bitmap.Row(inside((placeY >> 16) + 1, _bitmap.Height())) + from, to - from, Part(placeY));
        std::fill(_mixed.data(), mixed, mixed[0]);
        std::fill(mixed + to - from, _mixed.data() + _mixed.size(), mixed[to - from - 1]);
        Pixels::StretchRow(room, _mixed.data(), count, static_cast<std::uint32_t>(placeX & 0xFFFF),
                           static_cast<std::uint32_t>(stepX));
    }

    /// In 256ths, from one pixel to the next.
    static std::uint32_t Part(std::int64_t place) { return static_cast<std::uint32_t>(place >> 8 & 0xFF); }

    /// The edge repeats outwards: what lies outside is cut by the shape, not by the picture.
    std::uint32_t Pixel(int x, int y) const {
        return _bitmap.Row(std::clamp(y, 0, _bitmap.Height() - 1))[std::clamp(x, 0, _bitmap.Width() - 1)];
    }

    const Bitmap& _bitmap;
    Matrix _toBitmap;
    std::uint32_t _tint;
    bool _isShifted = false;
    int _shiftX = 0;
    int _shiftY = 0;
    mutable std::vector<std::uint32_t> _mixed;
};

}  // namespace Engine
