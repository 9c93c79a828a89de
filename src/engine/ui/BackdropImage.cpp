#include "engine/ui/BackdropImage.h"

#include "engine/ui/Attributes.h"
#include "engine/ui/Screen.h"

namespace Engine {

void BackdropImage::SetBlur(float blur) {
    if (_blur == blur) return;
    _blur = blur;
    Repaint();
}
void BackdropImage::SetBrightness(float brightness) {
    if (_brightness == brightness) return;
    _brightness = brightness;
    Repaint();
}

void BackdropImage::OnShown() {
    // The popup itself has not been drawn yet.
    if (!Screen::GetDisplay()) return;
    _backdrop = std::make_unique<Backdrop>(Screen::Pixels(), Screen::Scale());
    _pixels = Screen::GetDisplay()->PixelSize();
}
void BackdropImage::OnHidden() {
    _backdrop.reset();
}

void BackdropImage::OnDraw(Canvas& canvas, const Rect& area) {
    const std::optional<Matrix> toPixels = canvas.GetTransform().Inverted();
    if (!toPixels) return;
    if (!_backdrop || Screen::GetDisplay()->PixelSize() != _pixels) {
        // The window got another size: the old picture does not fit any more.
        canvas.FillRect(area, ThemeColour("scrim").WithAlpha(Alpha()).In(GetBox()));
        return;
    }
    canvas.Save();
    canvas.Transform(*toPixels);
    canvas.MultiplyOpacity(Alpha());
    _backdrop->Draw(canvas, _blur, _brightness);
    canvas.Restore();
}

Rect BackdropImage::OpaqueArea(const Rect& area) const {
    return _backdrop && Alpha() >= 1 ? area : Rect();
}

void BackdropImage::Read(Attributes& from) {
    from.Take("blur", _blur);
    from.Take("brightness", _brightness);
    float alpha = 1;
    if (from.Take("alpha", alpha)) SetAlpha(alpha);
}

}  // namespace Engine
