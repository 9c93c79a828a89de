/*
 * Finds screens by name, builds them from their layouts when first wanted and brings them into
 * sight. FindScreen looks through _screens before it calls Build, so a living screen is reused.
 * Activate hands a screen to its opener if it has one, and otherwise shows it and sees to the back
 * stack itself. The bottom bar follows that stack once a frame.
 */
#include "shell/windows/ScreenManager.h"

#include <algorithm>

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Layouts.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/GameScene.h"
#include "shell/windows/PopupOpener.h"
#include "shell/windows/ShowStackHandler.h"

namespace Korvane::Tessivar::Game {
namespace {

// A constant whose initialisation registers the three openers, so that layouts can name them
// without a call from elsewhere.
const bool hasOpeners = [] {
    Layouts::AddOpener("slide", [](SceneObject& screen) { screen.Add<ScreenOpener>().coversBottomBar = true; });
    Layouts::AddOpener("page", [](SceneObject& screen) { screen.Add<ScreenOpener>(); });
    Layouts::AddOpener("popup", [](SceneObject& screen) { screen.Add<PopupOpener>(); });
    return true;
}();

// True for "page" alone: "slide" covers the bar, a popup is ruled out by its type, and a screen
// without an opener counts as a window.
bool StandsUnderBottomBar(const SceneObject& screen) {
    const auto* opener = screen.Get<ScreenOpener>();
    return opener && !opener->coversBottomBar && !screen.Get<PopupOpener>();
}

}  // namespace

REGISTER_COMPONENT(ScreenManager);

void ScreenManager::Bind(Binder& find) {
    find("bottomPanel", _bottomPanel);
    find("pages", _pages);
    find("windows", _windows);
}

void ScreenManager::OnCreated() {
    // A second manager removes itself and leaves the first in charge.
    if (Instance) return Remove();
    Instance = this;
}

void ScreenManager::OnLateFrame() {
    if (BackButtonHandler::Instance) _bottomPanel->SetActive(!BackButtonHandler::Instance->CoversBottomBar());
}

SceneObject* ScreenManager::FindScreen(std::string_view name) {
    const auto known = std::find_if(_screens.begin(), _screens.end(), [name](const Ref<SceneObject>& screen) {
        return screen && !screen->IsDestroyed() && screen->Name() == name;
    });
    if (known != _screens.end()) return known->Get();
    return Layouts::Has(name) ? &Build(name) : nullptr;
}

SceneObject& ScreenManager::GetScreen(std::string_view name) {
    SceneObject* screen = FindScreen(name);
    // With no layout of that name FindScreen gives null, and Build is then left to throw.
    return screen ? *screen : Build(name);
}

SceneObject& ScreenManager::Build(std::string_view name) {
    SceneObject& screen = Layouts::Open(name, *_windows);
    // The opener is known only once the layout is built, so each screen starts among the windows
    // and a page moves afterwards.
    if (StandsUnderBottomBar(screen)) screen.SetParent(*_pages);
    // Drops references to screens that are gone, so the list does not grow with each rebuilding.
    std::erase_if(_screens, [](const Ref<SceneObject>& each) { return !each; });
    _screens.emplace_back(screen);
    return screen;
}

void ScreenManager::Activate(SceneObject& screen) {
    if (auto* opener = screen.Get<ScreenOpener>()) return opener->Activate(true);
    if (screen.IsActive()) return;
    screen.SetActive(true);
    // A ShowStackHandler puts its screen on the stack by itself when shown.
    if (!screen.Get<ShowStackHandler>()) BackButtonHandler::AddToStack(screen);
}

SceneObject& ScreenManager::Open(std::string_view name) {
    if (name == Object().Name()) return Object();
    auto* scene = Object().Get<GameScene>();
    // A screen that belongs to a tab is shown by the game scene and needs neither preparing nor
    // activating here.
    if (scene && scene->ShowScreen(name)) return scene->TabScreen(scene->SelectedTab());
    SceneObject& screen = GetScreen(name);
    // Comes before Activate, so the screen has its data when it appears.
    if (auto* prepared = screen.Get<IPreparedScreen>()) prepared->OpenPrepared();
    Activate(screen);
    return screen;
}

}  // namespace Korvane::Tessivar::Game
