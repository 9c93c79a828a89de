#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

/// Finds things on the screen as a player does, who scrolls to what he wants.
namespace ScreenSearch {

/// Everything shown that a path names. "outer/inner" names one thing inside another; "list[7]" is the row of a list
/// with that number, counted from 0, and "list[Bakery]" the first that shows this text. Lists are scrolled to the row.
std::vector<Engine::SceneObject*> FindShown(std::string_view path);

/// Scrolls as little as needed to show the object, with so much room around it.
void Reveal(Engine::SceneObject& object, float margin = 0);

}  // namespace ScreenSearch
