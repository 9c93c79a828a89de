#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/tasks/Task.h"

namespace Korvane::Tessivar::Game::Saves {

/// Makes a file from elsewhere, which lies beside the save, the game that is played. What was bought on this device
/// stays. When it fails, or the process ends within it, the game goes on with the save that it had.
Task<> ReplaceDatabase(std::string path);

}  // namespace Korvane::Tessivar::Game::Saves
