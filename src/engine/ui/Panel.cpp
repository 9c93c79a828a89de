#include "engine/ui/Panel.h"

#include <algorithm>

#include "engine/ui/Attributes.h"
#include "engine/ui/Theme.h"

namespace Engine {
namespace {

/// Thinner ones are rules between rows and stay whole pixels.
constexpr float Hairline = 3;

}  // namespace

Panel::Panel() : Graphic(Colour::Clear()), _borderColour(Colour::Clear()) {}

void Panel::SetLowerColour(std::optional<ThemeColour> colour) {
    if (_lower == colour) return;
    _lower = colour;
    Repaint();
}
void Panel::SetCorners(const Corners& corners) {
    if (_corners == corners) return;
    _corners = corners;
    Repaint();
}
void Panel::SetFilled(float share) {
    share = std::clamp(share, 0.0f, 1.0f);
    if (_filled == share) return;
    _filled = share;
    Repaint();
}

void Panel::OnDraw(Canvas& canvas, const Rect& area) {
    if (_filled <= 0 || area.IsEmpty()) return;
    Rect shape = area;
    if (_from == FillFrom::Left || _from == FillFrom::Right) {
        shape.width *= _filled;
        if (_from == FillFrom::Right) shape.x = area.Right() - shape.width;
    } else {
        shape.height *= _filled;
        if (_from == FillFrom::Bottom) shape.y = area.Bottom() - shape.height;
    }
    const Corners corners = _round ? Corners(std::min(shape.width, shape.height) / 2) : _corners;
    if (_shadow) canvas.DrawShadow(shape, corners, *_shadow);
    const Colour colour = GetColour();
    // Under a border the fill ends in its middle, or it would shine through at the edge.
    const float under = _border / 2;
    const Rect inner = shape.Inset(under);
    const auto less = [under](float radius) { return std::max(0.0f, radius - under); };
    const Corners innerCorners(less(corners.topLeft), less(corners.topRight), less(corners.bottomRight),
                               less(corners.bottomLeft));
    if (_lower) {
        canvas.FillRounded(inner, innerCorners, Fill::Vertical(colour, _lower->In(GetBox())));
    } else if (colour.a > 0 && corners.IsSquare() && std::min(shape.width, shape.height) <= Hairline) {
        canvas.DrawHairline(shape, colour);
    } else if (colour.a > 0) {
        canvas.FillRounded(inner, innerCorners, colour);
    }
    if (_border > 0) canvas.StrokeRounded(shape, corners, _border, _borderColour.In(GetBox()));
}

Insets Panel::Overflow() const {
    if (!_shadow) return {};
    const float reach = _shadow->blur + _shadow->spread;
    return {std::max(0.0f, reach - _shadow->offset.x), std::max(0.0f, reach - _shadow->offset.y),
            std::max(0.0f, reach + _shadow->offset.x), std::max(0.0f, reach + _shadow->offset.y)};
}

Rect Panel::OpaqueArea(const Rect& area) const {
    if (_filled < 1 || _round || GetColour().a < 255 || (_lower && _lower->In(GetBox()).a < 255)) return {};
    const float top = std::max(_corners.topLeft, _corners.topRight);
    const float bottom = std::max(_corners.bottomLeft, _corners.bottomRight);
    return area.Inset({0, top, 0, bottom});
}

void Panel::Read(Attributes& from) {
    std::string text;
    if (from.Take("fill", text)) {
        const std::size_t space = text.find(' ');
        try {
            SetColour(std::string_view(text).substr(0, space));
            if (space != std::string::npos) _lower = ThemeColour(std::string_view(text).substr(space + 1));
        } catch (const std::invalid_argument& error) {
            from.Fail(error.what());
        }
    }
    ReadStates(from, "fill");
    from.Take("radius", _corners);
    from.Take("round", _round);
    if (from.Take("border", _borderColour)) _border = 6;
    from.Take("border-width", _border);
    if (from.Take("shadow", text)) {
        try {
            _shadow = Theme::GetShadow(text);
        } catch (const std::invalid_argument& error) {
            from.Fail(error.what());
        }
    }
    from.Take("solid", _solid);
    from.Take("filled", _filled);
    from.Take(
        "from", _from,
        {{"left", FillFrom::Left}, {"right", FillFrom::Right}, {"top", FillFrom::Top}, {"bottom", FillFrom::Bottom}});
    Repaint();
}

}  // namespace Engine
