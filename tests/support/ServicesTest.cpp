#include "tests/support/ServicesTest.h"

#include <cstdlib>
#include <filesystem>

#include "core/GameServices.h"
#include "engine/device/Device.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "platform/base/PerRun.h"

using namespace Engine;

DataFolder::DataFolder() {
    _path = testing::TempDir() + "game-XXXXXX";
    if (!mkdtemp(_path.data())) throw std::runtime_error("no folder for the test");
    Device::SetDataFolder(_path);
    Device::SetAssetsFolder(PROJECT_FOLDER "/assets");
    Device::SetReachability(Reachability::LocalNetwork);
    Preferences::Reload();
}

DataFolder::~DataFolder() {
    FrameLoop::Shutdown();
    Korvane::Services::GameServices::Clear();
    Platform::EndRun();
    Device::Reset();
    Preferences::Reload();
    std::filesystem::remove_all(_path);
}

void ServicesTest::Settle() {
    for (int i = 0; i < 10; ++i)
        Step();
}

void ServicesTest::Restart() {
    FrameLoop::Shutdown();
    Korvane::Services::GameServices::Clear();
    Platform::EndRun();
    Preferences::Save();
    Preferences::Reload();
}

std::vector<std::string> ServicesTest::Calls(const std::string& service) const {
    return Calls(service, {});
}

std::vector<std::string> ServicesTest::Calls(const std::string& service, const std::string& part) const {
    std::vector<std::string> calls;
    const std::string text = ReadData("services/" + service + ".jsonl");
    for (std::size_t start = 0; start < text.size();) {
        const std::size_t end = text.find('\n', start);
        const std::string line = text.substr(start, end - start);
        if (line.find(part) != std::string::npos) calls.push_back("{" + line.substr(line.find("\"call\"")));
        start = end + 1;
    }
    return calls;
}

std::string ServicesTest::ReadData(const std::string& path) const {
    return Files::Read(_folder.Path() + "/" + path).value_or(std::string());
}

void ServicesTest::WriteData(const std::string& path, const std::string& content) const {
    ASSERT_TRUE(Files::Write(_folder.Path() + "/" + path, content));
}
