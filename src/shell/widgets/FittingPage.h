#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Widget.h"

namespace Korvane::Tessivar::Game {

/// A page whose picture gives way to its facts. While all of it fits without scrolling, the screen shows its parts with
/// the id "roomy[]", otherwise those with "tight[]"; the parts "spare[]" go when that is still too much. It fits anew
/// whenever its room or its content changes. Layouts: `<scroll component="FittingPage">`, right in the screen, or the
/// component of a screen that does not scroll.
class FittingPage : public Widget {
public:
    void OnResized() override { Fit(); }
    void OnLateFrame() override;

private:
    void Fit();
    float NeededHeight();

    float _needed = 0;
};

}  // namespace Korvane::Tessivar::Game
