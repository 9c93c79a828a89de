#pragma once

#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Lies above every screen for as long as the game cannot be saved. It asks nothing and takes no taps.
class SavingNotice : public View {
public:
    void Bind(Binder& find) override;
    void OnFrame() override;

private:
    SceneObject* _notice = nullptr;
};

}  // namespace Korvane::Tessivar::Game
