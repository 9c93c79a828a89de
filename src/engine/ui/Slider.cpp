/*
 * Draws a slider, a progress bar and a spinner, taking sizes and colours from the theme. The
 * slider and the progress bar share DrawBar. On the slider, clicks and drags go through Follow,
 * which turns a place on the screen into a value, and then Store, the one place where the value is
 * checked, kept, repainted and announced. The spinner's angle comes from a tween that lives only
 * between OnShown and OnHidden.
 */
#include "engine/ui/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/Canvas.h"
#include "engine/ui/Attributes.h"
#include "engine/ui/Theme.h"

namespace Engine {
namespace {

constexpr float HandleSize = 66;
constexpr float SpinnerSize = 96;
/// The ring leaves a gap, which is what is seen to turn.
constexpr float SpinnerSweep = 288;

/// A bar of which a share is filled; the filled part is never narrower than its round ends.
void DrawBar(Canvas& canvas, const Rect& area, double share, Colour colour) {
    const float radius = std::min(Theme::Radius("progress"), area.height / 2);
    // A veil, so that the track shows on every ground.
    canvas.FillRounded(area, radius, Theme::GetColour("text").WithAlpha(Theme::Alpha("track")));
    if (share <= 0) return;
    Rect filled = area;
    // In a bar of 300 by 12, a share of 0.01 fills 12 and not 3; a share above 1 fills no more
    // than the bar.
    filled.width = std::max(area.height, area.width * static_cast<float>(std::min(share, 1.0)));
    canvas.FillRounded(filled, radius, colour);
}

}  // namespace

// ---- Slider

Slider::Slider() : Graphic("kind:accent") {}

void Slider::Store(double value, bool silently) {
    // Clamping would let a NaN through, and it would then differ from itself at each comparison.
    if (std::isnan(value)) return;
    value = std::clamp(value, _least, _most);
    // Rounding can leave the bounds again: with 0.4 to 2.6, the ends round to 0 and 3 and are
    // brought back to 1 and 2.
    if (_whole) value = std::clamp(std::round(value), std::ceil(_least), std::floor(_most));
    if (_value == value) return;
    _value = value;
    Repaint();
    // Raised after the value is kept, so a listener that asks for Value() gets the new one.
    if (!silently) _changed.Raise(value);
}
void Slider::SetValue(double value) {
    Store(value, false);
}
void Slider::SetValueSilently(double value) {
    Store(value, true);
}
void Slider::SetBounds(double least, double most) {
    _least = least;
    // Clamping needs bounds in order, so an upper bound below the lower one is lifted to it.
    _most = std::max(least, most);
    Store(_value, true);
    // The handle's place depends on the bounds too, so it can move even when Store finds the value
    // unchanged.
    Repaint();
}
void Slider::SetInteractable(bool interactable) {
    if (_interactable == interactable) return;
    _interactable = interactable;
    Repaint();
}

void Slider::Follow(Point onScreen) {
    const float way = GetBox().Width() - HandleSize;
    if (way <= 0) return;
    // The handle's centre travels the width less one handle. At a width of 466 that is 400, so a
    // finger at 233 gives (233 - 33) / 400 = 0.5. Fingers beyond either end are clamped.
    const float share = (GetBox().ToLocal(onScreen).x - HandleSize / 2) / way;
    SetValue(_least + (_most - _least) * static_cast<double>(std::clamp(share, 0.0f, 1.0f)));
}
void Slider::OnClicked(const PointerEvent& event) {
    Follow(event.position);
}
bool Slider::TakesDrag(const PointerEvent& event) const {
    // A diagonal tie is refused here, just as ScrollView counts it as vertical, so a slider in a
    // list doesn't hold up scrolling.
    return _interactable && std::abs(event.Moved().x) > std::abs(event.Moved().y);
}
void Slider::OnDragBegan(const PointerEvent& event) {
    Follow(event.position);
}
void Slider::OnDragged(const PointerEvent& event) {
    Follow(event.position);
}

Box::Span Slider::ContentWidth() {
    return {HandleSize, HandleSize * 2, HandleSize * 4};
}
float Slider::ContentHeight(float /*width*/) {
    return _interactable ? HandleSize : Theme::Length("progress");
}
void Slider::OnDraw(Canvas& canvas, const Rect& area) {
    // Equal bounds would divide by zero.
    const double share = _most > _least ? (_value - _least) / (_most - _least) : 0;
    const Point middle = area.Centre();
    const Rect bar = Rect::Around(middle, {area.width, Theme::Length("progress")});
    if (!_interactable) return DrawBar(canvas, bar, share, GetColour());
    const float at = area.x + HandleSize / 2 + static_cast<float>(share) * (area.width - HandleSize);
    // Fills up to the handle's centre and not by the value's share: at the least value in a width
    // of 466 that is 33, which the handle covers.
    DrawBar(canvas, bar, area.width > 0 ? static_cast<double>((at - area.x) / area.width) : 0, GetColour());
    canvas.FillCircle({at, middle.y}, HandleSize / 2, Theme::GetColour("text"));
}
void Slider::Read(Attributes& from) {
    ReadColour(from, "colour");
    float least = 0;
    float most = 1;
    from.Take("min", least);
    from.Take("max", most);
    from.Take("whole", _whole);
    from.Take("enabled", _interactable);
    // Comes after "whole" and before "value", because Store needs both the rounding and the bounds
    // to judge a value.
    SetBounds(static_cast<double>(least), static_cast<double>(most));
    float value = least;
    if (from.Take("value", value)) SetValueSilently(static_cast<double>(value));
}

// ---- ProgressBar

ProgressBar::ProgressBar() : Graphic("kind:accent") {}

void ProgressBar::SetValue(double share) {
    // NaN shows as empty here, whereas the slider keeps its old value.
    const auto value = std::isnan(share) ? 0.0f : static_cast<float>(std::clamp(share, 0.0, 1.0));
    if (_value == value) return;
    _value = value;
    Repaint();
}
float ProgressBar::ContentHeight(float /*width*/) {
    return Theme::Length("progress");
}
void ProgressBar::OnDraw(Canvas& canvas, const Rect& area) {
    DrawBar(canvas, area, static_cast<double>(_value), GetColour());
}
void ProgressBar::Read(Attributes& from) {
    ReadColour(from, "colour");
    float value = 0;
    if (from.Take("value", value)) SetValue(static_cast<double>(value));
}

// ---- Spinner

Spinner::Spinner() : Graphic("accent") {}

// Each showing starts a new turn from the beginning; stopping it when hidden saves the repaints.
void Spinner::OnShown() {
    const Theme::Motion& motion = Theme::GetMotion("loaderTurn");
    _turning = Animate(*this, motion.seconds, [this](double share) {
        _degrees = static_cast<float>(share) * 360;
        Repaint();
    });
    _turning.SetLoops(0).SetRealTime();
}
void Spinner::OnHidden() {
    _turning.Stop();
}
Box::Span Spinner::ContentWidth() {
    return {SpinnerSize, SpinnerSize, SpinnerSize};
}
float Spinner::ContentHeight(float /*width*/) {
    return SpinnerSize;
}
void Spinner::OnDraw(Canvas& canvas, const Rect& area) {
    const float size = std::min(area.width, area.height);
    // At a size of 96 these come to 40 and 8, and the sweep leaves 72 degrees open.
    canvas.DrawArc(area.Centre(), size * 10 / 24, size * 2 / 24, _degrees + 90, SpinnerSweep, GetColour());
}
void Spinner::Read(Attributes& from) {
    ReadColour(from, "colour");
}

}  // namespace Engine
