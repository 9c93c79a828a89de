#pragma once

#include <memory>

#include "engine/drawing/Canvas.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// What stood on the screen when this was shown, blurred and darkened: the background of a popup. Its alpha mixes it
/// with what lies behind now. Layouts: `<backdrop id blur="3.5" brightness="0.27" alpha="0.9">`.
class BackdropImage : public Graphic {
public:
    BackdropImage() : Graphic(Colour::White()) {}

    /// 0 is sharp; the theme's blur is 3.5.
    void SetBlur(float blur);
    float Blur() const { return _blur; }
    /// 1 leaves the colours.
    void SetBrightness(float brightness);
    float Brightness() const { return _brightness; }

    bool IsSolid() const override { return true; }
    void OnShown() override;
    void OnHidden() override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    Rect OpaqueArea(const Rect& area) const override;
    void Read(Attributes& from) override;

private:
    std::unique_ptr<Backdrop> _backdrop;
    Size _pixels;
    float _blur = 0;
    float _brightness = 1;
};

}  // namespace Engine
