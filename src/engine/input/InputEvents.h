#pragma once

#include <cstdint>

#include "engine/drawing/Geometry.h"

namespace Engine {

/// All positions are theme units on the screen; `box.ToLocal(event.position)` gives a widget's own.
struct PointerEvent {
    Point position;
    /// Since the last event.
    Point delta;
    /// Where the finger came down.
    Point pressedAt;
    /// Units a second over the last moments; for what goes on after the finger lets go.
    Point speed;

    Point Moved() const { return position - pressedAt; }
};

enum class Key : std::uint8_t {
    None,
    Back,    ///< the phone's back key
    Escape,  ///< the same on a desktop, where it never ends the game
    Space,
    Enter,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    SelectAll,
    Copy,
    Cut,
    Paste
};

struct KeyPress {
    Key key = Key::None;
    bool shift = false;
    /// Word by word.
    bool control = false;
    bool isRepeated = false;
};

}  // namespace Engine
