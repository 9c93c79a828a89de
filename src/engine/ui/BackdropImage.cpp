/*
 * Draws a blurred picture of what lies behind the box, taken when it is first needed and kept
 * until the box is hidden or the display's pixel size changes.
 */
#include "engine/ui/BackdropImage.h"

#include "engine/drawing/Canvas.h"
#include "engine/drawing/Display.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"

namespace Engine {

void BackdropImage::OnHidden() {
    _picture = {};
}

void BackdropImage::OnDraw(Canvas& canvas, const Rect& /*area*/) {
    const std::optional<Matrix> toPixels = canvas.GetTransform().Inverted();
    if (!toPixels) return;
    const Size pixels = Screen::GetDisplay()->PixelSize();
    if (pixels != Size{static_cast<float>(_picture.Width()), static_cast<float>(_picture.Height())}) {
        const Theme::BackdropLook& look = Theme::GetBackdropLook();
        _picture = Blurred(Screen::DrawBehind(GetBox()), look.blur * Screen::Scale(), look.brightness);
    }
    canvas.Save();
    // Cancels the canvas's present transform, so the picture covers the display pixel for pixel
    // however the box is moved or scaled.
    canvas.Transform(*toPixels);
    canvas.DrawBitmap(_picture, {0, 0, pixels.width, pixels.height});
    canvas.Restore();
}

}  // namespace Engine
