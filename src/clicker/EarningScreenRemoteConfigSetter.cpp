#include "clicker/EarningScreenRemoteConfigSetter.h"

#include "core/RemoteConfigService.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(EarningScreenRemoteConfigSetter);

void EarningScreenRemoteConfigSetter::OnCreated() {
    SetHidden(Preferences::GetInt(Services::RemoteConfigService::AppStore) == 0);
}

void EarningScreenRemoteConfigSetter::SetHidden(bool hidden) {
    _isHidden = hidden;
    for (SceneObject* object : _objectsToOff)
        object->SetActive(!hidden);
}

}  // namespace Korvane::Tessivar::Game
