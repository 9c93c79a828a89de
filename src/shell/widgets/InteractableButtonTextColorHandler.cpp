#include "shell/widgets/InteractableButtonTextColorHandler.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(InteractableButtonTextColorHandler);

void InteractableButtonTextColorHandler::OnCreated() {
    Get<Button>()->Clicked().Subscribe(this, &InteractableButtonTextColorHandler::Raise);
}
void InteractableButtonTextColorHandler::OnShown() {
    if (_disableOnEnable) Disable();
}

}  // namespace Korvane::Tessivar::Game
