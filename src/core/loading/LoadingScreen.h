#pragma once

#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// What the player sees until the game opens: the background of the season, and the ways out when the saved game
/// cannot be opened: to try again, or to start anew.
class LoadingScreen : public View {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;

private:
    void ShowProblem();
    void ChangeSeason(bool isNewYear);
    void AskToStartAnew();

    SceneObject* _mainBackground = nullptr;
    SceneObject* _newYearBackground = nullptr;
    std::vector<SceneObject*> _problemRooms;
    SceneObject* _problem = nullptr;
    SceneObject* _deviceHint = nullptr;
    Button* _retry = nullptr;
    Button* _startAnew = nullptr;
    SceneObject* _question = nullptr;
    Button* _confirmAnew = nullptr;
    Button* _keepSave = nullptr;
};

}  // namespace Korvane::Tessivar::Game
