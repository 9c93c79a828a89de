/*
 * Enters widgets into their box's list for as long as they live, and gives graphics their colour
 * and, inside a button, its variants for the button's states.
 */
#include "engine/ui/Widget.h"

#include <algorithm>

#include "engine/ui/Attributes.h"
#include "engine/ui/Button.h"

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

void Graphic::ReadColour(Attributes& from, const std::string& name) {
    ThemeColour colour = _colour;
    // Set before ReadStates, which hands _colour to the button as the base of the other states.
    if (from.Take(name, colour)) SetColour(colour);
    ReadStates(from, name);
}

void Graphic::ReadStates(Attributes& from, const std::string& name) {
    if (!from.Has("pressed-" + name) && !from.Has("off-" + name)) return;
    // A button's own panel is painted by the button, which does not exist yet.
    Button* button = Object().GetInParents<Button>();
    if (button) button->AddTarget(*this, Button::ReadStates(from, name, _colour));
}

}  // namespace Engine
