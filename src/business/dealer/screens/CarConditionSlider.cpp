#include "business/dealer/screens/CarConditionSlider.h"

#include <algorithm>

#include "engine/drawing/Canvas.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Theme.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CarConditionSlider);

namespace {

constexpr float MarkWidth = 9;
constexpr float MarkOverhang = 6;
constexpr float RangeAlpha = 0.39f;
constexpr double GlideSeconds = 0.6;

}  // namespace

ThemeColour CarConditionSlider::SelectColor(double value) {
    return value < 0.3 ? "negative" : value < 0.75 ? "warning" : "positive";
}

void CarConditionSlider::Show(CarDealership::Range bounds, bool hasMarks) {
    if (_hasValue && bounds.lower == _target.lower && bounds.upper == _target.upper) return;
    const bool glides = std::exchange(_hasValue, true) && _glides;
    _target = bounds;
    _hasMarks = hasMarks;
    _gliding.Stop();
    const auto move = [this, from = _shown](double share) {
        _shown = {Mix(from.lower, _target.lower, share), Mix(from.upper, _target.upper, share)};
        Repaint();
    };
    if (glides) {
        _gliding = Animate(*this, GlideSeconds, move).SetEase(Ease::OutCubic);
    } else {
        _shown = bounds;
        Repaint();
    }
}

void CarConditionSlider::OnDraw(Canvas& canvas, const Rect& area) {
    const auto widthOf = [&](double share) { return area.width * static_cast<float>(std::clamp(share, 0.0, 1.0)); };
    const auto fill = [&](double share, Colour colour) {
        canvas.FillRounded({area.x, area.y, std::max(widthOf(share), area.height), area.height}, area.height / 2,
                           colour);
    };
    const double middle = (_shown.lower + _shown.upper) / 2;
    const ThemeColour colour = SelectColor(middle);
    fill(1, Theme::GetColour("raised"));
    fill(_shown.upper, colour.WithAlpha(RangeAlpha).In(GetBox()));
    fill(middle, colour.In(GetBox()));
    if (!_hasMarks) return;
    for (const double bound : {_shown.lower, _shown.upper}) {
        const Rect mark{area.x + widthOf(bound) - MarkWidth / 2, area.y - MarkOverhang, MarkWidth,
                        area.height + 2 * MarkOverhang};
        canvas.FillRounded(mark, MarkWidth / 2, Theme::GetColour("text"));
    }
}

Insets CarConditionSlider::Overflow() const {
    return {MarkOverhang, MarkOverhang, MarkOverhang, MarkOverhang};
}

void CarConditionSlider::OnHidden() {
    _gliding.Stop(true);
    _hasValue = false;
}

}  // namespace Korvane::Tessivar::Game
