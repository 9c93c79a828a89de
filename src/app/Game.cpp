#include "app/Game.h"

#include <stdexcept>

#include "core/GameServices.h"
#include "engine/device/Device.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Picture.h"
#include "engine/input/Input.h"
#include "engine/input/WindowEvents.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Resources.h"
#include "engine/time/Clock.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"
#include "platform/base/PerRun.h"

using namespace Engine;

void Game::Start(const Options& options) {
    if (!options.dataFolder.empty()) Device::SetDataFolder(options.dataFolder);
    if (!options.locale.empty()) Device::SetLocale(options.locale);
    Preferences::Reload();

    const std::string assets = Device::AssetsFolder();
    Theme::Load(assets + "/theme.json");
    Layouts::SetFolder(assets + "/layouts");
    Pictures::AddFolder(Device::PicturesFolder());

    if (options.hasWindow) {
        Screen::Open(Display::OpenWindow(Device::ProductName(), options.width, options.height));
        WindowEvents::Start();
    } else {
        Screen::Open(Display::OpenInMemory(options.width, options.height));
    }
    const Size pixels = Screen::GetDisplay()->PixelSize();
    Device::SetScreenSize(static_cast<int>(pixels.width), static_cast<int>(pixels.height));

    const std::optional<std::string> scenes = Resources::Read("scenes.json");
    if (!scenes) throw std::runtime_error("There is no scenes.json in " + assets);
    Scenes::DescribeJson(*scenes);
    Scenes::LoadNow(0);
}

void Game::Run() {
    while (!FrameLoop::IsQuitting()) {
        const double next = Clock::RealTime() + 1.0 / Device::TargetFrameRate();
        FrameLoop::Step();
        FrameLoop::SleepUntil(next);
    }
}

void Game::Close() {
    FrameLoop::Shutdown();
    Korvane::Services::GameServices::Clear();
    Platform::EndRun();
    Preferences::Save();
    Input::Clear();
    Screen::Close();
    Pictures::Clear();
}
