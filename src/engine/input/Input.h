#pragma once

#include <string_view>

#include "engine/base/Event.h"
#include "engine/input/InputEvents.h"

namespace Engine {

class SceneObject;
class Widget;

/// What the phone offers to type with.
enum class Keyboard { None, Text, WholeNumber, DecimalNumber };

/// One finger and one keyboard. The window feeds it (see WindowEvents.h); tests do so directly. Positions are theme
/// units on the screen.
class Input {
public:
    /// Off: nothing reaches a widget, and what was pressed is released without a click. Keys are still counted.
    static void SetEnabled(bool enabled);
    static bool IsEnabled();

    /// What happened some seconds ago tells its age: a slow frame hands over a whole swipe at once.
    static void PointerDown(Point position, double age = 0);
    static void PointerMove(Point position, double age = 0);
    static void PointerUp(Point position, double age = 0);
    /// The system took the finger away.
    static void PointerCancel();
    static void Wheel(Point position, Point by);
    static void Tap(Point position) {
        PointerDown(position);
        PointerUp(position);
    }

    static void KeyDown(const KeyPress& key);
    static void Text(std::string_view text);
    static void Composing(std::string_view text);
    /// Whether the key went down in this frame and no widget with the focus took it.
    static bool WasPressed(Key key);
    static Event<const KeyPress&>& KeyPressed();
    /// A key from 0 to 9 went down, for the developers' shortcuts.
    static Event<int>& DigitPressed();

    /// Gives a widget the keys; null takes them away. A hidden widget loses them.
    static void Focus(Widget* widget, Keyboard keyboard = Keyboard::Text);
    static Widget* Focused();
    /// Raised when text is wanted (true), also anew, or no longer: shows the phone's keyboard.
    static Event<bool>& TextWanted();
    /// What the widget with the focus has asked for.
    static Keyboard WantedKeyboard();

    /// The widget that a tap at this place would reach, or null.
    static Widget* FindTapTarget(Point position);
    static SceneObject* FindSolid(Point position);
    /// Whether a tap there would be dropped now, because the player can't have seen yet what it would do.
    static bool IsStrayTap(Point position);
    /// The widget that handles its click now, if it calls itself harmless: nothing may cost the player anything then.
    static Widget* ClickedHarmless();

    /// Units that a finger moves before a press becomes a drag.
    static constexpr float DragThreshold = 30;
    static constexpr double HoldSeconds = 0.5;
    static constexpr float LeastTouchSize = 120;

    /// Forgets every state.
    static void Clear();
};

}  // namespace Engine
