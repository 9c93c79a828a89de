#include "engine/ui/Widget.h"

#include <algorithm>

namespace Engine {

Widget::~Widget() {
    if (_box) std::erase(_box->_widgets, this);
}

void Widget::OnAttached() {
    _box = &GetBox();
    _box->_widgets.push_back(this);
    ContentChanged();
}

void Graphic::SetColour(const ThemeColour& colour) {
    if (_colour == colour) return;
    _colour = colour;
    Repaint();
}

void Graphic::SetAlpha(float alpha) {
    SetColour(_colour.WithAlpha(alpha));
}

}  // namespace Engine
