/*
 * Slides a line under the chosen tab. Its place is a fractional index among the active tabs, kept
 * in _place, which a selection moves by tween and SetUnderline sets at once. OnDrawOver turns it
 * into a rectangle between two neighbouring tabs.
 */
#include "engine/ui/Tabs.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Theme.h"

namespace Engine {

std::vector<Toggle*> Tabs::ShownTabs() const {
    std::vector<Toggle*> shown;
    std::copy_if(Toggles().begin(), Toggles().end(), std::back_inserter(shown),
                 [](const Toggle* each) { return each->Object().IsActive(); });
    return shown;
}

float Tabs::SelectedPlace() const {
    const std::vector<Toggle*> tabs = ShownTabs();
    const auto found = std::find_if(tabs.begin(), tabs.end(), [](const Toggle* each) { return each->IsOn(); });
    // With no tab on, the line stays where it is.
    return found == tabs.end() ? _place : static_cast<float>(found - tabs.begin());
}

void Tabs::SetUnderline(float place) {
    // Stops even when the place is the same, or a running slide would carry the line on from
    // there.
    _sliding.Stop();
    if (_place == place) return;
    _place = place;
    Repaint();
}

void Tabs::OnSelected() {
    if (!_follows) return;
    const float target = SelectedPlace();
    if (!IsShown()) return SetUnderline(target);
    const Theme::Motion& motion = Theme::GetMotion("screenSlide");
    _sliding.Stop();
    // Starts from where the line is now, so a selection in the middle of a slide doesn't make it
    // jump.
    _sliding = Animate(*this, motion.seconds, [this, from = _place, target](double share) {
        _place = static_cast<float>(Mix(from, target, share));
        Repaint();
    });
    _sliding.SetEase(EaseByName(motion.ease)).SetRealTime();
}

void Tabs::OnShown() {
    if (_follows) SetUnderline(SelectedPlace());
}
void Tabs::OnHidden() {
    _sliding.Stop(true);
}

void Tabs::OnDraw(Canvas& canvas, const Rect& area) {
    const float line = Theme::Length("hairline");
    canvas.DrawHairline({area.x, area.Bottom() - line, area.width, line}, Theme::GetColour("line"));
}

void Tabs::OnDrawOver(Canvas& canvas, const Rect& area) {
    const std::vector<Toggle*> tabs = ShownTabs();
    if (tabs.empty()) return;
    const float last = static_cast<float>(tabs.size() - 1);
    // Tabs may have been hidden since the place was set, which would leave it past the last one.
    const float place = std::clamp(_place, 0.0f, last);
    const Rect& from = tabs[static_cast<std::size_t>(std::floor(place))]->GetBox().GetRect();
    const Rect& to = tabs[static_cast<std::size_t>(std::ceil(place))]->GetBox().GetRect();
    // Place 1.25 lies a quarter of the way from tab 1 to tab 2: with lefts of 100 and 200 the line
    // starts at 125. On a whole place both tabs are the same and the share is 0.
    const float share = place - std::floor(place);
    const float left = from.x + (to.x - from.x) * share;
    const float width = from.width + (to.width - from.width) * share;
    const float height = Theme::Length("tabUnderline");
    canvas.FillRounded({left, area.Bottom() - height, width, height}, height / 2, Theme::GetColour("accent"));
}

}  // namespace Engine
