#pragma once

#include <optional>

#include "engine/base/Names.h"
#include "engine/drawing/Canvas.h"
#include "engine/ui/Widget.h"

namespace Korvane::Tessivar::Game {

/// The screen as it was when a popup opened, blurred and darkened. It keeps taps from what lies behind.
class PopupBackground : public Widget {
public:
    bool IsSolid() const override { return true; }
    void OnShown() override;
    void OnHidden() override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    Rect OpaqueArea(const Rect& area) const override { return area; }

private:
    std::optional<Backdrop> _backdrop;
    Size _pixels;
};

}  // namespace Korvane::Tessivar::Game
