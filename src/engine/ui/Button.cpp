/*
 * Turns touch into one of three states and lets colours and size follow it. The press handlers go
 * through SetState, which repaints the added graphics, the own panel and the ink, and through
 * ScaleTo, which animates the box. While the button is not interactable, they change nothing and
 * raise nothing. Read takes the normal colours from the panel and ink already on the object, so
 * these have to be there before it.
 */
#include "engine/ui/Button.h"

#include <algorithm>

#include "engine/ui/Attributes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"

namespace Engine {

void Button::SetInteractable(bool interactable) {
    if (_interactable == interactable) return;
    _interactable = interactable;
    // A press cut short here gets no help from OnReleased, which returns early once the button is
    // off, so the size has to go back now.
    if (!interactable) ScaleTo(1);
    SetState(interactable ? State::Normal : State::Disabled);
}

void Button::Click() {
    if (_interactable) _clicked.Raise();
}

void Button::SetState(State state) {
    if (_state == state) return;
    _state = state;
    for (const Target& target : _targets)
        Paint(target);
    PaintSelf();
}

namespace {

// The result refers into `colours`, which must outlive it. PaintSelf compares addresses: a pressed
// fill that was left out counts as the normal one and keeps the lower colour, while one that is
// set drops it even if both look the same.
const ThemeColour& ColourIn(Button::State state, const Button::StateColours& colours) {
    if (state == Button::State::Pressed && colours.pressed) return *colours.pressed;
    if (state == Button::State::Disabled && colours.disabled) return *colours.disabled;
    return colours.normal;
}

}  // namespace

void Button::Paint(const Target& target) const {
    if (target.graphic) target.graphic->SetColour(ColourIn(_state, target.colours));
}

void Button::PaintSelf() {
    if (_ink) GetBox().SetInk(ColourIn(_state, *_ink));
    if (!_panel || !_fill) return;
    const ThemeColour& fill = ColourIn(_state, *_fill);
    _panel->SetColour(fill);
    // Only the resting button has a gradient, unless the state has no colour of its own.
    _panel->SetLowerColour(&fill == &_fill->normal ? _lower : std::nullopt);
}

void Button::SetFill(const StateColours& colours) {
    if (!_panel) _panel = Get<Panel>();
    _fill = colours;
    PaintSelf();
}
void Button::SetInk(const StateColours& colours) {
    _ink = colours;
    PaintSelf();
}

void Button::AddTarget(Graphic& graphic, const StateColours& colours) {
    _targets.push_back({graphic, colours});
    // Painted at once, since SetState does nothing until the state differs.
    Paint(_targets.back());
}

// Stopping comes before the comparison: a tween towards 0.98 that has not moved yet would
// otherwise run on after a call with 1. The scale is read afterwards, so a release halfway, at
// 0.99, runs from 0.99 to 1 without a jump.
void Button::ScaleTo(float scale) {
    _scaling.Stop();
    const float from = GetBox().Scale().x;
    if (from == scale) return;
    if (!IsShown()) return GetBox().SetScale(scale);
    const Theme::Motion& motion = Theme::GetMotion("press");
    _scaling = Animate(*this, motion.seconds, [this, from, scale](double share) {
        GetBox().SetScale(static_cast<float>(Mix(from, scale, share)));
    });
    _scaling.SetEase(EaseByName(motion.ease)).SetRealTime();
}

void Button::OnPressed(const PointerEvent& event) {
    if (!_interactable) return;
    SetState(State::Pressed);
    ScaleTo(_pressedScale);
    _pressed.Raise(event);
}
void Button::OnPressedOver(bool isOver) {
    if (!_interactable) return;
    SetState(isOver ? State::Pressed : State::Normal);
    ScaleTo(isOver ? _pressedScale : 1);
}
void Button::OnReleased(const PointerEvent& /*event*/) {
    if (!_interactable) return;
    SetState(State::Normal);
    ScaleTo(1);
}
void Button::OnClicked(const PointerEvent& /*event*/) {
    Click();
}
bool Button::OnHeld(const PointerEvent& /*event*/) {
    // False without a listener leaves the press free to end as a click.
    if (!_interactable || _held.IsEmpty()) return false;
    _held.Raise();
    return true;
}
void Button::OnHidden() {
    _scaling.Stop();
    GetBox().SetScale(1);
}

Button::StateColours Button::ReadStates(Attributes& from, const std::string& name, const ThemeColour& normal) {
    StateColours colours{normal, std::nullopt, std::nullopt};
    ThemeColour colour = Colour();
    if (from.Take("pressed-" + name, colour)) colours.pressed = colour;
    if (from.Take("off-" + name, colour)) colours.disabled = colour;
    return colours;
}

void Button::Read(Attributes& from) {
    if (auto* panel = Get<Panel>()) {
        _panel = panel;
        _fill = ReadStates(from, "fill", panel->GetThemeColour());
        _lower = panel->LowerColour();
    }
    if (GetBox().Ink()) _ink = ReadStates(from, "ink", *GetBox().Ink());

    std::string icon;
    if (from.Take("icon", icon)) {
        SceneObject& object = Object().AddChild("icon");
        Image& image = object.Add<Image>();
        image.SetPicture(icon);
        image.SetColour("ink");
        const float size = Theme::Length("icon");
        object.GetBox().SetSize({size, size});
    }
    std::string text;
    std::string style = "button";
    from.Take("text-style", style);
    if (from.Take("text", text)) {
        Label& label = Object().AddChild("label").Add<Label>();
        label.SetStyle(style);
        label.SetLines(1);
        label.SetAlign(TextAlign::Centre);
        label.SetShrink(0.8f);
        // `@buy` becomes the key `buy`; other text is shown as written.
        if (text.starts_with('@')) {
            label.SetKey(std::string_view(text).substr(1));
        } else {
            label.SetText(text);
        }
        _label = label;
    }
    from.Take("pressed-scale", _pressedScale);
    from.Take("harmless", _harmless);
    bool isEnabled = true;
    // Comes last: switching off paints at once and needs the fill and ink read above.
    if (from.Take("enabled", isEnabled)) SetInteractable(isEnabled);
}

}  // namespace Engine
