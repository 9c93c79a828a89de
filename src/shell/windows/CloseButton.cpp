#include "shell/windows/CloseButton.h"

#include "engine/input/StrayTap.h"
#include "engine/input/TouchMap.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CloseButton);

void CloseButton::OnCreated() {
    Get<Button>()->SetHarmless(true);
    Get<Button>()->Clicked().Subscribe(this, &CloseButton::Close);
}

void CloseButton::Close() {
    const Point place = GetBox().ScreenRect().Centre();
    BackButtonHandler* windows = BackButtonHandler::Instance.Get();
    if (auto* opener = Object().GetInParents<ScreenOpener>()) {
        opener->GetBack();
    } else if (windows) {
        windows->GetBack();
    }
    // Whoever goes back through several pages means each tap; what else lies below the arrow he may hit by accident.
    constexpr double BounceSeconds = 0.2;
    const Widget* next = TouchMap().At(place).target;
    if (Object().Name() == "back" && next && next->Object().Name() == "back") StrayTap::HoldBack(BounceSeconds);
}

}  // namespace Korvane::Tessivar::Game
