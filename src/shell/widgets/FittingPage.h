#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Widget.h"

namespace Korvane::Tessivar::Game {

/// A page whose picture gives way to its facts. While all of it fits without scrolling, the screen shows its parts with
/// the id "roomy[]", otherwise those with "tight[]". Layouts: `<scroll component="FittingPage">`, right in the screen.
class FittingPage : public Widget {
public:
    void OnResized() override;
};

}  // namespace Korvane::Tessivar::Game
