#pragma once

#include <string_view>
#include <vector>

#include "core/LongLivedComponent.h"

namespace Korvane::Tessivar::Game {

/// Counts how long the player has played on this device, over all runs, and reports some durations once.
class PlayTimeTracker : public LongLivedComponent<PlayTimeTracker> {
public:
    /// The preference that keeps the seconds.
    static constexpr std::string_view PLAY_TIME_KEY = "play_time";

    void OnFrame() override;
    void OnPause(bool paused) override { SetPaused(paused); }
    void OnFocus(bool focused) override { SetPaused(!focused); }
    void OnQuit() override;

private:
    void OnBecameInstance() override;
    void SetPaused(bool paused);

    std::vector<float> _milestonesInMinutes{30, 60, 90, 120};
    double _elapsedGameTime = 0;
    std::size_t _nextMilestoneIndex = 0;
    bool _isPaused = false;
};

}  // namespace Korvane::Tessivar::Game
