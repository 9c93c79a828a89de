/*
 * Moves the box with the pointer and remembers the last offset at which it lay fully inside its
 * parent, to return to on release.
 */
#include "shell/developer/DraggableContent.h"

#include <cmath>

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(DraggableContent);

// In a parent 400 wide, a box 100 wide may be up to (400 - 100) / 2 = 150 from the middle either
// way, edges included.
bool DraggableContent::IsWithinBounds(Point position) const {
    const Size room = GetBox().Parent()->GetSize();
    const Size size = GetBox().GetSize();
    return std::abs(position.x) <= (room.width - size.width) / 2 &&
           std::abs(position.y) <= (room.height - size.height) / 2;
}

void DraggableContent::OnDragBegan(const PointerEvent& event) {
    _previousPosition = GetBox().Offset();
    // Keeps the grabbed spot under the finger, so the box does not jump to centre on it.
    _pointerOffset = event.pressedAt - GetBox().Offset();
    OnDragged(event);
}

void DraggableContent::OnDragged(const PointerEvent& event) {
    _wasDrag = true;
    const Point position = event.position - _pointerOffset;
    GetBox().SetOffset(position);
    // Offsets outside are shown but not remembered.
    if (IsWithinBounds(position)) _previousPosition = position;
}

void DraggableContent::OnDragEnded(const PointerEvent& /*event*/) {
    GetBox().SetOffset(_previousPosition);
    _wasDrag = false;
}

}  // namespace Korvane::Tessivar::Game
