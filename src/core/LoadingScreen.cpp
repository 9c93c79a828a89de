/*
 * Shows one of two season backgrounds, and a problem object while start-up has failed. Bind must
 * have filled the pointers before OnCreated uses them. From then on BalanceCounter drives the
 * screen through its events, and the retry button hands control back to it.
 */
#include "core/LoadingScreen.h"

#include "core/BalanceCounter.h"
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
    find("problem", _problem);
    find("retry", _retry);
}

void LoadingScreen::OnCreated() {
    // As the last run left it; a change of season fades.
    const bool isNewYear = GameData::NewYearMustEnabled;
    _mainBackground->GetBox().SetOpacity(isNewYear ? 0 : 1);
    _newYearBackground->GetBox().SetOpacity(isNewYear ? 1 : 0);
    _retry->Clicked().Subscribe(this, &LoadingScreen::Retry);
    if (const auto economy = BalanceCounter::Instance) {
        economy->OnStateChanged.Subscribe(this, &LoadingScreen::ShowProblem);
        economy->OnSeasonChanging.Subscribe(this, &LoadingScreen::ChangeSeason);
        // A failure from before the subscription raises no new event here, so the present state is
        // looked at once by hand.
        ShowProblem();
    }
}

void LoadingScreen::ShowProblem() {
    _problem->SetActive(BalanceCounter::Instance->State() == StartUpState::Failed);
}

void LoadingScreen::ChangeSeason(bool isNewYear) {
    const Theme::Motion& fade = Theme::GetMotion("seasonFade");
    const auto start = [&](SceneObject& background, float opacity) {
        Box& box = background.GetBox();
        // Both lambdas refer to the background's own Box, which therefore has to outlive the fade.
        AnimateTo(
            background, [&box] { return static_cast<double>(box.Opacity()); }, static_cast<double>(opacity),
            fade.seconds, [&box](double value) { box.SetOpacity(static_cast<float>(value)); })
            .SetEase(Ease::OutCubic);
    };
    // The two fades run together in opposite directions, so one background comes in while the
    // other goes out.
    start(*_mainBackground, isNewYear ? 0 : 1);
    start(*_newYearBackground, isNewYear ? 1 : 0);
}

void LoadingScreen::Retry() {
    BalanceCounter::Instance->RetryStart();
}

}  // namespace Korvane::Tessivar::Game
