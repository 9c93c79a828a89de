#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Widget.h"

namespace Korvane::Tessivar::Game {

/// Lets the finger move its box about, anchored in the middle of its parent. Dropped partly outside, it goes back to
/// where it last lay fully inside.
class DraggableContent : public Widget {
public:
    /// From the first step of a drag until it ends.
    bool WasDrag() const { return _wasDrag; }
    /// For a distance between the two middles.
    bool IsWithinBounds(Point position) const;

    bool TakesDrag(const PointerEvent& /*event*/) const override { return true; }
    void OnDragBegan(const PointerEvent& event) override;
    void OnDragged(const PointerEvent& event) override;
    void OnDragEnded(const PointerEvent& event) override;

private:
    Point _previousPosition;
    Point _pointerOffset;
    bool _wasDrag = false;
};

}  // namespace Korvane::Tessivar::Game
