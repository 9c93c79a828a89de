#include "shell/SessionController.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(SessionController);

void SessionController::OnBecameInstance() {
    constexpr std::string_view Digits = "0123456789abcdef";
    // The 4 and the digit after the third hyphen say that the rest is random.
    _sessionId = "xxxxxxxx-xxxx-4xxx-vxxx-xxxxxxxxxxxx";
    for (char& letter : _sessionId) {
        if (letter == 'x') letter = Digits[static_cast<std::size_t>(Random::Integer(0, 16))];
        if (letter == 'v') letter = Digits[static_cast<std::size_t>(Random::Integer(8, 12))];
    }
}

std::int64_t SessionController::SessionUptime() {
    return std::llrint(Clock::RealTime() * 1000);
}

}  // namespace Korvane::Tessivar::Game
