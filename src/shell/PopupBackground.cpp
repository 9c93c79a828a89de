/*
 * Captures the screen when shown, draws that capture blurred and darkened behind the popup, and
 * drops it when hidden.
 */
#include "shell/PopupBackground.h"

#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr float Blur = 3.5f;
constexpr float Brightness = 0.27f;

}  // namespace

void PopupBackground::OnShown() {
    const Display* display = Screen::GetDisplay();
    if (!display) return;
    _pixels = display->PixelSize();
    _backdrop.emplace(Screen::Pixels(), Screen::Scale());
}

void PopupBackground::OnHidden() {
    _backdrop.reset();
}

void PopupBackground::OnDraw(Canvas& canvas, const Rect& area) {
    const Display* display = Screen::GetDisplay();
    // A capture fits only the pixel size it was taken at; after a resize, or without one, a plain
    // scrim is drawn.
    if (!_backdrop || !display || !(display->PixelSize() == _pixels)) {
        canvas.FillRect(area, Theme::GetColour("scrim"));
        return;
    }
    canvas.Save();
    // Cancels the current transform, so that the capture is drawn in screen pixels wherever this
    // widget lies.
    canvas.Transform(*canvas.GetTransform().Inverted());
    _backdrop->Draw(canvas, Blur, Brightness);
    canvas.Restore();
}

}  // namespace Korvane::Tessivar::Game
