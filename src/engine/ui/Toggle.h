#pragma once

#include "engine/ui/Button.h"

namespace Engine {

class ToggleGroup;

/// A button that stays on until it is tapped again. Inside a `ToggleGroup` only one is on. Layouts: `<toggle id
/// style="pill" text="@price" on="true" on-fill="text" on-ink="background">`, and all that a button takes.
class Toggle : public Button {
public:
    bool IsOn() const { return _isOn; }
    void SetOn(bool on);
    /// Raises nothing, also not for those in the group that go off.
    void SetOnSilently(bool on);
    Event<bool>& Changed() { return _changed; }
    ToggleGroup* Group() const { return _group.Get(); }

    /// Colours of its panel and ink while it is on; those it has now are the ones for off.
    void SetOnColours(const std::optional<StateColours>& fill, const std::optional<StateColours>& ink);

    void SetOnFill(const StateColours& fill);

    void Click() override;
    bool IsHarmless() const override { return true; }
    void Read(Attributes& from) override;
    ~Toggle() override;

protected:
    void OnAttached() override;
    /// The state was set; shows it.
    virtual void ShowState();

private:
    friend class ToggleGroup;
    void Change(bool on, bool silently);

    Event<bool> _changed;
    Ref<ToggleGroup> _group;
    std::optional<StateColours> _offFill;
    std::optional<StateColours> _onFill;
    std::optional<StateColours> _offInk;
    std::optional<StateColours> _onInk;
    bool _isOn = false;
};

/// The toggles inside it, of which at most one is on. A tap on that one leaves it on unless none may be. Layouts:
/// `<toggles may-be-off="true">`, a row.
class ToggleGroup : public Widget {
public:
    const std::vector<Toggle*>& Toggles() const { return _toggles; }
    /// Counted from 0; -1 when none is on.
    int Selected() const;
    /// As if the player had tapped it; -1 switches all off.
    void Select(int index);
    void SelectSilently(int index);
    /// After a change, once, with what is on now.
    Event<int>& Changed() { return _changed; }

    bool MayBeOff() const { return _mayBeOff; }
    void SetMayBeOff(bool may) { _mayBeOff = may; }
    void Read(Attributes& from) override;

protected:
    virtual void OnSelected() {}

private:
    friend class Toggle;
    void OthersOff(const Toggle& but, bool silently);

    Event<int> _changed;
    std::vector<Toggle*> _toggles;
    bool _mayBeOff = false;
};

/// On or off, in a row of settings. Layouts: `<switch id on="true">`.
class Switch : public Toggle {
public:
    Box::Span ContentWidth() override;
    float ContentHeight(float width) override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    void OnHidden() override;

protected:
    void ShowState() override;

private:
    Tween _sliding;
    /// 0 is off, 1 on.
    float _place = 0;
};

/// Whether something is fulfilled: a tick, or a quieter icon when it is not. Layouts: `<check id checked="true"
/// off-icon="icon_lock" colour="positive">`.
class CheckMark : public Graphic {
public:
    CheckMark() : Graphic("positive") {}

    bool IsChecked() const { return _isChecked; }
    void SetChecked(bool checked);

    Box::Span ContentWidth() override;
    float ContentHeight(float width) override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    void Read(Attributes& from) override;

private:
    std::string _offIcon = "icon_x";
    bool _isChecked = false;
};

}  // namespace Engine
