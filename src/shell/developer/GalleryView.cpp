/*
 * Gives the gallery's widgets sample content: a chart, a long list whose cells are filled by
 * index, buttons held down and a selected input field.
 */
#include "shell/developer/GalleryView.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Numbers.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(GalleryView);
REGISTER_COMPONENT(GalleryItem);

void GalleryView::Bind(Binder& find) {
    find("chart", _chart);
    find("list", _list);
    find("typing", _typing);
    find("pressed[]", _pressed);
}

// Adds 121 points, one a minute from 19:40 to 21:40. The fixed seed repeats the same curve, and
// the range of steps leans upward, its middle being +0.5.
void GalleryView::OnCreated() {
    constexpr int Minutes = 120;
    const UtcTime end(2026, 1, 5, 21, 40);
    RandomGenerator random(7);
    double value = 362;
    for (int i = 0; i <= Minutes; ++i) {
        _chart->AddPoint(end.AddMinutes(i - Minutes), value);
        value += random.Double(-4.6, 5.6);
    }
    _list->SetSource(*this);
}

void GalleryView::OnShown() {
    // No release follows, so the buttons stay in their pressed look.
    for (Button* button : _pressed)
        button->OnPressed({});
    _typing->Select();
}

void GalleryView::SetCell(SceneObject& cell, int index) {
    cell.Get<GalleryItem>()->Configure(index);
}

void GalleryItem::Bind(Binder& find) {
    find("name", _name);
    find("price", _price);
}

// The price follows from the index alone, so a reused cell shows the same row again: index 1 gives
// "Entry 2" and 919.37.
void GalleryItem::Configure(int index) {
    _name->SetText("Entry " + std::to_string(index + 1));
    _price->SetText("$ " + FormatNumber(std::fmod(index * 7919.37, 1000), "N2"));
}

}  // namespace Korvane::Tessivar::Game
