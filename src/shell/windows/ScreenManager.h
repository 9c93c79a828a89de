#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Names.h"
#include "engine/base/TypeName.h"
#include "engine/ui/View.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {

/// A screen that is opened with the data it shows, by `ScreenManager::OpenScreen`.
template <class TParams>
class IScreen {
public:
    virtual ~IScreen() = default;
    virtual void Open(const TParams& parameters) = 0;
    virtual void Close() = 0;
};

/// A screen that shows something given: the business that was tapped, a price, a picture. Here it says what it opens
/// with when it is opened by its name alone, by `./play --open NAME` and by the test that opens every layout.
///
///     void BusinessTypesView::OpenPrepared() { SetBusinessType(BusinessType::Shop); }
///
/// Take the longest texts and the largest figures that a player meets: what fits then, always fits. Use objects that
/// live in memory only, and nothing of the player's own: his save stays as it is.
class IPreparedScreen {
public:
    virtual ~IPreparedScreen() = default;
    virtual void OpenPrepared() = 0;
};

/// Opens the windows of the game scene. A screen is a layout file and a class of the same name; that is all:
///
///     <screen name="RefillPopup" component="RefillPopup" opener="popup">
///
/// Each is built when it is first wanted and kept from then on, hidden while it is closed. Openers: see `ScreenOpener`
/// ("slide", "page") and `PopupOpener` ("popup"). A screen without one appears at once.
///
/// When the save is wiped or replaced, every window with an opener is hidden at once and the tab's views follow anew:
/// no screen needs a line for that.
class ScreenManager : public View {
public:
    static inline Ref<ScreenManager> Instance;

    /// The screen of this class, closed unless somebody opened it: hand it its data, then `Activate`.
    ///
    ///     ScreenManager::Instance->GetScreen<ErrorWindowHandler>().ShowError("no_internet", "no_internet_desc");
    template <class TScreen>
    TScreen& GetScreen() {
        return *GetScreen(TypeName<TScreen>()).template Get<TScreen>();
    }
    /// Shows the screen of this class and returns it.
    template <class TScreen>
    TScreen& Show() {
        SceneObject& screen = GetScreen(TypeName<TScreen>());
        Activate(screen);
        return *screen.template Get<TScreen>();
    }
    /// Opens the screen of this class, an `IScreen<TParams>`, with its data.
    template <class TScreen, class TParams>
    void OpenScreen(const TParams& parameters) {
        SceneObject* screen = FindScreen(TypeName<TScreen>());
        if (!screen) return Log::Error("Screen of type " + std::string(TypeName<TScreen>()) + " not found!");
        static_cast<IScreen<TParams>&>(*screen->template Get<TScreen>()).Open(parameters);
    }

    /// By the name of its layout, which it throws without. `FindScreen` then gives null.
    SceneObject& GetScreen(std::string_view name);
    SceneObject* FindScreen(std::string_view name);
    /// Opens any screen by the name of its layout, with its prepared state if it needs one: also the screens of the
    /// bottom bar, over which all windows close.
    SceneObject& Open(std::string_view name);

    /// The bottom bar. It shows while no open window covers it: nobody has to bring it back.
    SceneObject& BottomPanel() const { return *_bottomPanel; }

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnLateFrame() override;

private:
    SceneObject& Build(std::string_view name);
    static void Activate(SceneObject& screen);

    SceneObject* _bottomPanel = nullptr;
    /// Under the bottom bar and over it.
    SceneObject* _pages = nullptr;
    SceneObject* _windows = nullptr;
    std::vector<Ref<SceneObject>> _screens;
};

/// The screen of this class, closed unless somebody opened it: `ScreenOf<ITOffersView>().Open(company)`.
template <class TScreen>
TScreen& ScreenOf() {
    return ScreenManager::Instance->GetScreen<TScreen>();
}

}  // namespace Korvane::Tessivar::Game
