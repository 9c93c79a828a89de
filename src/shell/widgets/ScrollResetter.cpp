#include "shell/widgets/ScrollResetter.h"

#include <sstream>

#include "engine/scene/ComponentTypes.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ScrollResetter);

void ScrollResetter::ResetScroll(bool vertical, bool horizontal) {
    auto* scroll = Get<ScrollView>();
    if (vertical && scroll->ScrollsVertically()) scroll->SetVerticalPosition(1);
    if (horizontal && scroll->ScrollsHorizontally()) scroll->SetHorizontalPosition(1);
}

void ScrollResetter::Bind(Binder& find) {
    find.Setting("reset-on-enable", _resetOnEnable);
    find.Setting("reset-with", _resetWithOtherScreens);
}

void ScrollResetter::OnCreated() {
    std::istringstream names(_resetWithOtherScreens);
    for (std::string name; names >> name;) {
        auto* opener = ScreenManager::Instance->GetScreen(name).Get<ScreenOpener>();
        if (!opener) throw LayoutError("\"" + name + "\" has no opener to reset a scroll view with");
        opener->onGetForwardEnd.Subscribe(this, [this] { ResetScroll(); });
    }
}

void ScrollResetter::OnShown() {
    if (_resetOnEnable) ResetScroll();
}

}  // namespace Korvane::Tessivar::Game
