#pragma once

#include <cstddef>
#include <vector>

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/View.h"
#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

class DailyChallenge;

/// What a task and the bonus both have: the amount, the buttons that double and collect it, and the mark afterwards.
class DailyRewardView : public View {
public:
    void ShowReward(std::size_t slot);

    void Bind(Binder& find) override;

private:
    void Collect();

    std::size_t _slot = 0;
    std::vector<Label*> _amounts;
    SceneObject* _buttons = nullptr;
    RewardButtonView* _boostButton = nullptr;
    SceneObject* _collected = nullptr;
};

class DailyChallengeCard : public DailyRewardView {
public:
    void Set(const DailyChallenge& task, std::size_t slot);

    void Bind(Binder& find) override;

private:
    Label* _title = nullptr;
    SceneObject* _progress = nullptr;
    ProgressBar* _progressBar = nullptr;
    Label* _progressCounter = nullptr;
};

/// Today's tasks, the bonus for all three, and what the player has achieved with them.
class DailyChallengeWindow : public View {
public:
    /// Over the profile, from anywhere but the tutorial of the taxes.
    static void OpenDailyScreen();

    void Bind(Binder& find) override;
    void OnShown() override;

private:
    void Follow() override;
    void Redraw() override;
    void SetTimer();
    void ShowBonus();

    Label* _timerText = nullptr;
    std::vector<DailyChallengeCard*> _cards;
    DailyRewardView* _bonus = nullptr;
    Label* _completedCounter = nullptr;
    std::vector<SceneObject*> _segments;
    SceneObject* _normalState = nullptr;
    std::vector<SceneObject*> _notCollectedState;
    Label* _dailyCompleteCounter = nullptr;
    Label* _dailyEarnedCounter = nullptr;
    Label* _dailySeriesCounter = nullptr;
    SceneObject* _fire = nullptr;
    SceneObject* _noFire = nullptr;
};

}  // namespace Korvane::Tessivar::Game
