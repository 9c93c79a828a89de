#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// A button that waits to be allowed: it can't be tapped each time it appears, until somebody says so. Its layout says
/// how it looks then (`off-fill`, `off-ink`); `set-disable-on-enable="false"` leaves it as it is.
class InteractableButtonTextColorHandler : public View {
public:
    Event<> onButtonClicked;

    void Activate() { SetState(true); }
    void Disable() { SetState(false); }
    void SetState(bool value) { Get<Button>()->SetInteractable(value); }

    void Bind(Binder& find) override { find.Setting("disable-on-enable", _disableOnEnable); }
    void OnCreated() override;
    void OnShown() override;

private:
    void Raise() { onButtonClicked.Raise(); }

    bool _disableOnEnable = true;
};

}  // namespace Korvane::Tessivar::Game
