#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

/// What a player would stumble over on a laid out screen: a text that is cut off (names that players type may be) or
/// higher than its row, a control or text that sticks out of the screen, controls that overlap or are too close for a
/// finger. One line each.
std::vector<std::string> FindFaults(const Engine::SceneObject& screen);
