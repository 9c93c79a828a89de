#pragma once

#include <string_view>

#include "engine/drawing/Geometry.h"
#include "engine/input/InputEvents.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"

namespace Engine {

class Attributes;
class Canvas;

/// Base of everything that is seen or touched. How a widget is written:
///
/// - Derive from `Widget` (from `Graphic` if it has one colour) and draw in `OnDraw`, in theme units, inside `area`.
/// - A setter compares, stores, and calls `Repaint()` when only the look changed or `ContentChanged()` when the wanted
///   size may have changed too. Never call them every frame: a resting screen draws nothing.
/// - Measure in `ContentWidth` and `ContentHeight` if the size follows the content.
/// - What moves runs in a routine (`StartRoutine`) or tween that ends, not in `OnFrame`.
/// - Parts of it are child objects with widgets of their own, built in `OnAttached` or found by the layout file.
/// - Touch: say what it takes (`TakesTaps`, `TakesDrag`) and override the hooks. A hook may destroy the widget.
/// - To name it in layout files, read its attributes in `Read` and add a line to the table in Elements.cpp.
class Widget : public Component {
public:
    ~Widget() override;

    /// The tightest, the least and the preferred width.
    virtual Box::Span ContentWidth() { return {}; }
    virtual float ContentHeight(float /*width*/) { return 0; }
    /// Where the first line of text stands, from the upper edge; 0 without text.
    virtual float Baseline(float /*width*/) const { return 0; }

    virtual void OnDraw(Canvas& /*canvas*/, const Rect& /*area*/) {}
    /// After the children: a scroll bar, a border over a picture.
    virtual void OnDrawOver(Canvas& /*canvas*/, const Rect& /*area*/) {}
    /// How far it draws beyond its area: shadows and rings.
    virtual Insets Overflow() const { return {}; }
    /// The part of the area behind which nothing shows: what lies there need not be drawn.
    virtual Rect OpaqueArea(const Rect& /*area*/) const { return {}; }
    /// The layout gave it another size. May change other boxes, which are laid out in the same step.
    virtual void OnResized() {}

    /// Takes its attributes from a layout file.
    virtual void Read(Attributes& /*from*/) {}
    virtual void OnLanguageChanged() {}
    /// Where the children of its element go, and whose arrangement `gap`, `padding` and so on mean.
    virtual SceneObject& Inner() { return Object(); }

    // Pointer. The topmost solid box under the finger and its parents are asked, the innermost first.

    /// Whether taps are for this widget; also true for a disabled button, which swallows them.
    virtual bool TakesTaps() const { return false; }
    /// It costs and gives away nothing, in any state: it shows, chooses, counts, leads somewhere or only gives. So it
    /// takes every tap as soon as it is there, but for the repetition of the one that brought it there (see
    /// `StrayTap`); another tap takes it back.
    virtual bool IsHarmless() const { return false; }
    /// Keeps taps from what lies behind.
    virtual bool IsSolid() const { return TakesTaps(); }
    /// The finger came down on it or inside it, before anybody takes the tap. True swallows the tap: a running scroll
    /// view is only stopped.
    virtual bool OnTouched(const PointerEvent& /*event*/) { return false; }
    virtual void OnPressed(const PointerEvent& /*event*/) {}
    /// The finger left (true: came back onto) the pressed widget.
    virtual void OnPressedOver(bool /*isOver*/) {}
    /// Follows every `OnPressed`: the finger went up, or somebody else took the pointer, or it was hidden.
    virtual void OnReleased(const PointerEvent& /*event*/) {}
    /// After `OnReleased`, when the finger went up over the widget.
    virtual void OnClicked(const PointerEvent& /*event*/) {}
    /// Once, after half a second without moving away; the click then does not come if this returns true.
    virtual bool OnHeld(const PointerEvent& /*event*/) { return false; }

    /// Asked when the finger has moved past the threshold: `event.Moved()` tells the direction.
    virtual bool TakesDrag(const PointerEvent& /*event*/) const { return false; }
    virtual void OnDragBegan(const PointerEvent& /*event*/) {}
    virtual void OnDragged(const PointerEvent& /*event*/) {}
    virtual void OnDragEnded(const PointerEvent& /*event*/) {}
    /// False passes it on to the parents. `by` is in theme units: positive y shows what lies further down.
    virtual bool OnWheel(const PointerEvent& /*event*/, Point /*by*/) { return false; }

    // Keyboard, for the widget that has the focus (`Input::Focus`).

    virtual void OnFocusGained() {}
    virtual void OnFocusLost() {}
    virtual void OnText(std::string_view /*text*/) {}
    /// Text that the input method has not finished; empty when it is done.
    virtual void OnComposing(std::string_view /*text*/) {}
    /// False leaves the key to the rest of the game.
    virtual bool OnKey(const KeyPress& /*key*/) { return false; }

protected:
    /// Draw this widget again.
    void Repaint() { GetBox().Repaint(); }
    /// Measure it again; if the wanted size is as before, only draw it.
    void ContentChanged() { GetBox().ContentChanged(); }
    void OnAttached() override;

private:
    Box* _box = nullptr;
};

/// A widget with one colour: label, image, panel. Views colour several of them together.
class Graphic : public Widget {
public:
    /// A colour or the name of one in the theme: `SetColour("positive")`.
    void SetColour(const ThemeColour& colour);
    const ThemeColour& GetThemeColour() const { return _colour; }
    /// The colour as drawn.
    Colour GetColour() const { return _colour.In(GetBox()); }

protected:
    explicit Graphic(const ThemeColour& colour) : _colour(colour) {}
    /// The attribute of that name and, inside a button, "pressed-" and "off-" it: the colours in the button's states.
    void ReadColour(Attributes& from, const std::string& name);
    void ReadStates(Attributes& from, const std::string& name);

private:
    ThemeColour _colour;
};

}  // namespace Engine
