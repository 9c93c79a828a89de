/*
 * Looks the layout up by the object's name at creation, so renaming the object changes the screen.
 */
#include "core/SceneLayout.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Layouts.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(SceneLayout);

void SceneLayout::OnCreated() {
    Layouts::Open(Object().Name(), Object()).SetActive(true);
}

}  // namespace Korvane::Tessivar::Game
