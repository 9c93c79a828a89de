#pragma once

#include "business/dealer/CarDealership.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Widget.h"

namespace Korvane::Tessivar::Game {

/// The bar of a condition, red, orange or green. Layouts: `<box component="CarConditionSlider" height="30"/>`.
class CarConditionSlider : public Widget {
public:
    /// A condition that is known.
    void SetupValues(double value) { Show({value, value}, false); }
    /// An estimate: the bar is filled to its middle, and marks stand at its bounds.
    void SetupBounds(CarDealership::Range bounds) { Show(bounds, true); }
    /// Changes are seen to move. Not for a cell, which shows one car after another.
    void SetGlides(bool glides) { _glides = glides; }

    static ThemeColour SelectColor(double value);

    void OnDraw(Canvas& canvas, const Rect& area) override;
    Insets Overflow() const override;
    void OnHidden() override;

private:
    void Show(CarDealership::Range bounds, bool hasMarks);

    CarDealership::Range _target;
    CarDealership::Range _shown;
    Tween _gliding;
    bool _hasMarks = false;
    bool _glides = false;
    /// Since it came into sight.
    bool _hasValue = false;
};

}  // namespace Korvane::Tessivar::Game
