#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// All that a second game on the same data folder shows.
class AlreadyOpenScreen : public View {
public:
    /// In place of the first scene. The game ends when the player has read it.
    static void ShowAndEnd();

    void Bind(Binder& find) override;
};

}  // namespace Korvane::Tessivar::Game
