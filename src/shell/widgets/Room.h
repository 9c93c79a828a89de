#pragma once

#include <functional>

#include "engine/base/Names.h"
#include "engine/drawing/Geometry.h"
#include "engine/scene/SceneObject.h"

/// For what is fitted into the room that a screen leaves.
namespace Korvane::Tessivar::Game::Room {

/// Calls `refit` each time the layout has given the object another size, as long as the object lives.
void WhenResized(SceneObject& object, std::function<void()> refit);

struct Tiling {
    int columns = 1;
    int rows = 1;
    /// Of one tile, when they fill the room.
    Size tile;
};
/// The grid in which the tiles have most room for a square picture.
Tiling Tile(int count, Size room, float gap, int fewestColumns, int mostColumns);

}  // namespace Korvane::Tessivar::Game::Room
