#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Says whether the player is signed in, and opens `AuthScreen`. Layouts: `<use template="sign_in_chip"/>`.
class SignInChip : public View {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;

private:
    void Follow() override;
    void Redraw() override;

    SceneObject* _authArrow = nullptr;
    SceneObject* _authOffer = nullptr;
    Label* _authText = nullptr;
};

}  // namespace Korvane::Tessivar::Game
