/*
 * Reads the remote "appstore" value once on creation and hides the bound objects when it is 0;
 * `SetHidden` can switch them again later and remembers the state.
 */
#include "clicker/EarningScreenRemoteConfigSetter.h"

#include "core/SharedRemoteValues.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(EarningScreenRemoteConfigSetter);

void EarningScreenRemoteConfigSetter::OnCreated() {
    SetHidden(Services::Remote::AppStore.Get() == 0);
}

void EarningScreenRemoteConfigSetter::SetHidden(bool hidden) {
    _isHidden = hidden;
    for (SceneObject* object : _objectsToOff)
        object->SetActive(!hidden);
}

}  // namespace Korvane::Tessivar::Game
