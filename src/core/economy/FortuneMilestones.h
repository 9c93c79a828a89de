#pragma once

#include <string>
#include <string_view>

#include "engine/base/Names.h"
#include "engine/tasks/Task.h"

namespace Korvane::Tessivar::Game {

class BalanceCounter;

/// The milestones of the player's net worth: each is reported once, and for some of them pictures are downloaded.
class FortuneMilestones {
public:
    explicit FortuneMilestones(const BalanceCounter& economy) : _economy(economy) {}

    /// The saved game is loaded: checks, and goes on with the downloads of the last run. Nothing happens before.
    void Start();
    void RequestCheck() { _isCheckRequested = true; }
    /// A request waits while an exclusion window is open.
    void CheckIfRequested();
    void EndExclusionWindow(std::string_view source);
    Task<> LoadSprites();

private:
    void Check();
    bool TrySend(const std::string& eventName) const;

    const BalanceCounter& _economy;
    bool _isStarted = false;
    bool _isCheckRequested = false;
};

}  // namespace Korvane::Tessivar::Game
