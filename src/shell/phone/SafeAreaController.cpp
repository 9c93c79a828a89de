/*
 * Compares the device's safe area with the last one in each frame and passes a changed one to
 * `Screen` as four margins in layout units.
 */
#include "shell/phone/SafeAreaController.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "engine/ui/Screen.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(SafeAreaController);

void SafeAreaController::Refresh() {
    const ScreenArea area = Device::SafeArea();
    if (area != _lastSafeArea) ApplySafeArea(area);
}

void SafeAreaController::ApplySafeArea(const ScreenArea& area) {
    _lastSafeArea = area;
    const int width = Device::ScreenWidth();
    const int height = Device::ScreenHeight();
    const float scale = Screen::Scale();
    const auto units = [scale](int pixels) { return static_cast<float>(pixels) / scale; };
    // A screen 2400 pixels high with an area from 100, 2240 high, leaves 60 below; at scale 2 the
    // margins are 50 and 30.
    Screen::SetSafeArea(
        {units(area.x), units(area.y), units(width - area.x - area.width), units(height - area.y - area.height)});
    // Here y counts from the lower edge, 60 in that example, while `LastSafeArea` counts from the
    // upper.
    Log::Info(Format("New safe area applied to {0}: x={1}, y={2}, w={3}, h={4} on full extents w={5}, h={6}",
                     Object().Name(), area.x, height - area.y - area.height, area.width, area.height, width, height));
}

}  // namespace Korvane::Tessivar::Game
