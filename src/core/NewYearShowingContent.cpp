/*
 * Switches a list of scene objects on or off by one GameData flag, which is read afresh whenever
 * the view is shown.
 */
#include "core/NewYearShowingContent.h"

#include "engine/scene/ComponentTypes.h"
#include "save/GameData.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(NewYearShowingContent);

void NewYearShowingContent::Bind(Binder& find) {
    find("newYear[]", _showObjects);
}

void NewYearShowingContent::OnShown() {
    for (SceneObject* object : _showObjects)
        object->SetActive(GameData::NewYearActivated);
}

}  // namespace Korvane::Tessivar::Game
