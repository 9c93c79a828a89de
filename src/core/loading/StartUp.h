#pragma once

#include <functional>
#include <string>

#include "core/LongLivedComponent.h"
#include "engine/base/Event.h"
#include "engine/tasks/Task.h"

namespace Korvane::Tessivar::Game {

enum class StartUpState {
    Starting,
    /// The saved game cannot be opened. Nothing of it was changed; `RetryStart` tries again.
    Failed,
    /// The saved game is loaded and earns.
    Running
};

/// How the game starts: every service in its place, then the saved game, then the game scene. The economy adds it to
/// its own object.
class StartUp : public LongLivedComponent<StartUp> {
public:
    StartUpState State() const { return _state; }
    Event<> OnStateChanged;
    /// The New Year edition begins (true) or ends: the loading screen shows it before the game opens.
    Event<bool> OnSeasonChanging;

    /// The start failed for what the save holds, and not for a disk that is full or refuses.
    bool IsSaveDamaged() const { return _state == StartUpState::Failed && _isSaveDamaged; }
    /// Tries the step again that failed; nothing in any other state.
    void RetryStart();
    /// Sets the damaged save aside and goes on with a new one; nothing unless it is damaged.
    void StartAnew();

    /// Completes when the saved game is loaded, at once afterwards. What is given to the player before that, such as a
    /// purchase that the store delivers late, waits for it: loading replaces the balance.
    Task<> WhenLoaded() const { return _loaded.Task(); }

private:
    void OnBecameInstance() override;

    Task<> Init();
    Task<> StartEssential(std::string name, std::function<Task<>()> start);
    void SetState(StartUpState state);
    Routine WaitForRemoteConfigs();

    StartUpState _state = StartUpState::Starting;
    bool _isSaveDamaged = false;
    bool _startsAnew = false;
    TaskSource<> _loaded;
    TaskSource<> _retry;
};

}  // namespace Korvane::Tessivar::Game
