#include "daily/screens/DailyChallengeWindow.h"

#include "core/BalanceCounter.h"
#include "core/MoneyProgress.h"
#include "core/StringFormatter.h"
#include "daily/DailyChallengeController.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "save/GameData.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/GameScene.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(DailyRewardView);
REGISTER_COMPONENT(DailyChallengeCard);
REGISTER_COMPONENT(DailyChallengeWindow);

namespace {

DailyChallengeController& Controller() {
    return *DailyChallengeController::Instance;
}

std::string TitleOf(const DailyChallenge& task) {
    const std::string price = task.IsComplete() ? "" : task.GetPrice();
    return task.GetDescription() + (price.empty() ? "" : " ·\u00A0" + price);
}

std::string ProgressText(const DailyChallenge& task) {
    if (task.MoneyTarget()) return MoneyProgress::Of(task.CurrentValue(), task.TargetValue()).Text();
    const auto write = [](double amount) { return Format("{0:#,##0.####}", amount); };
    return Localize("slash_template", write(task.CurrentValue()), write(task.TargetValue()));
}

}  // namespace

void DailyRewardView::Bind(Binder& find) {
    find("amount[]", _amounts);
    find("buttons", _buttons);
    find("double", _boostButton);
    find("collected", _collected);
    find.OnClick("collect", this, &DailyRewardView::Collect);
}

void DailyRewardView::ShowReward(std::size_t slot) {
    _slot = slot;
    const DailyReward& reward = Controller().Record().rewards[slot];
    for (Label* amount : _amounts)
        amount->SetText((reward.completed ? "" : "+ ") +
                        MarkAmount(StringFormatter::FormatNumberMoney(reward.Payout())));
    _buttons->SetActive(reward.IsWaiting());
    _boostButton->SetOffer(Controller().BoostOffer(slot));
    _collected->SetActive(reward.collected);
}

void DailyRewardView::Collect() {
    Controller().CollectReward(_slot);
}

void DailyChallengeCard::Bind(Binder& find) {
    DailyRewardView::Bind(find);
    find("title", _title);
    find("progress", _progress);
    find("bar", _progressBar);
    find("counter", _progressCounter);
}

void DailyChallengeCard::Set(const DailyChallenge& task, std::size_t slot) {
    GetBox().SetKind(task.Color());
    _title->SetText(TitleOf(task));
    _progress->SetActive(!Controller().Record().rewards[slot].completed);
    _progressBar->SetValue(task.CurrentValue() / task.TargetValue());
    _progressCounter->SetText(ProgressText(task));
    ShowReward(slot);
}

void DailyChallengeWindow::OpenDailyScreen() {
    if (GameData::TaxesTutorialInProgress) return;
    ScreenManager& screens = *ScreenManager::Instance;
    const auto& window = screens.GetScreen<DailyChallengeWindow>();
    if (ScreenOpener::Of(window).IsOpen()) return BackButtonHandler::Instance->BackTo(&window.Object());
    GameScene::Instance->SelectTab(GameTab::Profile);
    screens.Show<DailyChallengeWindow>();
}

void DailyChallengeWindow::Bind(Binder& find) {
    find("timer", _timerText);
    for (const char* id : {"task0", "task1", "task2"})
        find(id, _cards.emplace_back());
    find("bonus", _bonus);
    find("bonus/counter", _completedCounter);
    find("bonus/segment[]", _segments);
    find("bonus/normal", _normalState);
    find("bonus/prize[]", _notCollectedState);
    find("completedCount/value", _dailyCompleteCounter);
    find("earned/value", _dailyEarnedCounter);
    find("series/value", _dailySeriesCounter);
    find("series/icon", _noFire);
    find("fire", _fire);
}

void DailyChallengeWindow::Follow() {
    RedrawOn(Controller().DailyUpdated);
    WhileShown(BalanceCounter::Instance->OnGlobalTick, &DailyChallengeWindow::SetTimer);
}

void DailyChallengeWindow::OnShown() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    if (!economy.NotifyContainer->GetDailyNotifyStatus().NotifyNew) return;
    economy.NotifyContainer->SetSeenDailyStatus(true);
    economy.OnProfileUpdated.Raise();
}

void DailyChallengeWindow::Redraw() {
    SetTimer();
    const auto& tasks = Controller().ActiveChallenges();
    for (std::size_t slot = 0; slot < _cards.size(); ++slot) {
        _cards[slot]->Object().SetActive(slot < tasks.size());
        if (slot < tasks.size()) _cards[slot]->Set(*tasks[slot], slot);
    }
    _bonus->Object().SetActive(!tasks.empty());
    ShowBonus();

    const DailyRecord& record = Controller().Record();
    _dailyCompleteCounter->SetText(StringFormatter::FormatNumber(record.completedCount));
    _dailyEarnedCounter->SetText(MarkAmount(StringFormatter::FormatNumberMoney(record.earned)));
    _dailySeriesCounter->SetText(Localize("dc_days", record.bestSeries));
    _fire->SetActive(Controller().ActiveBestSeries());
    _noFire->SetActive(!Controller().ActiveBestSeries());
}

void DailyChallengeWindow::ShowBonus() {
    const DailyReward& bonus = Controller().Record().rewards[DailyRecord::AllThree];
    const int completed = Controller().GetCompletedCount();
    _completedCounter->SetText(Localize("slash_template", completed, DailyRecord::DAILIES_MAX_COUNT));
    _completedCounter->GetBox().SetInk(bonus.completed ? "accent" : "textSecondary");
    for (int i = 0; i < std::ssize(_segments); ++i)
        _segments[static_cast<std::size_t>(i)]->GetBox().SetKind(i < completed ? "accent" : "raised");
    _normalState->SetActive(!bonus.IsWaiting());
    for (SceneObject* part : _notCollectedState)
        part->SetActive(bonus.IsWaiting());
    _bonus->ShowReward(DailyRecord::AllThree);
}

void DailyChallengeWindow::SetTimer() {
    _timerText->SetText(StringFormatter::GetTimeLeftString(DailyChallengeController::TimeLeft()));
}

}  // namespace Korvane::Tessivar::Game
