/*
 * Remembers the clock time of the latest opening and, on hiding, sends the difference to now under
 * the screen's name. Subclasses that override OnShown must call RestartTime themselves.
 */
#include "shell/windows/ScreenTimeHandler.h"

#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"

namespace Korvane::Tessivar::Game {

float ScreenTimeHandler::ScreenTime() const {
    return static_cast<float>(Clock::Time() - _time);
}
const std::string& ScreenTimeHandler::ScreenName() const {
    return Object().Name();
}

void ScreenTimeHandler::RestartTime() {
    _time = Clock::Time();
}

void ScreenTimeHandler::OnShown() {
    RestartTime();
}

void ScreenTimeHandler::OnHidden() {
    const float time = ScreenTime();
    // A visit of exactly 0.5 seconds is still left out.
    if (time > LeastReportedSeconds) {
        Services::FirebaseService::SendSimpleMessageToAll("time_" + ScreenName(), "time", time);
    }
}

}  // namespace Korvane::Tessivar::Game
