#pragma once

#include "engine/base/Names.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Tessivar::Game {

/// How many of the box's four corners lie on the screen.
int CountCornersVisibleFrom(SceneObject& object);
/// It is shown and at least one corner (all four) lies on the screen.
bool IsVisibleFrom(SceneObject& object);
bool IsFullyVisibleFrom(SceneObject& object);

}  // namespace Korvane::Tessivar::Game
