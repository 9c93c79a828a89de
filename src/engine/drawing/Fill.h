#pragma once

#include <array>
#include <cstdint>
#include <initializer_list>

#include "engine/drawing/Geometry.h"

namespace Engine {

struct GradientStop {
    float at = 0;
    Colour colour;
};

/// What a shape is filled with: one colour, or a gradient across the shape's own rectangle.
class Fill {
public:
    static constexpr int MostStops = 6;

    Fill(Colour colour) { _stops[0] = {0, colour}; }  // NOLINT: a colour is a fill

    static Fill Vertical(Colour top, Colour bottom) { return Linear(180, {{0, top}, {1, bottom}}); }
    static Fill Horizontal(Colour left, Colour right) { return Linear(90, {{0, left}, {1, right}}); }
    /// The angle as in style sheets: 0 runs upwards, 90 to the right, 180 downwards. Stops in rising order.
    static Fill Linear(float degrees, std::initializer_list<GradientStop> stops);
    /// From the centre (0) to the nearest edge (1).
    static Fill Radial(std::initializer_list<GradientStop> stops);

    enum class Kind : std::uint8_t { Solid, Linear, Radial };
    Kind GetKind() const { return _kind; }
    float Degrees() const { return _degrees; }
    Colour First() const { return _stops[0].colour; }
    /// The colour at a place of the gradient, 0 to 1.
    Colour At(float place) const;
    /// The same without rounding: red, green, blue and alpha from 0 to 255.
    std::array<float, 4> FineAt(float place) const;
    Fill Tinted(Colour tint) const;
    bool IsOpaque() const;

private:
    Fill() = default;

    Kind _kind = Kind::Solid;
    std::uint8_t _count = 1;
    float _degrees = 0;
    std::array<GradientStop, MostStops> _stops{};
};

/// Radii of the four corners; larger ones than fit are reduced together.
struct Corners {
    float topLeft = 0;
    float topRight = 0;
    float bottomRight = 0;
    float bottomLeft = 0;

    Corners() = default;
    Corners(float all) : topLeft(all), topRight(all), bottomRight(all), bottomLeft(all) {}  // NOLINT
    Corners(float topLeftRadius, float topRightRadius, float bottomRightRadius, float bottomLeftRadius)
        : topLeft(topLeftRadius),
          topRight(topRightRadius),
          bottomRight(bottomRightRadius),
          bottomLeft(bottomLeftRadius) {}
    static Corners Top(float radius) { return {radius, radius, 0, 0}; }

    bool operator==(const Corners&) const = default;
    bool IsSquare() const { return topLeft <= 0 && topRight <= 0 && bottomRight <= 0 && bottomLeft <= 0; }
};

/// A soft shadow as theme.json describes it; a glow is a shadow without offset in a bright colour.
struct Shadow {
    Colour colour;
    float blur = 0;
    Point offset;
    /// Grows the shape that casts the shadow.
    float spread = 0;
};

}  // namespace Engine
