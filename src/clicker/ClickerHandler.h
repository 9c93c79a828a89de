#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/time/Instant.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/View.h"
#include "shell/payment/BalanceText.h"
#include "shell/payment/RewardButtonView.h"
#include "shell/texts/LocalizationText.h"
#include "shell/widgets/TimerWithText.h"

namespace Korvane::Tessivar::Game {

/// The money clicker, which is the earning screen: every tap earns the income of the present level, the player buys the
/// next level with money, and a booster multiplies each tap for 30 seconds. Others reach it through
/// `BalanceCounter::ClickerHandler`.
///
/// ClickerHandler.cpp holds the rules, ClickerScreen.cpp what the player sees.
class ClickerHandler : public View {
public:
    // Twin in tools/simulate.py: TAP_BOOSTER_FACTOR, TAP_BOOSTER_SECONDS.
    static constexpr double BoosterFactor = 6.49;
    static constexpr int BoosterSeconds = 30;

    /// What a tap has just earned.
    Event<double> Clicked;
    /// A level was bought: first the one, then the other.
    Event<> ClickerUpgraded;
    Event<> OnClickerUpgraded;
    Event<> OnClickerBoostFinished;

    /// Income of a tap at the present level, without booster.
    double GetMoneyPerClick() const;
    /// What a tap earns now.
    double GetUpdateMoney() const;
    /// Without the next level: 0.
    double GetNextLevelIncome() const;
    double GetNextLevelGrowth() const;

    int CurrentLevel() const { return _currentLevel; }
    bool IsMaxLevel() const { return _currentLevel >= _maxLevel; }
    /// The largest number at the last level.
    double UpgradeLevelPrice() const;
    /// How many levels the balance pays for, one after another.
    int GetAvailableLevels() const;
    bool BoosterActive() const;
    RewardOffer BoosterOffer();

    void OnClickerButtonDown();
    /// Nothing happens at the last level, and when the balance does not cover it.
    void UpgradeLevel();
    /// The save file was replaced.
    void ReloadClickerInfo();
    /// Ends the booster.
    void ResetTimer();

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnShown() override;
    void OnFrame() override;
    void OnQuit() override;

private:
    // ClickerHandler.cpp
    void ReadLevels();
    void LoadInfo();
    /// The level follows what a tap has paid: the operators may have changed the levels since.
    void SyncLevel(double payPerClick);
    double NextLevelPrice() const;
    bool UpdateDBStats();
    void ResetProgress();
    void StartBooster();
    static void SendSessionClicks();

    // ClickerScreen.cpp
    void BindDeveloperControls(Binder& find);
    void ShowPopups();
    void Follow() override;
    void Redraw() override;
    void UpdateProgressBar();
    void ShowBooster();
    void ShowBoosterOffer();
    void SetupDeveloperControls();
    void ConfirmBalance();
    void OpenCheatPanel();

    // Of the level n at n - 1: the income of a tap, and the price of the next level.
    std::vector<double> _clickerIncomeValues;
    std::vector<double> _clickerUpgradeValues;
    int _currentLevel = 1;
    int _maxLevel = 1;
    /// As saved; it stays in force above the highest level.
    double _clickerIncomeDbAmount = 0;
    double _upgradeLevelPrice = 0;
    double _modifier = 1;

    bool _timerActive = false;
    UtcTime _boosterStart;
    /// Without it the booster is always on offer.
    bool _adActive = false;
    bool _wasAnyonePopupOpened = false;

    Localization::LocalizationText* _hint = nullptr;
    Label* _currentGain = nullptr;
    SceneObject* _boosterOffer = nullptr;
    SceneObject* _boosterRunning = nullptr;
    Label* _boosterGain = nullptr;
    Label* _boosterFactor = nullptr;
    RewardButtonView* _boosterButton = nullptr;
    TimerWithText* _countdown = nullptr;
    SceneObject* _progressGroup = nullptr;
    Localization::LocalizationText* _currentLevelText = nullptr;
    Localization::LocalizationText* _nextLevelText = nullptr;
    ProgressBar* _progressBar = nullptr;
    Label* _price = nullptr;
    Localization::LocalizationText* _progressGrowth = nullptr;
    Label* _highestLevel = nullptr;
    SceneObject* _upgradeGroup = nullptr;
    SceneObject* _nextLevelIncome = nullptr;
    Localization::LocalizationText* _nextLevelIncomeText = nullptr;
    Label* _nextLevelGrowth = nullptr;
    Button* _upgradeButton = nullptr;
    Localization::LocalizationText* _upgradeLabel = nullptr;

    SceneObject* _developerControls = nullptr;
    InputField* _balanceField = nullptr;
    Button* _confirmBalance = nullptr;
    Button* _openPanel = nullptr;
};

}  // namespace Korvane::Tessivar::Game
