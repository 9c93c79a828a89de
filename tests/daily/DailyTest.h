#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "daily/DailyChallengeController.h"
#include "engine/time/Clock.h"
#include "shell/developer/CheatPanel.h"
#include "shell/developer/CheatsConfig.h"
#include "tests/support/GameTest.h"

namespace Korvane::Tessivar::Game {

/// The running game, in which a test decides the day's tasks.
class DailyTest : public GameTest {
public:
    ~DailyTest() override {
        CheatsConfig::CustomDailies = false;
        CheatPanel::CustomDailies.clear();
    }

    static DailyChallengeController& Daily() { return *DailyChallengeController::Instance; }
    static const DailyRecord& Record() { return Daily().Record(); }
    static const DailyChallenge& Task(int id) { return *Daily().Catalogue().Find(id); }
    static std::vector<int> Ids() {
        std::vector<int> ids;
        for (const DailyChallenge* task : Daily().ActiveChallenges())
            ids.push_back(task->Id());
        return ids;
    }
    /// Whether the controller has noted the completion of one of today's tasks.
    static bool IsDone(int id) {
        const auto slot = std::ranges::find(Record().challenges, id) - Record().challenges.begin();
        return slot < std::ssize(Record().challenges) && Record().rewards[static_cast<std::size_t>(slot)].completed;
    }

    /// With the game open, in one step.
    void Pass(TimeSpan time) {
        Clock::Advance(time);
        Step(1);
        Step(1);
    }
    /// Until a minute after midnight.
    void NextDay() { Pass(DailyChallengeController::TimeLeft() + TimeSpan::FromMinutes(1)); }
    /// Draws anew, these first if they are candidates.
    void Draw(std::vector<int> ids) {
        if (Record().IsFirstDay()) NextDay();
        CheatPanel::CustomDailies = std::move(ids);
        CheatsConfig::CustomDailies = true;
        CheatPanel::ResetDailies();
        CheatsConfig::CustomDailies = false;
    }
};

}  // namespace Korvane::Tessivar::Game
