#include "engine/ui/BackdropImage.h"

#include "engine/drawing/Canvas.h"
#include "engine/drawing/Display.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"

namespace Engine {

void BackdropImage::OnShown() {
    // The popup itself has not been drawn yet.
    if (!Screen::GetDisplay()) return;
    const Theme::BackdropLook& look = Theme::GetBackdropLook();
    _picture = Blurred(Screen::Pixels(), look.blur * Screen::Scale(), look.brightness);
}
void BackdropImage::OnHidden() {
    _picture = {};
}

void BackdropImage::OnDraw(Canvas& canvas, const Rect& area) {
    const Size pixels{static_cast<float>(_picture.Width()), static_cast<float>(_picture.Height())};
    const std::optional<Matrix> toPixels = canvas.GetTransform().Inverted();
    if (!toPixels || Screen::GetDisplay()->PixelSize() != pixels) {
        // The window got another size: the old picture does not fit any more.
        canvas.FillRect(area, Theme::GetColour("scrim"));
        return;
    }
    canvas.Save();
    canvas.Transform(*toPixels);
    canvas.DrawBitmap(_picture, {0, 0, pixels.width, pixels.height});
    canvas.Restore();
}

}  // namespace Engine
