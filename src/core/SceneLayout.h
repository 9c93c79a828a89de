#pragma once

#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Korvane::Tessivar::Game {

/// Opens the layout that has the name of its object, and shows it. For the screens that a scene starts with.
class SceneLayout : public Component {
public:
    void OnCreated() override;
};

}  // namespace Korvane::Tessivar::Game
