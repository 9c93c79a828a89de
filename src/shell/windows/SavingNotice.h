#pragma once

#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Stands on top of every screen for as long as the game cannot be saved. It asks nothing.
class SavingNotice : public View {
public:
    void Bind(Binder& find) override;
    void OnFrame() override;

private:
    SceneObject* _notice = nullptr;
};

}  // namespace Korvane::Tessivar::Game
