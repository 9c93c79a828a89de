#pragma once

#include <array>
#include <string_view>

#include "engine/base/Names.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// The places of the bottom bar, from left to right.
enum class GameTab { Investments, Businesses, Earnings, Items, Profile };

/// The game scene: the bottom bar and the screen of each of its tabs. Windows and popups lie over it, see
/// `ScreenManager`.
///
/// A tab's screen is the layout of that name: `InvestmentsScreen`, `BusinessesScreen`, `EarningsScreen`, `ItemsScreen`,
/// `ProfileScreen`. It has no opener, starts with `<use template="top_row">` and says `safe="top"`: the bottom bar
/// stands below it.
class GameScene : public View {
public:
    static constexpr std::size_t TabCount = 5;
    static inline Ref<GameScene> Instance;

    /// As a tap on the tab: shows its screen without any window over it.
    void SelectTab(GameTab tab);
    GameTab SelectedTab() const { return _selected; }
    /// Selects the tab that has this screen; false when none has.
    bool ShowScreen(std::string_view name);
    /// No window lies over the tab's screen or is on its way out: the moment for news that the player did not ask for.
    bool IsTabInFront() const;
    /// The screen of a tab; built when first asked for.
    SceneObject& TabScreen(GameTab tab);
    /// The tab in the bottom bar. In the layout it has a part "badge".
    Toggle& TabToggle(GameTab tab) const { return *_toggles->Toggles()[static_cast<std::size_t>(tab)]; }

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnLateFrame() override;

private:
    void Show(int tab);
    void CloseWindows();
    /// After a reload or a wipe.
    void LetOldGameGo();

    SceneObject* _pages = nullptr;
    ToggleGroup* _toggles = nullptr;
    std::array<Ref<SceneObject>, TabCount> _screens;
    GameTab _selected = GameTab::Earnings;
};

}  // namespace Korvane::Tessivar::Game
