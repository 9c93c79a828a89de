#include "engine/drawing/Geometry.h"

#include <charconv>
#include <cstdio>
#include <numbers>

namespace Engine {

std::optional<Colour> Colour::Parse(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return std::nullopt;
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    if (text.size() == 6) value = value << 8 | 0xFF;
    return Colour{static_cast<std::uint8_t>(value >> 24), static_cast<std::uint8_t>(value >> 16),
                  static_cast<std::uint8_t>(value >> 8), static_cast<std::uint8_t>(value)};
}

std::string Colour::ToText() const {
    char text[10];
    const int length = a == 255 ? std::snprintf(text, sizeof text, "#%02X%02X%02X", r, g, b)
                                : std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", r, g, b, a);
    return {text, static_cast<std::size_t>(length)};
}

Colour Colour::WithAlpha(float alpha) const {
    return {r, g, b, static_cast<std::uint8_t>(std::lround(std::clamp(alpha, 0.0f, 1.0f) * 255))};
}

Colour Colour::Mix(Colour other, float amount) const {
    const float part = std::clamp(amount, 0.0f, 1.0f);
    const auto mix = [part](std::uint8_t from, std::uint8_t to) {
        return static_cast<std::uint8_t>(std::lround(from + (to - from) * part));
    };
    return {mix(r, other.r), mix(g, other.g), mix(b, other.b), mix(a, other.a)};
}

Colour Colour::operator*(Colour tint) const {
    const auto times = [](int left, int right) { return static_cast<std::uint8_t>((left * right + 127) / 255); };
    return {times(r, tint.r), times(g, tint.g), times(b, tint.b), times(a, tint.a)};
}

Matrix Matrix::Rotation(float degrees) {
    // Exact for quarter turns, so that these stay axis-aligned or at least free of rounding.
    const float turned = std::remainder(degrees, 360.0f);
    if (turned == 0) return {};
    const float angle = turned * std::numbers::pi_v<float> / 180;
    const float sine = turned == 180 || turned == -180 ? 0 : std::sin(angle);
    const float cosine = turned == 90 || turned == -90 ? 0 : std::cos(angle);
    return {cosine, sine, -sine, cosine, 0, 0};
}

Matrix Matrix::operator*(const Matrix& inner) const {
    const Point moved = Apply({inner.tx, inner.ty});
    return {a * inner.a + c * inner.b,
            b * inner.a + d * inner.b,
            a * inner.c + c * inner.d,
            b * inner.c + d * inner.d,
            moved.x,
            moved.y};
}

Rect Matrix::Bounds(const Rect& rect) const {
    const Point corners[] = {Apply({rect.Left(), rect.Top()}), Apply({rect.Right(), rect.Top()}),
                             Apply({rect.Left(), rect.Bottom()}), Apply({rect.Right(), rect.Bottom()})};
    Point low = corners[0];
    Point high = corners[0];
    for (const Point corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return Rect::FromEdges(low.x, low.y, high.x, high.y);
}

std::optional<Matrix> Matrix::Inverted() const {
    const float determinant = a * d - b * c;
    if (std::abs(determinant) < 1e-9f || !std::isfinite(determinant)) return std::nullopt;
    Matrix result{d / determinant, -b / determinant, -c / determinant, a / determinant, 0, 0};
    const Point moved = result.Apply({tx, ty});
    result.tx = -moved.x;
    result.ty = -moved.y;
    return result;
}

}  // namespace Engine
