#pragma once

#include "core/LongLivedComponent.h"
#include "engine/base/Event.h"

namespace Korvane::Tessivar::Game {

/// Lives as long as the game: routines that must outlive the screen that started them run on it.
class PersistentManager : public LongLivedComponent<PersistentManager> {
public:
    /// Whether the area of the bottom banner is in use.
    Event<bool> changeBannerAreaActive;
    /// Switches the display of the frame rate.
    Event<> changeFPSMeasurementsActive;
};

}  // namespace Korvane::Tessivar::Game
