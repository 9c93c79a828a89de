#pragma once

#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Korvane::Tessivar::Game {

/// For an object without an opener that stands in for the top window: when it is shown it takes that window's place on
/// the stack, so the back key closes it next. Layouts: `component="ShowStackHandler"`.
class ShowStackHandler : public Component {
public:
    void OnShown() override;
};

}  // namespace Korvane::Tessivar::Game
