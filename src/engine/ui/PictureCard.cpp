#include "engine/ui/PictureCard.h"

#include <algorithm>

#include "engine/drawing/Canvas.h"
#include "engine/drawing/PictureHue.h"
#include "engine/ui/Attributes.h"
#include "engine/ui/Theme.h"

namespace Engine {
namespace {

/// Of the card's width, for a picture that is wider than high.
constexpr float WideShare = 0.86f;

}  // namespace

PictureCard::PictureCard() : _corners(Theme::Radius("card")) {}

void PictureCard::Set(std::string_view entry, std::string_view picture) {
    SetEntry(entry);
    SetPicture(picture);
}
void PictureCard::SetEntry(std::string_view entry) {
    if (_entry == entry) return;
    _entry = entry;
    Repaint();
}
void PictureCard::SetPicture(std::string_view name) {
    SetPicture(name.empty() ? Picture() : Pictures::Get(name));
}
void PictureCard::SetPicture(Picture picture) {
    if (_picture == picture) return;
    _picture = std::move(picture);
    Repaint();
}
void PictureCard::SetCardColour(std::optional<ThemeColour> colour) {
    if (_colour == colour) return;
    _colour = colour;
    Repaint();
}
void PictureCard::SetCorners(const Corners& corners) {
    if (_corners == corners) return;
    _corners = corners;
    Repaint();
}

Size PictureCard::ShownSize(Size natural) const {
    const float share = _share.value_or(Theme::GetPictureLook().share);
    const float width = GetBox().Width();
    return Fitted(natural, {width * std::max(share, WideShare), std::min(width, GetBox().Height()) * share},
                  Fit::Inside);
}

void PictureCard::OnDraw(Canvas& canvas, const Rect& area) {
    const Theme::PictureLook& look = Theme::GetPictureLook();
    if (_colour) {
        canvas.FillRounded(area, _corners, _colour->In(GetBox()));
    } else {
        const auto hue = static_cast<float>(PictureHue(_entry));
        canvas.FillRounded(area, _corners,
                           Fill::Vertical(ColourFromHsl(hue, look.topSaturation, look.topLightness),
                                          ColourFromHsl(hue, look.bottomSaturation, look.bottomLightness)));
    }
    canvas.DrawPicture(_picture, Rect::Around(area.Centre(), ShownSize(_picture.NaturalSize())), {.fit = Fit::Stretch});
}

void PictureCard::Read(Attributes& from) {
    std::string text;
    if (from.Take("entry", text)) SetEntry(text);
    if (from.Take("picture", text)) SetPicture(text);
    ThemeColour colour = Colour();
    if (from.Take("colour", colour)) SetCardColour(colour);
    from.Take("radius", _corners);
    if (float share = 0; from.Take("share", share)) _share = share;
    Repaint();
}

}  // namespace Engine
