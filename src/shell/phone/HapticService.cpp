/*
 * Passes calls on to the vibrator it was built with; `Init` prepares that within the call and
 * returns a finished task.
 */
#include "shell/phone/HapticService.h"

#include "engine/base/Log.h"

namespace Korvane::Services {

Task<> HapticService::Init() {
    _vibrator->Initialise();
    return Task<>::Completed();
}

void HapticService::PlaySuccess() {
    Log::Info("[Haptic Service] Success");
    _vibrator->Play({{0, 0}, {10, 150}, {250, 0}, {10, 100}});
}

}  // namespace Korvane::Services
