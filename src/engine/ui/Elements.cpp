#include "engine/ui/Elements.h"

#include <algorithm>
#include <array>

#include "engine/ui/BackdropImage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"

namespace Engine {
namespace {

using Align = Arrangement::Align;
using Kind = Arrangement::Kind;

template <class T>
Widget* Add(SceneObject& object) {
    return &object.Add<T>();
}

Widget* AddIcon(SceneObject& object) {
    Image& image = object.Add<Image>();
    image.SetColour("ink");
    return &image;
}

/// A new widget gets its element here.
constexpr std::array All{
    Element{"screen", Kind::Column, Align::Stretch, "screen"},
    Element{"box", Kind::Free},
    Element{"stack", Kind::Stack},
    Element{"row", Kind::Row, Align::Centre},
    Element{"column", Kind::Column},
    Element{"grid", Kind::Grid},
    Element{"card", Kind::Column, Align::Stretch, "card"},
    Element{"line", Kind::Free, Align::Stretch, "line"},
    Element{"space", Kind::Free},
    Element{"panel", Kind::Free},
    Element{"backdrop", Kind::Free, Align::Stretch, {}, Add<BackdropImage>},
    Element{"scroll", Kind::Free, Align::Stretch, {}, Add<ScrollView>},
    Element{"label", Kind::Free, Align::Stretch, {}, Add<Label>},
    Element{"picture", Kind::Free, Align::Stretch, {}, Add<Image>},
    Element{"icon", Kind::Free, Align::Stretch, "icon", AddIcon},
    Element{"button", Kind::Row, Align::Centre, {}, Add<Button>},
};

}  // namespace

const Element* Element::Find(std::string_view tag) {
    const auto found = std::find_if(All.begin(), All.end(), [tag](const Element& each) { return each.tag == tag; });
    return found == All.end() ? nullptr : &*found;
}

}  // namespace Engine
