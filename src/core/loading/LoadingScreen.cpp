/*
 * Shows the start to the player and passes the clicks back to `StartUp`. `Bind` fills the pointers
 * that `OnCreated` needs; that sets the first background and subscribes to the buttons and to the
 * events of `StartUp`. Each change of state goes through `ShowProblem`, which reads the state
 * afresh, while a change of season cross-fades the two backgrounds.
 */
#include "core/loading/LoadingScreen.h"

#include "core/loading/StartUp.h"
#include "engine/motion/Tween.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Theme.h"
#include "save/GameData.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(LoadingScreen);

void LoadingScreen::Bind(Binder& find) {
    find("mainBackground", _mainBackground);
    find("newYearBackground", _newYearBackground);
    find("problemRoom[]", _problemRooms);
    find("problem", _problem);
    find("deviceHint", _deviceHint);
    find("retry", _retry);
    find("startAnew", _startAnew);
    find("question", _question);
    find("confirmAnew", _confirmAnew);
    find("keepSave", _keepSave);
}

void LoadingScreen::OnCreated() {
    // As the last run left it; a change of season fades.
    const bool isNewYear = GameData::NewYearMustEnabled;
    _mainBackground->GetBox().SetOpacity(isNewYear ? 0 : 1);
    _newYearBackground->GetBox().SetOpacity(isNewYear ? 1 : 0);
    const Ref<StartUp> startUp = StartUp::Instance;
    // Without a `StartUp` the screen is just a background, and its buttons do nothing.
    if (!startUp) return;
    _retry->Clicked().Subscribe(&*startUp, &StartUp::RetryStart);
    _startAnew->Clicked().Subscribe(this, &LoadingScreen::AskToStartAnew);
    _confirmAnew->Clicked().Subscribe(&*startUp, &StartUp::StartAnew);
    _keepSave->Clicked().Subscribe(this, &LoadingScreen::ShowProblem);
    startUp->OnStateChanged.Subscribe(this, &LoadingScreen::ShowProblem);
    startUp->OnSeasonChanging.Subscribe(this, &LoadingScreen::ChangeSeason);
    // The state may have changed before the subscription, so it is read once here.
    ShowProblem();
}

// Also the way back from the question: it is hidden here, whether the player keeps the save or the
// state changes.
void LoadingScreen::ShowProblem() {
    const StartUp& startUp = *StartUp::Instance;
    const bool hasFailed = startUp.State() == StartUpState::Failed;
    for (const auto& room : _problemRooms)
        room->SetActive(hasFailed);
    _problem->SetActive(hasFailed);
    // A save counts as damaged only after a failure, so exactly one of the hint and the button is
    // switched on.
    _deviceHint->SetActive(!startUp.IsSaveDamaged());
    _startAnew->Object().SetActive(startUp.IsSaveDamaged());
    _question->SetActive(false);
}

void LoadingScreen::AskToStartAnew() {
    _problem->SetActive(false);
    _question->SetActive(true);
}

void LoadingScreen::ChangeSeason(bool isNewYear) {
    const Theme::Motion& fade = Theme::GetMotion("seasonFade");
    const auto start = [&](SceneObject& background, float opacity) {
        Box& box = background.GetBox();
        // Starts from the present opacity, so a fade that begins halfway does not jump. The
        // callbacks outlive this method and may hold `box`, but not the local `opacity` or `fade`,
        // by reference.
        AnimateTo(
            background, [&box] { return static_cast<double>(box.Opacity()); }, static_cast<double>(opacity),
            fade.seconds, [&box](double value) { box.SetOpacity(static_cast<float>(value)); })
            .SetEase(Ease::OutCubic);
    };
    start(*_mainBackground, isNewYear ? 0 : 1);
    start(*_newYearBackground, isNewYear ? 1 : 0);
}

}  // namespace Korvane::Tessivar::Game
