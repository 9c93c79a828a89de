#pragma once

#include "core/LongLivedComponent.h"

namespace Korvane::Tessivar::Game {

/// Lets the game run as fast as the display shows frames, and at least at 60 a second.
class TargetFramerate : public LongLivedComponent<TargetFramerate> {
public:
    /// Whether the frame rate is shown.
    bool IsActive() const { return _active; }

protected:
    void OnBecameInstance() override;

private:
    void ChangeActive() { _active = !_active; }

    bool _active = true;
};

}  // namespace Korvane::Tessivar::Game
