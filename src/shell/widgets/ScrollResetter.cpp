#include "shell/widgets/ScrollResetter.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ScrollResetter);

void ScrollResetter::ResetScroll(bool vertical, bool horizontal) {
    auto* scroll = Get<ScrollView>();
    if (vertical && scroll->ScrollsVertically()) scroll->SetVerticalPosition(1);
    if (horizontal && scroll->ScrollsHorizontally()) scroll->SetHorizontalPosition(1);
}

void ScrollResetter::OnShown() {
    if (_resetOnEnable) ResetScroll();
}

}  // namespace Korvane::Tessivar::Game
