#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

namespace Engine {

/// What can be tapped. It gets smaller while pressed, and colours can follow its state. Layouts:
/// `<button id style="primary" icon="check" text="@buy" enabled="false">` with an icon and a label made from these, or
/// with any children. `pressed-fill`, `off-fill`, `pressed-ink`, `off-ink` say what `fill` and `ink` turn into.
class Button : public Widget {
public:
    /// `button.Clicked().Subscribe(this, &View::Buy)`; the event removes one listener or all.
    Event<>& Clicked() { return _clicked; }
    const Event<>& Clicked() const { return _clicked; }
    /// The finger came down on it, which may become a click: for effects under the finger.
    Event<const PointerEvent&>& Pressed() { return _pressed; }
    /// Raised when the finger was held for half a second; without a listener the click comes at the end.
    Event<>& Held() { return _held; }

    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable);
    /// See `Widget::IsHarmless`.
    void SetHarmless(bool harmless) { _harmless = harmless; }
    /// As if the player had tapped it; nothing while it is not interactable.
    virtual void Click();

    enum class State { Normal, Pressed, Disabled };
    State GetState() const { return _state; }

    /// A graphic that takes a colour in each state. Without one for a state it keeps the normal colour.
    struct StateColours {
        ThemeColour normal;
        std::optional<ThemeColour> pressed;
        std::optional<ThemeColour> disabled;
    };
    /// The colours of a layout's attributes "pressed-NAME" and "off-NAME".
    static StateColours ReadStates(Attributes& from, const std::string& name, const ThemeColour& normal);
    void AddTarget(Graphic& graphic, const StateColours& colours);
    /// Colours of its own panel, and of the texts and icons on it. None before they were set.
    void SetFill(const StateColours& colours);
    const std::optional<StateColours>& GetFill() const { return _fill; }
    void SetInk(const StateColours& colours);
    const std::optional<StateColours>& GetInk() const { return _ink; }

    /// The label made from `text`; null without one.
    Label* GetLabel() const { return _label.Get(); }

    bool TakesTaps() const override { return true; }
    bool IsHarmless() const override { return _harmless; }
    void OnPressed(const PointerEvent& event) override;
    void OnPressedOver(bool isOver) override;
    void OnReleased(const PointerEvent& event) override;
    void OnClicked(const PointerEvent& event) override;
    bool OnHeld(const PointerEvent& event) override;
    void OnHidden() override;
    void Read(Attributes& from) override;

private:
    struct Target {
        Ref<Graphic> graphic;
        StateColours colours;
    };
    void SetState(State state);
    void Paint(const Target& target) const;
    void PaintSelf();
    void ScaleTo(float scale);

    Event<> _clicked;
    Event<> _held;
    Event<const PointerEvent&> _pressed;
    std::vector<Target> _targets;
    Ref<Label> _label;
    Ref<Panel> _panel;
    std::optional<StateColours> _fill;
    std::optional<ThemeColour> _lower;
    std::optional<StateColours> _ink;
    Tween _scaling;
    State _state = State::Normal;
    float _pressedScale = 0.98f;
    bool _interactable = true;
    bool _harmless = false;
};

}  // namespace Engine
