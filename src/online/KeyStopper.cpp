#include "online/KeyStopper.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Services {

REGISTER_COMPONENT(KeyStopper);

void KeyStopper::OnShown() {
    Input::Focus(this, Keyboard::None);
}

}  // namespace Korvane::Services
