/*
 * Draws a new GUID when the component becomes the instance; the uptime comes from the engine's
 * clock.
 */
#include "shell/phone/SessionController.h"

#include <cmath>

#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"
#include "lib/services/session/Guid.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(SessionController);

void SessionController::OnBecameInstance() {
    _sessionId = Velloria::Session::NewGuid();
}

std::int64_t SessionController::SessionUptime() {
    // Seconds to whole milliseconds, rounded: 1.2346 gives 1235.
    return std::llrint(Clock::RealTime() * 1000);
}

}  // namespace Korvane::Tessivar::Game
