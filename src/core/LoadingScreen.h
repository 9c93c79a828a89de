#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// What the player sees until the game opens: the background of the season, and a way to try again when the saved game
/// cannot be opened.
class LoadingScreen : public View {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;

private:
    void ShowProblem();
    void ChangeSeason(bool isNewYear);
    void Retry();

    SceneObject* _mainBackground = nullptr;
    SceneObject* _newYearBackground = nullptr;
    SceneObject* _problem = nullptr;
    Button* _retry = nullptr;
};

}  // namespace Korvane::Tessivar::Game
