#pragma once

#include "core/LongLivedComponent.h"

namespace Korvane::Tessivar::Game {

/// Shows the phone's status bar, transparent, with the game drawn behind it: at the start and after each return from
/// the background, when the phone may have put its own look back.
class StatusBarController : public LongLivedComponent<StatusBarController> {
public:
    void OnPause(bool paused) override;

protected:
    void OnBecameInstance() override;
};

}  // namespace Korvane::Tessivar::Game
