/*
 * Switches between the screens of the tabs and keeps the window stack in step with the choice. A
 * change in the toggle group leads to `Show`, which closes the windows over the old screen, swaps
 * the screens and pushes the new one unless it is the earning screen. `OnLateFrame` works the
 * other way round: once the stack is empty, it turns the earning tab on.
 */
#include "shell/windows/GameScene.h"

#include <algorithm>

#include "core/loading/LoadedGame.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Theme.h"
#include "save/GameData.h"
#include "shell/payment/RewardOffer.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/ScreenTimeHandler.h"

namespace Korvane::Tessivar::Game {
namespace {

// Has to keep the order of `GameTab`: `TabScreen` takes the name by the tab's number, and
// `ShowScreen` turns a position back into a tab, so "ItemsScreen" at 3 gives `GameTab::Items`.
constexpr std::array<std::string_view, GameScene::TabCount> ScreenNames{
    "InvestmentsScreen", "BusinessesScreen", "EarningsScreen", "ItemsScreen", "ProfileScreen"};

}  // namespace

REGISTER_COMPONENT(GameScene);

void GameScene::Bind(Binder& find) {
    find("pages", _pages);
    find("bottomPanel", _toggles);
}

void GameScene::OnCreated() {
    Instance = this;
    Theme::SetSeason(GameData::NewYearActivated ? "newYear" : "");
    _toggles->Changed().Subscribe(this, &GameScene::Show);
    for (Toggle* toggle : _toggles->Toggles())
        toggle->Clicked().Subscribe(this, &GameScene::CloseWindows);
    LoadedGame::OnReplaced().Subscribe(this, &GameScene::LetOldGameGo);
    // The earning tab is selected from the start, so `Show` would return early for it; its screen
    // is activated here instead.
    SceneObject& earnings = TabScreen(GameTab::Earnings);
    earnings.SetActive(true);
    if (!BackButtonHandler::Instance) return;
    BackButtonHandler::Instance->earningsScreen = earnings.Get<ScreenTimeHandler>();
    BackButtonHandler::Instance->FollowTop();
}

bool GameScene::IsTabInFront() const {
    if (!BackButtonHandler::Instance || !Input::IsEnabled()) return false;
    const SceneObject* tab = _screens[static_cast<std::size_t>(_selected)].Get();
    // Empty references, inactive windows and the tab's own screen do not count as lying over it.
    return std::ranges::none_of(BackButtonHandler::Instance->windowStack, [tab](const Ref<SceneObject>& window) {
        return window && window.Get() != tab && window->IsActive();
    });
}

SceneObject& GameScene::TabScreen(GameTab tab) {
    Ref<SceneObject>& screen = _screens[static_cast<std::size_t>(tab)];
    if (screen) return *screen;
    screen = Layouts::Open(ScreenNames[static_cast<std::size_t>(tab)], *_pages);
    if (!screen->Get<ScreenTimeHandler>()) screen->Add<ScreenTimeHandler>();
    return *screen;
}

void GameScene::SelectTab(GameTab tab) {
    TabToggle(tab).Click();
}

bool GameScene::ShowScreen(std::string_view name) {
    const auto found = std::find(ScreenNames.begin(), ScreenNames.end(), name);
    if (found == ScreenNames.end()) return false;
    SelectTab(static_cast<GameTab>(found - ScreenNames.begin()));
    return true;
}

void GameScene::Show(int index) {
    const auto tab = static_cast<GameTab>(index);
    if (tab == _selected) return;
    // Needs the old `_selected`, which tells `CloseWindows` at which screen to stop; so it runs
    // before the exchange below.
    CloseWindows();
    SceneObject& old = TabScreen(std::exchange(_selected, tab));
    BackButtonHandler::RemoveFromStack(old);
    old.SetActive(false);
    SceneObject& screen = TabScreen(tab);
    screen.SetActive(true);
    // The back key leads from the other tabs to the earning screen, and from there out of the game.
    if (tab != GameTab::Earnings) {
        BackButtonHandler::AddToStack(screen);
    } else if (BackButtonHandler::Instance) {
        // The earning screen is never pushed here, so the screen whose time is kept has to be
        // found anew by a call of its own.
        BackButtonHandler::Instance->FollowTop();
    }
}

void GameScene::CloseWindows() {
    if (!BackButtonHandler::Instance) return;
    // The earning screen is not in the stack, so null closes everything; for another tab the
    // closing ends at its screen, which stays.
    BackButtonHandler::Instance->BackTo(_selected == GameTab::Earnings ? nullptr : &TabScreen(_selected));
}

void GameScene::LetOldGameGo() {
    RewardOffer::DropRunningAdverts();
    // Not sliding: on its way out a window would still draw what is gone.
    if (BackButtonHandler::Instance) BackButtonHandler::Instance->HideAllWindows();
    Object().ForEachCreated([](Component& component) {
        if (auto* view = dynamic_cast<View*>(&component)) view->FollowAnew();
    });
}

void GameScene::OnLateFrame() {
    // Under the earning screen an empty stack is normal. Under another tab it means that the tab's
    // screen has been taken off, as by the back key.
    if (_selected == GameTab::Earnings || !BackButtonHandler::Instance) return;
    if (BackButtonHandler::Instance->windowStack.Count() == 0) TabToggle(GameTab::Earnings).SetOn(true);
}

}  // namespace Korvane::Tessivar::Game
