#include "engine/ui/Image.h"

#include <algorithm>

#include "engine/ui/Attributes.h"

namespace Engine {

Image::Image() : Graphic(Colour::White()) {}

void Image::SetPicture(std::string_view name) {
    if (_name == name && (!_picture.IsEmpty() || name.empty())) return;
    SetPicture(name.empty() ? Picture() : Pictures::Get(name));
    _name = name;
}
void Image::SetPicture(Picture picture) {
    _name.clear();
    if (_picture == picture) return;
    _picture = std::move(picture);
    ContentChanged();
}

Size Image::ShownSize(Size natural) const {
    return Fitted(natural, {GetBox().Width(), GetBox().Height()}, _fit);
}

void Image::SetCorners(const Corners& corners) {
    if (_corners == corners) return;
    _corners = corners;
    Repaint();
}
void Image::SetFilled(float share) {
    share = std::clamp(share, 0.0f, 1.0f);
    if (_filled == share) return;
    _filled = share;
    Repaint();
}

Box::Span Image::ContentWidth() {
    const float width = _picture.NaturalSize().width;
    return {width, width, width};
}
float Image::ContentHeight(float width) {
    const Size natural = _picture.NaturalSize();
    return natural.width > 0 ? std::min(natural.height, natural.height * width / natural.width) : 0;
}

void Image::OnDraw(Canvas& canvas, const Rect& area) {
    if (_picture.IsEmpty() || area.IsEmpty()) return;
    PictureOptions options;
    options.fit = _fit;
    options.tint = GetColour();
    options.corners = _round ? Corners(std::min(area.width, area.height) / 2) : _corners;
    options.from = _from;
    options.filled = _filled;
    if (_borders == Insets()) {
        canvas.DrawPicture(_picture, area, options);
    } else {
        canvas.DrawNineSlice(_picture, area, _borders, 1, options);
    }
}

void Image::Read(Attributes& from) {
    std::string name;
    if (from.Take("name", name)) SetPicture(name);
    ReadColour(from, "colour");
    from.Take("fit", _fit, {{"inside", Fit::Inside}, {"cover", Fit::Cover}, {"stretch", Fit::Stretch}});
    from.Take("radius", _corners);
    from.Take("round", _round);
    from.Take("filled", _filled);
    from.Take(
        "from", _from,
        {{"left", FillFrom::Left}, {"right", FillFrom::Right}, {"top", FillFrom::Top}, {"bottom", FillFrom::Bottom}});
    from.Take("borders", _borders);
    Repaint();
}

}  // namespace Engine
