#pragma once

#include "engine/drawing/Bitmap.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// What lay behind this when it was first drawn at the screen's present size, soft and dark as the theme says: it lies
/// behind a popup and keeps taps from the rest. The box's opacity fades it in.
class BackdropImage : public Widget {
public:
    bool IsSolid() const override { return true; }
    void OnHidden() override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    Rect OpaqueArea(const Rect& area) const override { return area; }

private:
    Bitmap _picture;
};

}  // namespace Engine
