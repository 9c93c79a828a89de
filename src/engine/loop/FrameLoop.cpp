#include "engine/loop/FrameLoop.h"

#include <array>
#include <chrono>
#include <thread>

#include "engine/scene/Component.h"
#include "engine/scene/FrameHooks.h"
#include "engine/scene/Invocations.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/Delay.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/Workers.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

struct State {
    std::array<Event<>, 6> phases;
    bool quitting = false;
    bool isInBackground = false;
};

State& Shared() {
    static State state;
    return state;
}

}  // namespace

void FrameLoop::Step() {
    Clock::BeginFrame();
    Phase(FramePhase::Input).Raise();
    MainThread::RunPosted();
    Delays::Run();
    FrameHooks::RunFirst();
    FrameHooks::RunFrame();
    Invocations::Run();
    Routines::RunFrame();
    Phase(FramePhase::Tweens).Raise();
    FrameHooks::RunLate();
    Phase(FramePhase::Redraw).Raise();
    Phase(FramePhase::Layout).Raise();
    // Phones end an app that draws where nobody sees it.
    if (!Shared().isInBackground) Phase(FramePhase::Drawing).Raise();
    Phase(FramePhase::EndOfFrame).Raise();
    Routines::RunEndOfFrame();
    Scenes::EndFrame();
}

void FrameLoop::SleepUntil(double realTime) {
    const double seconds = realTime - Clock::RealTime();
    if (seconds > 0) std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
}

Event<>& FrameLoop::Phase(FramePhase phase) {
    return Shared().phases[static_cast<std::size_t>(phase)];
}

void FrameLoop::Pause(bool paused) {
    Shared().isInBackground = paused;
    if (!paused) Clock::EndAbsence();
    Scenes::ForEachCreated([paused](Component& component) { component.OnPause(paused); });
    // The system may end the app without another word.
    if (paused) Preferences::Save();
}
void FrameLoop::Focus(bool focused) {
    Scenes::ForEachCreated([focused](Component& component) { component.OnFocus(focused); });
}
void FrameLoop::Quit() {
    Shared().quitting = true;
}
bool FrameLoop::IsQuitting() {
    return Shared().quitting;
}

void FrameLoop::Shutdown() {
    Scenes::ForEachCreated([](Component& component) { component.OnQuit(); });
    Scenes::Clear();
    Routines::Clear();
    Invocations::Clear();
    // The system may lose its patience while the workers come to an end.
    Preferences::Save();
    Workers::Cancel();
    MainThread::Clear();
    Delays::Clear();
    Clock::Restart();
    Shared().quitting = false;
    Shared().isInBackground = false;
}

}  // namespace Engine
