#include "core/settings/SettingsContainer.h"

#include "core/config/ConfigFiles.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Tessivar::Game {

void SettingsContainer::OnCreated() {
    if (!Instance) Instance = this;
    // TODO(shell): switch the developer panel's flags off.
    Object().KeepAcrossScenes();
    LoadConfigFiles(_folder, *this);
}

}  // namespace Korvane::Tessivar::Game
