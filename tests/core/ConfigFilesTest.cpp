#include "core/config/ConfigFiles.h"

#include <gmock/gmock.h>

#include "core/settings/SettingsContainer.h"

using namespace Korvane::Tessivar::Game;

TEST(ConfigFiles, RealOnes) {
    SettingsContainer settings;
    try {
        LoadConfigFiles(settings);
    } catch (const ConfigError& e) {
        FAIL() << e.what();
    }
}
