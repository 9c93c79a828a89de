#include "tests/support/GameCatalogues.h"

#include "core/config/ConfigFiles.h"
#include "core/settings/SettingsContainer.h"

using namespace Korvane::Tessivar::Game;

void UseGameCatalogues() {
    static SettingsContainer settings;
    static const bool isRead = [] {
        try {
            LoadConfigFiles(settings);
        } catch (const ConfigError&) {
            // The test of the files says what is wrong with them.
        }
        return true;
    }();
    if (isRead) SettingsContainer::Instance = settings;
}
