#pragma once

#include <array>
#include <string_view>

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// The places of the bottom bar, from left to right.
enum class GameTab { Investments, Businesses, Earnings, Items, Profile };

/// The game scene: the bottom bar and the screen of each of its tabs. Windows and popups lie over it, see
/// `ScreenManager`.
///
/// A tab's screen is the layout of that name: `InvestmentsScreen`, `BusinessesScreen`, `EarningsScreen`, `ItemsScreen`,
/// `ProfileScreen`. It has no opener, starts with `<use template="top_row">` and says `safe="top"`: the bottom bar
/// stands below it. While there is no such file, the tab says that it opens later.
class GameScene : public View {
public:
    static constexpr std::size_t TabCount = 5;
    static inline Ref<GameScene> Instance;

    /// As a tap on the tab: closes every window and shows its screen.
    void SelectTab(GameTab tab);
    GameTab SelectedTab() const { return _selected; }
    /// Selects the tab that has this screen; false when none has.
    bool ShowScreen(std::string_view name);
    /// The screen of a tab; built when first asked for.
    SceneObject& TabScreen(GameTab tab);
    /// The tab in the bottom bar, with a part named "badge".
    Button& TabButton(GameTab tab) const { return *_tabs[static_cast<std::size_t>(tab)].button; }

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnLateFrame() override;

private:
    struct Tab {
        Button* button = nullptr;
        /// Icon and name, in the colour of the state.
        SceneObject* face = nullptr;
        Ref<SceneObject> screen;
    };
    void Show(GameTab tab);
    void Paint(GameTab tab) const;

    std::array<Tab, TabCount> _tabs;
    SceneObject* _pages = nullptr;
    GameTab _selected = GameTab::Earnings;
};

}  // namespace Korvane::Tessivar::Game
