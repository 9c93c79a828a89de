/*
 * Registers the component spelt `PersistantManager`, a different name from `PersistentManager`.
 */
#include "shell/phone/PersistantManager.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(PersistantManager);

}  // namespace Korvane::Tessivar::Game
