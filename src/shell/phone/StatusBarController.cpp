/*
 * Asks for the transparent bar when the component becomes the instance and after each pause.
 */
#include "shell/phone/StatusBarController.h"

#include "engine/device/Device.h"
#include "engine/scene/ComponentTypes.h"
#include "platform/device/SystemBars.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(StatusBarController);

void StatusBarController::OnBecameInstance() {
    Platform::SystemBars::ShowTransparent(Device::ProductName());
}
void StatusBarController::OnPause(bool paused) {
    // Going into the pause does nothing, and neither does a copy that is not the instance.
    if (!paused && Instance == this) Platform::SystemBars::ShowTransparent(Device::ProductName());
}

}  // namespace Korvane::Tessivar::Game
