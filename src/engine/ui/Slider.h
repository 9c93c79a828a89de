#pragma once

#include "engine/base/Event.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// A value between two bounds, set by finger. Its colour fills the part up to the value. Layouts: `<slider id min="0"
/// max="100" value="20" whole="true" colour="kind:accent">`; `enabled="false"` shows it without its handle.
class Slider : public Graphic {
public:
    Slider();

    double Value() const { return _value; }
    /// Kept within the bounds. Raises `Changed` when it differs.
    void SetValue(double value);
    void SetValueSilently(double value);
    double Least() const { return _least; }
    double Most() const { return _most; }
    /// The value moves into the new bounds silently.
    void SetBounds(double least, double most);
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable);
    Event<double>& Changed() { return _changed; }

    Box::Span ContentWidth() override;
    float ContentHeight(float width) override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    void Read(Attributes& from) override;

    bool TakesTaps() const override { return _interactable; }
    bool IsHarmless() const override { return true; }
    void OnClicked(const PointerEvent& event) override;
    bool TakesDrag(const PointerEvent& event) const override;
    void OnDragBegan(const PointerEvent& event) override;
    void OnDragged(const PointerEvent& event) override;

private:
    void Store(double value, bool silently);
    void Follow(Point onScreen);

    Event<double> _changed;
    double _least = 0;
    double _most = 1;
    double _value = 0;
    bool _whole = false;
    bool _interactable = true;
};

/// How far something has come, 0 to 1. Layouts: `<progress id value="0.7" colour="kind:accent">`.
class ProgressBar : public Graphic {
public:
    ProgressBar();

    float Value() const { return _value; }
    void SetValue(double share);

    float ContentHeight(float width) override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    void Read(Attributes& from) override;

private:
    float _value = 0;
};

/// Turns while something loads, and only while it is seen. Layouts: `<spinner id colour="accent">`.
class Spinner : public Graphic {
public:
    Spinner();

    Box::Span ContentWidth() override;
    float ContentHeight(float width) override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    void Read(Attributes& from) override;
    void OnShown() override;
    void OnHidden() override;

private:
    Tween _turning;
    float _degrees = 0;
};

}  // namespace Engine
