#include "engine/input/PointerSearch.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Widget.h"

namespace Engine {
namespace {

Rect TouchArea(const Box& box) {
    const float x = std::max(0.0f, Input::LeastTouchSize - box.Width()) / 2;
    const float y = std::max(0.0f, Input::LeastTouchSize - box.Height()) / 2;
    return box.Area().Inset({-x, -y, -x, -y});
}

bool TakesInput(const SceneObject* object) {
    for (; object; object = object->Parent()) {
        if (object->FindBox() && !object->FindBox()->TakesInput()) return false;
    }
    return true;
}

Widget* TapWidget(const SceneObject& object) {
    for (const auto& component : object.Components()) {
        auto* widget = dynamic_cast<Widget*>(component.get());
        if (widget && widget->IsShown() && widget->TakesTaps()) return widget;
    }
    return nullptr;
}

}  // namespace

PointerSearch::PointerSearch(Point onScreen) {
    const std::vector<SceneObject*> roots = Scenes::Roots();
    for (auto root = roots.rbegin(); root != roots.rend(); ++root) {
        if ((*root)->FindBox() && (*root)->IsShown() && Visit(*(*root)->FindBox(), onScreen)) break;
    }
    for (const SceneObject* object = _touched; object && !_target; object = object->Parent())
        _target = TapWidget(*object);
    if (_near && (!_target || _target->Object().Contains(&_near->Object()))) {
        _target = _near;
        if (!_near->Object().Contains(_touched)) _touched = &_near->Object();
    }
    if (_target && !TakesInput(&_target->Object())) _target = nullptr;
    if (!TakesInput(_touched)) _touched = nullptr;
}

bool PointerSearch::Visit(Box& box, Point onParent) {
    if (box._opacity <= 0) return false;
    const std::optional<Matrix> inverted = box.LocalMatrix().Inverted();
    if (!inverted) return false;
    const Point at = inverted->Apply(onParent);
    const bool isInside = box.Area().Contains(at);
    if (box._clips && !isInside) return false;

    const auto& children = box._object.Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if ((*child)->FindBox() && (*child)->IsShown() && Visit(*(*child)->FindBox(), at)) return true;
    }
    if (isInside && (box._solid || std::any_of(box._widgets.begin(), box._widgets.end(), [](const Widget* widget) {
                         return widget->IsShown() && widget->IsSolid();
                     }))) {
        _touched = &box._object;
        return true;
    }
    if (!isInside && !box._widgets.empty() && TouchArea(box).Contains(at)) {
        Widget* widget = TapWidget(box._object);
        const float distance = (at - box.Area().Centre()).Length();
        if (widget && (!_near || distance < _nearest)) {
            _near = widget;
            _nearest = distance;
        }
    }
    return false;
}

bool PointerSearch::IsOver(const Widget& widget, Point onScreen) {
    const Box& box = widget.GetBox();
    // A little more than where the press began: fingers roll.
    return TouchArea(box).Inset(-Input::DragThreshold).Contains(box.ToLocal(onScreen));
}

}  // namespace Engine
