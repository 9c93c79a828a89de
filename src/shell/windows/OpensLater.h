#pragma once

namespace Korvane::Tessivar::Game {

/// What a button says whose part of the game comes with a later version.
void TellThatItOpensLater();

}  // namespace Korvane::Tessivar::Game
