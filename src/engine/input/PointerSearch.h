#pragma once

#include "engine/drawing/Geometry.h"

namespace Engine {

class Box;
class SceneObject;
class Widget;

/// What lies under a point of the screen, from the front to the first solid box.
///
/// Small widgets can be touched in `Input::LeastTouchSize` around their middle. What is hit exactly comes first, but
/// for a small widget inside it.
class PointerSearch {
public:
    explicit PointerSearch(Point onScreen);

    /// The solid object; null where there is none.
    SceneObject* Touched() const { return _touched; }
    /// The widget that a tap goes to.
    Widget* TapTarget() const { return _target; }

    /// Whether the point still counts as on the widget.
    static bool IsOver(const Widget& widget, Point onScreen);

private:
    bool Visit(Box& box, Point onParent);

    SceneObject* _touched = nullptr;
    Widget* _target = nullptr;
    Widget* _near = nullptr;
    float _nearest = 0;
};

}  // namespace Engine
