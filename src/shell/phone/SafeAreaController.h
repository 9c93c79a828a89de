#pragma once

#include "core/LongLivedComponent.h"
#include "engine/device/Device.h"

namespace Korvane::Tessivar::Game {

/// Keeps what the player reads and taps away from notches, rounded corners and the phone's own bars: layouts that say
/// `safe` begin and end where the device's safe area does.
class SafeAreaController : public LongLivedComponent<SafeAreaController> {
public:
    /// Pixels, from the upper left corner.
    const ScreenArea& LastSafeArea() const { return _lastSafeArea; }

    void OnFrame() override { Refresh(); }

protected:
    void OnBecameInstance() override { Refresh(); }

private:
    void Refresh();
    void ApplySafeArea(const ScreenArea& area);

    ScreenArea _lastSafeArea;
};

}  // namespace Korvane::Tessivar::Game
