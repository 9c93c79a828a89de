/*
 * Brings the game up, runs its frames and takes it down again. Start sets the device's values,
 * locks the data folder, opens a screen and loads the first scene; Run then steps the frame loop
 * until it quits, and Close undoes the setup so that Start can follow once more. The lock on the
 * data folder decides the path: if it is refused, preferences stay in memory and a notice takes
 * the place of the scenes.
 */
#include "app/Game.h"

#include <stdexcept>

#include "core/GameServices.h"
#include "core/loading/AlreadyOpenScreen.h"
#include "engine/device/Device.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Font.h"
#include "engine/drawing/Picture.h"
#include "engine/input/Input.h"
#include "engine/input/WindowEvents.h"
#include "engine/loop/FrameLoop.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/FolderLock.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Resources.h"
#include "engine/time/Clock.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"
#include "platform/base/PerRun.h"
#include "platform/cloud/CloudServer.h"
#include "platform/device/AppLinks.h"

using namespace Engine;

namespace {

// Empty before Start and after Close, which IsOpenAlready reads as not refused.
std::optional<FolderLock> dataFolderLock;

}  // namespace

void Game::Start(const Options& options) {
    // Has to come before the lock, which is taken on whatever folder the device names by then.
    if (!options.dataFolder.empty()) Device::SetDataFolder(options.dataFolder);
    if (!options.locale.empty()) Device::SetLocale(options.locale);
    Platform::CloudServer::SetFolder(options.cloudFolder);
    Platform::AppLinks::LaunchAddress() = options.launchAddress;
    dataFolderLock.emplace(Device::DataFolder());
    Preferences::Reload();
    // The other game owns the preferences on the disk, so this one must not write its own over
    // them.
    if (IsOpenAlready()) Preferences::KeepInMemory();

    const std::string assets = Device::AssetsFolder();
    Theme::Load(assets + "/theme.json");
    Layouts::SetFolder(assets + "/layouts");
    Pictures::AddFolder(Device::PicturesFolder());
    // Without any font no later error could be read.
    Font::OfWeight(400);

    if (options.hasWindow) {
        Screen::Open(Display::OpenWindow(Device::ProductName(), options.width, options.height));
        if (const auto icon = Pictures::Get("icon").Pixels({128, 128})) Screen::GetDisplay()->SetIcon(*icon);
        WindowEvents::Start();
    } else {
        Screen::Open(Display::OpenInMemory(options.width, options.height));
    }
    if (options.drawsEachFrame) Screen::DrawEachFrame();
    // The covered pixels are meant for the height asked for and are scaled to the real one: 120 of
    // 2,400 become 60 on a screen 1,200 high.
    if (options.coveredTop > 0 || options.coveredBottom > 0) {
        // A window may be smaller than what was asked for.
        const int top = options.coveredTop * Device::ScreenHeight() / options.height;
        const int bottom = options.coveredBottom * Device::ScreenHeight() / options.height;
        Device::SetSafeArea({0, top, Device::ScreenWidth(), Device::ScreenHeight() - top - bottom});
    }
    Device::SetRefreshRates(Screen::GetDisplay()->RefreshRates());

    // The notice needs the theme, layouts and screen from above, and returning here keeps the
    // scenes from ever loading on the other game's data.
    if (IsOpenAlready()) return Korvane::Tessivar::Game::AlreadyOpenScreen::ShowAndEnd();

    const std::optional<std::string> scenes = Resources::Read("scenes.json");
    if (!scenes) throw std::runtime_error("There is no scenes.json in " + assets);
    Scenes::DescribeJson(*scenes);
    Scenes::LoadNow(0);
}

bool Game::IsOpenAlready() {
    return dataFolderLock && dataFolderLock->IsRefused();
}

void Game::Run() {
    // A picture that stands still needs few frames: the next touch ends the rest at once.
    constexpr double StillSeconds = 0.5;
    constexpr double RestSeconds = 1.0 / 15;
    double lastMove = Clock::RealTime();
    while (!FrameLoop::IsQuitting()) {
        const double start = Clock::RealTime();
        const long drawn = Screen::DrawnFrames();
        FrameLoop::Step();
        // Either a drawn frame or a running tween counts as movement and keeps the full rate for
        // another half second.
        if (Screen::DrawnFrames() != drawn || Tweens::AnyRunning()) lastMove = start;
        if (start - lastMove < StillSeconds) {
            // Counted from the start of the frame, so the work done in it is part of its length:
            // at 60 frames a second, 5 ms of work leave about 11.7 ms of sleep.
            FrameLoop::SleepUntil(start + 1.0 / Device::TargetFrameRate());
        } else if (WindowEvents::Wait(start + RestSeconds - Clock::RealTime())) {
            lastMove = Clock::RealTime();
        }
    }
}

// The order matters: the preferences are saved once the services are cleared, and the lock is let
// go last, so that no other game gets the folder while this one still writes.
void Game::Close() {
    FrameLoop::Shutdown();
    Korvane::Services::GameServices::Clear();
    Platform::EndRun();
    Preferences::Save();
    Input::Clear();
    Screen::Close();
    Pictures::Clear();
    dataFolderLock.reset();
}
