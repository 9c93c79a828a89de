#include "core/settings/SettingsContainer.h"

#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"

using namespace Korvane::Tessivar::Game;

