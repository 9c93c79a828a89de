/*
 * Sets the frame rate once, when the component becomes the instance, and from then on only listens
 * for the switch of its display.
 */
#include "shell/phone/TargetFramerate.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/phone/PersistentManager.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr int LeastRate = 60;

}  // namespace

REGISTER_COMPONENT(TargetFramerate);

void TargetFramerate::OnBecameInstance() {
    // Rates of 60 and 120 give 120; 50 alone, or an empty list, gives 60.
    int rate = LeastRate;
    for (const int supported : Device::RefreshRates())
        rate = std::max(rate, supported);
    Device::SetTargetFrameRate(rate);
    if (PersistentManager::Instance) {
        PersistentManager::Instance->changeFPSMeasurementsActive.Subscribe(this, &TargetFramerate::ChangeActive);
    }
}

}  // namespace Korvane::Tessivar::Game
