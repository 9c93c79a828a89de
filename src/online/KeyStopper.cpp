#include "online/KeyStopper.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Services {

REGISTER_COMPONENT(KeyStopper);

void KeyStopper::OnShown() {
    // A finger that is down would take the keys when it goes up.
    Input::PointerCancel();
    Input::Focus(this, Keyboard::None);
}

}  // namespace Korvane::Services
