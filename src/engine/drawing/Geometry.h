#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

struct Point {
    float x = 0;
    float y = 0;

    bool operator==(const Point&) const = default;
    Point operator+(Point other) const { return {x + other.x, y + other.y}; }
    Point operator-(Point other) const { return {x - other.x, y - other.y}; }
    Point operator*(float factor) const { return {x * factor, y * factor}; }
    Point operator/(float divisor) const { return {x / divisor, y / divisor}; }
    Point& operator+=(Point other) { return *this = *this + other; }
    Point& operator-=(Point other) { return *this = *this - other; }
    float Length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0;
    float height = 0;

    bool operator==(const Size&) const = default;
    Size operator*(float factor) const { return {width * factor, height * factor}; }
    bool IsEmpty() const { return width <= 0 || height <= 0; }
};

/// Distances from the four edges of a rectangle, inwards.
struct Insets {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;

    static Insets All(float all) { return {all, all, all, all}; }
    bool operator==(const Insets&) const = default;
    float Horizontal() const { return left + right; }
    float Vertical() const { return top + bottom; }
};

/// y grows downwards.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    static Rect FromEdges(float left, float top, float right, float bottom) {
        return {left, top, right - left, bottom - top};
    }
    static Rect Around(Point centre, Size size) {
        return {centre.x - size.width / 2, centre.y - size.height / 2, size.width, size.height};
    }

    bool operator==(const Rect&) const = default;
    float Left() const { return x; }
    float Top() const { return y; }
    float Right() const { return x + width; }
    float Bottom() const { return y + height; }
    Point Position() const { return {x, y}; }
    Point Centre() const { return {x + width / 2, y + height / 2}; }
    Size GetSize() const { return {width, height}; }
    bool IsEmpty() const { return !(width > 0 && height > 0); }

    /// The left and upper edges belong to the rectangle, the right and lower ones do not.
    bool Contains(Point point) const { return point.x >= x && point.x < Right() && point.y >= y && point.y < Bottom(); }
    bool Contains(const Rect& other) const {
        return other.x >= x && other.y >= y && other.Right() <= Right() && other.Bottom() <= Bottom();
    }
    bool Intersects(const Rect& other) const { return !Intersection(other).IsEmpty(); }
    /// Empty, at a place without meaning, where the two do not touch.
    Rect Intersection(const Rect& other) const {
        const float left = std::max(x, other.x);
        const float top = std::max(y, other.y);
        return {left, top, std::max(0.0f, std::min(Right(), other.Right()) - left),
                std::max(0.0f, std::min(Bottom(), other.Bottom()) - top)};
    }
    /// The smallest rectangle around both; an empty one adds nothing.
    Rect Union(const Rect& other) const {
        if (IsEmpty()) return other;
        if (other.IsEmpty()) return *this;
        return FromEdges(std::min(x, other.x), std::min(y, other.y), std::max(Right(), other.Right()),
                         std::max(Bottom(), other.Bottom()));
    }
    Rect Moved(Point by) const { return {x + by.x, y + by.y, width, height}; }
    /// Smaller by the insets; negative insets make it larger.
    Rect Inset(const Insets& by) const {
        return {x + by.left, y + by.top, width - by.Horizontal(), height - by.Vertical()};
    }
    Rect Inset(float by) const { return Inset(Insets::All(by)); }
};

/// Straight (not pre-multiplied) colour, eight bits a channel.
struct Colour {
    std::uint8_t r = 0;
    std::uint8_t g = 0;
    std::uint8_t b = 0;
    std::uint8_t a = 255;

    /// "#RRGGBB" or "#RRGGBBAA", the "#" may be missing; empty for anything else.
    static std::optional<Colour> Parse(std::string_view text);
    static constexpr Colour White() { return {255, 255, 255, 255}; }
    static constexpr Colour Black() { return {0, 0, 0, 255}; }
    static constexpr Colour Clear() { return {0, 0, 0, 0}; }

    bool operator==(const Colour&) const = default;
    /// "#RRGGBB", with "AA" behind it unless the colour is opaque.
    std::string ToText() const;
    float Alpha() const { return static_cast<float>(a) / 255.0f; }
    /// The same colour at this alpha, 0 to 1.
    Colour WithAlpha(float alpha) const;
    /// From this colour (0) to the other (1).
    Colour Mix(Colour other, float amount) const;
    /// Channel by channel: what a tint does to a picture.
    Colour operator*(Colour tint) const;
};

/// Affine map: x' = a x + c y + tx, y' = b x + d y + ty.
struct Matrix {
    float a = 1;
    float b = 0;
    float c = 0;
    float d = 1;
    float tx = 0;
    float ty = 0;

    static Matrix Translation(Point by) { return {1, 0, 0, 1, by.x, by.y}; }
    static Matrix Scaling(float x, float y) { return {x, 0, 0, y, 0, 0}; }
    /// Clockwise, in degrees.
    static Matrix Rotation(float degrees);

    bool operator==(const Matrix&) const = default;
    /// The map that applies `inner` first, then this one.
    Matrix operator*(const Matrix& inner) const;
    Point Apply(Point point) const { return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty}; }
    /// The axis-aligned box around the mapped rectangle.
    Rect Bounds(const Rect& rect) const;
    /// Empty when the map flattens the plane (a scale of 0).
    std::optional<Matrix> Inverted() const;
    bool IsAxisAligned() const { return b == 0 && c == 0; }
    /// How much lengths grow, the mean of both directions.
    float MeanScale() const { return std::sqrt(std::abs(a * d - b * c)); }
};

}  // namespace Engine
