/*
 * Registers the component; its events are raised and heard elsewhere.
 */
#include "shell/phone/PersistentManager.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(PersistentManager);

}  // namespace Korvane::Tessivar::Game
