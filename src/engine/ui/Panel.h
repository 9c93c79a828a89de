#pragma once

#include <optional>

#include "engine/drawing/Canvas.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// A shape behind its children: card, strip, pill, ring, hairline. It keeps taps from what lies behind it. Layouts:
/// attributes of any element: `fill="surface"`, `fill="accentLight accent"` (from top to bottom), `radius="card"`,
/// `radius="72 72 0 0"`, `round="true"`, `border="accent" border-width="6"`, `shadow="floating"`.
class Panel : public Graphic {
public:
    Panel();

    /// A second colour at the lower edge makes a gradient; none ends it.
    void SetLowerColour(std::optional<ThemeColour> colour);
    const std::optional<ThemeColour>& LowerColour() const { return _lower; }
    void SetCorners(const Corners& corners);
    /// How much of it shows, 0 to 1: bars.
    void SetFilled(float share);

    bool IsSolid() const override { return _solid; }
    void SetSolid(bool solid) { _solid = solid; }

    void OnDraw(Canvas& canvas, const Rect& area) override;
    Insets Overflow() const override;
    Rect OpaqueArea(const Rect& area) const override;
    void Read(Attributes& from) override;

private:
    std::optional<ThemeColour> _lower;
    std::optional<Shadow> _shadow;
    ThemeColour _borderColour;
    Corners _corners;
    float _border = 0;
    float _filled = 1;
    FillFrom _from = FillFrom::Left;
    bool _round = false;
    bool _solid = true;
};

}  // namespace Engine
