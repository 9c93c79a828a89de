#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Arrangement.h"

namespace Engine {

class Widget;

/// One kind of element in a layout file.
struct Element {
    std::string_view tag;
    Arrangement::Kind kind = Arrangement::Kind::Free;
    Arrangement::Align align = Arrangement::Align::Stretch;
    /// A style of the theme that it has without being asked.
    std::string_view style;
    /// Null for a plain box.
    Widget* (*add)(SceneObject&) = nullptr;

    static const Element* Find(std::string_view tag);
};

}  // namespace Engine
