#include "shell/windows/BackButtonHandler.h"

#include <algorithm>
#include <vector>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "online/FirebaseService.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr const char* TimeKey = "ScreenTime";
constexpr const char* NameKey = "ScreenName";
constexpr double SaveInterval = 5;

}  // namespace

REGISTER_COMPONENT(BackButtonHandler);

void BackButtonHandler::OnBecameInstance() {
    ReportLastRun();
    InvokeRepeating("RememberScreenTime", 0, SaveInterval, [this] { RememberScreenTime(); });
}

void BackButtonHandler::ReportLastRun() {
    const float time = Preferences::GetFloat(TimeKey);
    const std::string name = Preferences::GetString(NameKey);
    if (time <= ScreenTimeHandler::LeastReportedSeconds || name.empty()) return;
    Services::FirebaseService::SendSimpleMessageToAll("time_" + name, {{"time", time}});
}

void BackButtonHandler::RememberScreenTime() const {
    if (!lastScreen) return;
    Preferences::SetFloat(TimeKey, lastScreen->ScreenTime());
    Preferences::SetString(NameKey, lastScreen->ScreenName());
}

void BackButtonHandler::AddToStack(SceneObject& window) {
    if (!Instance) return;
    Instance->windowStack.Push(&window);
    Instance->FollowTop();
}

void BackButtonHandler::RemoveFromStack(const SceneObject& window) {
    if (!Instance || Instance->windowStack.Count() == 0) return;
    Instance->windowStack.RemoveElement(&window);
    Instance->FollowTop();
}

void BackButtonHandler::RemoveFromStack() {
    if (!Instance || Instance->windowStack.Count() == 0) return;
    Instance->windowStack.Pop();
    Instance->FollowTop();
}

void BackButtonHandler::FollowTop() {
    lastScreen = earningsScreen;
    for (const Ref<SceneObject>& window : windowStack) {
        if (auto* screen = window ? window->Get<ScreenTimeHandler>() : nullptr) lastScreen = screen;
    }
    RememberScreenTime();
}

void BackButtonHandler::RemoveClosedWindows() {
    windowStack.RemoveWhere([](const Ref<SceneObject>& window) { return !window || !window->IsActive(); });
}

void BackButtonHandler::GetBack() {
    RemoveClosedWindows();
    if (windowStack.Count() == 0) return FrameLoop::Quit();
    SceneObject& top = *windowStack.Peek();
    auto* opener = top.Get<ScreenOpener>();
    if (!opener) {
        top.SetActive(false);
        RemoveFromStack(top);
    } else if (opener->canBeClosed) {
        opener->GetBack();
    }
}

void BackButtonHandler::BackAll(const std::function<void()>& callback) {
    BackTo(nullptr);
    if (callback) callback();
}

void BackButtonHandler::BackTo(const SceneObject* window) {
    RemoveClosedWindows();
    while (windowStack.Count() > 0 && !(windowStack.Peek() == window)) {
        const std::size_t before = windowStack.Count();
        GetBack();
        if (windowStack.Count() == before) return;
    }
}

void BackButtonHandler::HideAllWindows() {
    for (const Ref<SceneObject>& window : std::vector(windowStack.begin(), windowStack.end())) {
        if (auto* opener = window ? window->Get<ScreenOpener>() : nullptr) {
            opener->GetBack();
            opener->Activate(false);
        }
    }
}

bool BackButtonHandler::CoversBottomBar() const {
    return std::ranges::any_of(windowStack, [](const Ref<SceneObject>& window) {
        const auto* opener = window ? window->Get<ScreenOpener>() : nullptr;
        return opener && opener->coversBottomBar && opener->HasArrived();
    });
}

void BackButtonHandler::OnFrame() {
    if (Input::WasPressed(Key::Escape)) RemoveClosedWindows();
    if (Input::WasPressed(Key::Back) || (Input::WasPressed(Key::Escape) && windowStack.Count() > 0)) GetBack();
    if (!Input::WasPressed(Key::Space)) return;
    Log::Info("windowStack count: " + std::to_string(windowStack.Count()));
    for (const Ref<SceneObject>& window : windowStack) {
        if (window) Log::Info("Name: " + window->Name());
    }
}

void BackButtonHandler::OnQuit() {
    // The open screens end now and report their time themselves.
    windowStack = {};
    Preferences::SetFloat(TimeKey, 0);
}

}  // namespace Korvane::Tessivar::Game
