#pragma once

#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Korvane::Tessivar::Game {

/// For layouts: each time its screen is shown there may be an ad break.
class ScreenOpenAdBreakHandler : public Component {
public:
    void OnShown() override;
};

}  // namespace Korvane::Tessivar::Game
