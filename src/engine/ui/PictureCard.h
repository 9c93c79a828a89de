#pragma once

#include <string>

#include "engine/drawing/Picture.h"
#include "engine/ui/PictureHolder.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// The picture of a catalogue entry on a card whose colour follows from the entry's name, so an entry looks the same
/// everywhere. The picture is as high as `share` of the card's shorter side (the theme's, unless one is given); a wide
/// one fills the card by width. Children stand on it. Layouts: `<picture-card id entry="Solano GT" picture="car"
/// radius="card" aspect="1" share="0.8">`.
class PictureCard : public Widget, public PictureHolder {
public:
    PictureCard();

    /// Without a picture the card is empty: one that is still loading.
    void Set(std::string_view entry, std::string_view picture);
    void SetEntry(std::string_view entry);
    void SetPicture(std::string_view name);
    void SetPicture(Picture picture);
    /// In place of the entry's own colours: a kind of business.
    void SetCardColour(std::optional<ThemeColour> colour);
    void SetCorners(const Corners& corners);

    const Picture& GetPicture() const override { return _picture; }
    Size ShownSize(Size natural) const override;

    void OnDraw(Canvas& canvas, const Rect& area) override;
    void Read(Attributes& from) override;

private:
    std::string _entry;
    Picture _picture;
    std::optional<ThemeColour> _colour;
    std::optional<float> _share;
    Corners _corners;
};

}  // namespace Engine
