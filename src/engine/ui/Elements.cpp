/*
 * Maps a tag of a layout file to the arrangement, the style and the widget that its element starts
 * with. The table is fixed at compile time and lives as long as the program, so a pointer from
 * Find stays valid and nobody has to free it. A row holds a function rather than a widget: calling
 * it with a scene object puts a new widget there, and rows without one stand for plain boxes.
 */
#include "engine/ui/Elements.h"

#include <algorithm>
#include <array>

#include "engine/ui/Button.h"
#include "engine/ui/EvenLabel.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/LineChart.h"
#include "engine/ui/List.h"
#include "engine/ui/PageSwiper.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Particles.h"
#include "engine/ui/PictureCard.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Tabs.h"

namespace Engine {
namespace {

using Align = Arrangement::Align;
using Kind = Arrangement::Kind;

// Gives the widget types one common signature, so that a plain function pointer in the table can
// stand for any of them. T must be a complete type derived from Widget, or the returned address
// does not convert.
template <class T>
Widget* Add(SceneObject& object) {
    return &object.Add<T>();
}

// Unlike a `picture`, which gets its Image as it is, an icon starts with the branch's ink and so
// changes colour along with the texts around it.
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
    Element{"scroll", Kind::Free, Align::Stretch, {}, Add<ScrollView>},
    Element{"label", Kind::Free, Align::Stretch, {}, Add<Label>},
    Element{"even-label", Kind::Free, Align::Stretch, {}, Add<EvenLabel>},
    Element{"picture", Kind::Free, Align::Stretch, {}, Add<Image>},
    Element{"icon", Kind::Free, Align::Stretch, "icon", AddIcon},
    Element{"button", Kind::Row, Align::Centre, {}, Add<Button>},
    Element{"toggle", Kind::Row, Align::Centre, {}, Add<Toggle>},
    Element{"toggles", Kind::Row, Align::Centre, {}, Add<ToggleGroup>},
    Element{"tabs", Kind::Row, Align::Stretch, "tabs", Add<Tabs>},
    Element{"pages", Kind::Free, Align::Stretch, {}, Add<PageSwiper>},
    Element{"switch", Kind::Free, Align::Stretch, {}, Add<Switch>},
    Element{"check", Kind::Free, Align::Stretch, {}, Add<CheckMark>},
    Element{"slider", Kind::Free, Align::Stretch, {}, Add<Slider>},
    Element{"progress", Kind::Free, Align::Stretch, {}, Add<ProgressBar>},
    Element{"spinner", Kind::Free, Align::Stretch, {}, Add<Spinner>},
    Element{"field", Kind::Row, Align::Centre, "field", Add<InputField>},
    Element{"list", Kind::Free, Align::Stretch, {}, Add<List>},
    Element{"head", Kind::Column, Align::Stretch, {}, Add<ListHead>},
    Element{"chart", Kind::Free, Align::Stretch, {}, Add<LineChart>},
    Element{"particles", Kind::Free, Align::Stretch, {}, Add<Particles>},
    Element{"picture-card", Kind::Free, Align::Stretch, {}, Add<PictureCard>},
};

}  // namespace

// Tags must match exactly, upper and lower case included: `row` is found, `Row` gives null, which
// the caller has to check. The first match wins, so a second entry with the same tag would never
// be reached.
const Element* Element::Find(std::string_view tag) {
    const auto found = std::find_if(All.begin(), All.end(), [tag](const Element& each) { return each.tag == tag; });
    return found == All.end() ? nullptr : &*found;
}

}  // namespace Engine
