#include "tests/support/SaveTest.h"

#include <filesystem>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "core/settings/SettingsContainer.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "save/Connection.h"
#include "tests/support/GameCatalogues.h"

using namespace Korvane;
using namespace Korvane::Tessivar;
using DataBase::DatabaseService;
using Services::GameServices;
using Services::PrefsService;

SaveTest::SaveTest() {
    UseGameCatalogues();
    _folder = testing::TempDir() + "tradevanta-save-" + std::to_string(getpid());
    std::filesystem::remove_all(_folder);
    Device::SetDataFolder(_folder);
    Preferences::Reload();
}

SaveTest::~SaveTest() {
    Close();
    Game::SettingsContainer::Instance = nullptr;
    std::filesystem::remove_all(_folder);
    Device::Reset();
    Preferences::Reload();
}

void SaveTest::Open() {
    Close();
    GameServices::Add(std::make_shared<DatabaseService>())->Init().Result();
    GameServices::Add(std::make_shared<PrefsService>())->Init().Result();
}

void SaveTest::Close() {
    GameServices::Clear();
}

bool SaveTest::KilledBefore(int statement, const std::function<void()>& work, const std::function<void()>& prepare) {
    const pid_t child = fork();
    if (child == 0) {
        prepare();
        int count = 0;
        DataBase::Connection::Executing().Subscribe([&](std::string_view) {
            if (count++ == statement) raise(SIGKILL);
        });
        work();
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_TRUE(WIFSIGNALED(status) || (WIFEXITED(status) && WEXITSTATUS(status) == 0)) << "status " << status;
    return WIFSIGNALED(status);
}
