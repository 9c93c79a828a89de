/*
 * Switches between the screens of the bottom bar and keeps the back button's stack in step with
 * the choice. A tap goes through SelectTab, which first has BackButtonHandler go back and then
 * lets Show swap the screens, repaint the two tabs and update the stack. Screens are built on
 * first use by TabScreen and kept in _tabs. An empty stack leads back to the earnings tab at the
 * end of the frame.
 */
#include "shell/GameScene.h"

#include <string>

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layouts.h"
#include "shell/BackButtonHandler.h"
#include "shell/ScreenTimeHandler.h"

namespace Korvane::Tessivar::Game {
namespace {

struct TabDescription {
    const char* id;
    const char* screen;
};
// The order must be that of GameTab, since a tab's number is the index here and in _tabs. The id
// finds the button and its face; the screen name serves both as layout name and as the key for
// ShowScreen.
constexpr std::array<TabDescription, GameScene::TabCount> Tabs{{
    {"investments", "InvestmentsScreen"},
    {"businesses", "BusinessesScreen"},
    {"earnings", "EarningsScreen"},
    {"items", "ItemsScreen"},
    {"profile", "ProfileScreen"},
}};

constexpr std::size_t Index(GameTab tab) {
    return static_cast<std::size_t>(tab);
}

}  // namespace

REGISTER_COMPONENT(GameScene);

void GameScene::Bind(Binder& find) {
    find("pages", _pages);
    for (std::size_t i = 0; i < TabCount; ++i) {
        find(Tabs[i].id, _tabs[i].button);
        find(std::string(Tabs[i].id) + "/face", _tabs[i].face);
    }
}

void GameScene::OnCreated() {
    Instance = this;
    for (std::size_t i = 0; i < TabCount; ++i) {
        const auto tab = static_cast<GameTab>(i);
        _tabs[i].button->Clicked().Subscribe(this, [this, tab] { SelectTab(tab); });
        Paint(tab);
    }
    // Earnings is selected from the start, so Show would return at once for it; its screen is
    // therefore switched on here by hand.
    SceneObject& earnings = TabScreen(GameTab::Earnings);
    earnings.SetActive(true);
    if (!BackButtonHandler::Instance) return;
    BackButtonHandler::Instance->earningsScreen = earnings.Get<ScreenTimeHandler>();
    BackButtonHandler::Instance->ShowEarningsScreen();
}

SceneObject& GameScene::TabScreen(GameTab tab) {
    Ref<SceneObject>& screen = _tabs[Index(tab)].screen;
    if (screen) return *screen;
    const TabDescription& description = Tabs[Index(tab)];
    if (Layouts::Has(description.screen)) {
        screen = Layouts::Open(description.screen, *_pages);
    } else {
        // Without a layout the tab gets a copy of the template, under the name the layout would
        // have and with the picture from the tab's own face.
        screen = Layouts::GetTemplate("opens_later")->Copy(*_pages);
        screen->SetName(description.screen);
        const std::string& icon = _tabs[Index(tab)].face->GetInChildren<Image>()->PictureName();
        screen->Find("icon")->Get<Image>()->SetPicture(icon);
    }
    // A layout may bring its own handler; one is added only where it is missing.
    if (!screen->Get<ScreenTimeHandler>()) screen->Add<ScreenTimeHandler>();
    return *screen;
}

void GameScene::SelectTab(GameTab tab) {
    if (!BackButtonHandler::Instance) return Show(tab);
    // True only for a second tap on the selected tab, other than earnings. Show does nothing for a
    // selected tab and could not put its screen back on the stack, so BackTo is given that screen.
    // With items selected, a tap on items passes its screen and a tap on profile passes null.
    const bool isInStack = tab == _selected && tab != GameTab::Earnings;
    BackButtonHandler::Instance->BackTo(isInStack ? &TabScreen(tab) : nullptr);
    Show(tab);
}

void GameScene::Show(GameTab tab) {
    if (tab == _selected) return;
    // The selection changes before the painting because Paint compares against it: the old tab
    // turns muted and the new one gets the accent.
    const GameTab before = std::exchange(_selected, tab);
    Paint(before);
    Paint(tab);
    SceneObject& old = TabScreen(before);
    BackButtonHandler::RemoveFromStack(old);
    old.SetActive(false);
    SceneObject& screen = TabScreen(tab);
    screen.SetActive(true);
    // The back key leads from the other tabs to the earning screen, and from there out of the game.
    if (tab != GameTab::Earnings) {
        BackButtonHandler::AddToStack(screen);
    } else if (BackButtonHandler::Instance) {
        BackButtonHandler::Instance->ShowEarningsScreen();
    }
}

bool GameScene::ShowScreen(std::string_view name) {
    for (std::size_t i = 0; i < TabCount; ++i) {
        if (name != Tabs[i].screen) continue;
        SelectTab(static_cast<GameTab>(i));
        return true;
    }
    return false;
}

void GameScene::OnLateFrame() {
    // Show takes the old screen off the stack before it adds the new one, so the count is tested
    // here, once the switch is complete. With earnings already selected, Show returns at once.
    if (BackButtonHandler::Instance && BackButtonHandler::Instance->windowStack.Count() == 0) Show(GameTab::Earnings);
}

void GameScene::Paint(GameTab tab) const {
    _tabs[Index(tab)].face->GetBox().SetInk(ThemeColour(tab == _selected ? "accent" : "textMuted"));
}

}  // namespace Korvane::Tessivar::Game
