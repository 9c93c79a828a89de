/*
 * Adds up frame times while the game is not paused and reports each milestone as it is passed. The
 * sum is loaded when the component becomes the instance, and saved on pause, loss of focus and
 * quit.
 */
#include "core/PlayTimeTracker.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(PlayTimeTracker);

void PlayTimeTracker::OnBecameInstance() {
    _elapsedGameTime = Preferences::GetFloat(PLAY_TIME_KEY);
    // Milestones of earlier runs are skipped without a report: 3,700 saved seconds pass 30 and 60
    // minutes, so 90 is next.
    while (_nextMilestoneIndex < _milestonesInMinutes.size() &&
           _milestonesInMinutes[_nextMilestoneIndex] * 60 <= _elapsedGameTime) {
        ++_nextMilestoneIndex;
    }
}

void PlayTimeTracker::OnFrame() {
    if (_isPaused) return;
    _elapsedGameTime += Clock::DeltaTime();
    if (_nextMilestoneIndex == _milestonesInMinutes.size()) return;
    const float minutes = _milestonesInMinutes[_nextMilestoneIndex];
    if (_elapsedGameTime < minutes * 60) return;
    ++_nextMilestoneIndex;
    Log::Info(FormatInvariant("Игровое время достигло {0} минут", minutes));
    Services::FirebaseService::LogAppsflyerEvent(FormatInvariant("playtime_{0}min", minutes));
}

void PlayTimeTracker::SetPaused(bool paused) {
    _isPaused = paused;
    if (paused) OnQuit();
}

void PlayTimeTracker::OnQuit() {
    // A surplus component has counted nothing and would overwrite the saved time.
    if (Instance == this) Preferences::SetFloat(PLAY_TIME_KEY, static_cast<float>(_elapsedGameTime));
}

}  // namespace Korvane::Tessivar::Game
