/*
 * Plays days of the daily challenges: three task slots, and a bonus for completing them all. Game
 * events complete tasks, the controller keeps its record in the preferences, and rewards are
 * collected or doubled through it. The tests move the clock, kill the game and fill the disk to
 * check that nothing is paid twice or lost. With a balance of zero each task pays 2,000 and the
 * bonus 4,200, on which many sums below rest. The later tests drive the same rules through the
 * window, the toasts, the profile and the cheat panel.
 */
#include <gmock/gmock.h>
#include <set>

#include "business/framework/BusinessKind.h"
#include "business/framework/IBusiness.h"
#include "business/framework/IStagedBusiness.h"
#include "clicker/ClickerHandler.h"
#include "online/adverts/AdsService.h"
#include "platform/adverts/MediationClient.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/windows/GameScene.h"
#include "tests/daily/DailyTest.h"
#include "tests/support/FullDisk.h"

namespace Korvane::Tessivar::Game {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::Ge;
using testing::HasSubstr;
using testing::Le;
using testing::Not;
using testing::SizeIs;
using testing::UnorderedElementsAre;

// Also an index: rewards[AllThree] is the bonus, and the slots below it belong to the single
// tasks.
constexpr std::size_t AllThree = DailyRecord::AllThree;
constexpr int Tapping = 1;
constexpr int Upgrading = 2;
constexpr int Spending = 3;
constexpr int ShopStage = 22;

class DailyChallengeControllerTest : public DailyTest {
public:
    DailyChallengeControllerTest() { Economy().SetBalance(0); }

    /// Each pays the least reward, as long as the player is poor.
    void DrawStarters() { Draw({Tapping, Upgrading, Spending}); }
    // Finishes a task through the clicker's events or by spending, then puts the balance back so
    // that the cost does not disturb the sums under test. For ids other than these three it
    // completes nothing.
    static void Complete(int id) {
        const double balance = Economy().Balance;
        ClickerHandler& clicker = *Economy().ClickerHandler;
        if (id == Tapping) clicker.Clicked.Raise(Task(id).TargetValue());
        if (id == Upgrading) clicker.ClickerUpgraded.Raise();
        if (id == Spending) Economy().SpendFromBalance(Task(id).TargetValue());
        Economy().SetBalance(balance);
    }
    void CompleteDay() {
        DrawStarters();
        for (const int id : {Tapping, Upgrading, Spending})
            Complete(id);
    }
    /// With its next stage on the way.
    static void OpenGrowingShop() {
        Economy().SetBalance(1e5);
        const auto shop = BusinessKind::Open(BusinessType::Shop, 0, "Maple");
        // A failed ASSERT leaves this helper only, not the test that calls it, and it needs a
        // function that returns void.
        ASSERT_TRUE(dynamic_cast<IStagedBusiness&>(*shop).StartUpgrade());
    }
};

TEST_F(DailyChallengeControllerTest, NewPlayerCompletesHisFirstTasksOnTheFirstScreen) {
    EXPECT_THAT(Ids(), UnorderedElementsAre(Tapping, Upgrading, Spending));
    EXPECT_EQ(Prefs().GetIntValue("dc_day_number", 0), 2);

    ClickerHandler& clicker = *Economy().ClickerHandler;
    int taps = 0;
    // Ten minutes of five taps a second.
    for (; taps < 3000 && Daily().GetCompletedCount() < 3; ++taps) {
        clicker.OnClickerButtonDown();
        clicker.UpgradeLevel();
    }
    EXPECT_EQ(Daily().GetCompletedCount(), 3);
    Settle();
    EXPECT_THAT(Calls("firebase", "daily_task_completed"),
                AllOf(SizeIs(3), Contains(HasSubstr(R"("task_number":"2")"))));
    EXPECT_THAT(Calls("firebase", "daily_tasks_fully_completed"), SizeIs(1));
}

TEST_F(DailyChallengeControllerTest, MidnightAndAClockSetFarBackBringNewTasksAndEndTheOldRewards) {
    CompleteDay();
    const int day = Record().dayNumber;
    const RewardOffer boost = Daily().BoostOffer(0);

    Clock::Advance(TimeSpan::FromDays(1));
    // No frame has run since midnight, so the collection has to look at the date itself.
    EXPECT_FALSE(Daily().CollectReward(0));
    Pass({});
    EXPECT_EQ(Record().dayNumber, day + 1);
    EXPECT_EQ(Daily().GetCompletedCount(), 0);

    CompleteDay();
    // Slot 0 is completed again, but the offer was made for the former day and must not double the
    // new reward.
    EXPECT_FALSE(boost.IsPossible());

    // Three days back is too far to keep the tasks. The day number counts draws and not dates, so
    // it rises even now.
    Clock::Set(Clock::UtcNow().AddDays(-3));
    Pass({});
    EXPECT_EQ(Record().dayNumber, day + 2);
    EXPECT_EQ(Daily().NotCollectedChallenges(), 0);
}

TEST_F(DailyChallengeControllerTest, GoingBackOverMidnightKeepsTheTasksUntilTheirDayIsOver) {
    CompleteDay();
    const int day = Record().dayNumber;
    ASSERT_TRUE(Daily().CollectReward(0));

    // One day back is tolerated: the tasks stay, and what was paid stays paid.
    Clock::Set(Clock::UtcNow().AddDays(-1));
    Pass({});
    EXPECT_FALSE(Daily().CollectReward(0));
    EXPECT_TRUE(Daily().CollectReward(1));
    Clock::Set(Clock::UtcNow().AddDays(-1));
    Reopen();
    EXPECT_TRUE(Daily().CollectReward(2));

    // One minute before midnight the old day still goes on; two minutes later it is one minute
    // past, and the next draw is due.
    Pass(DailyChallengeController::TimeLeft() - TimeSpan::FromMinutes(1));
    EXPECT_EQ(Record().dayNumber, day);
    Pass(TimeSpan::FromMinutes(2));
    EXPECT_EQ(Record().dayNumber, day + 1);
    EXPECT_EQ(Record().currentSeries, 1);
}

TEST_F(DailyChallengeControllerTest, RewardsFollowTheNetWorth) {
    struct Case {
        double fortune, least, most;
    };
    // Rewards are a share of the fortune that shrinks by brackets: 4.9e6 gives 8 to 12 per cent
    // (392,000 to 588,000), while 5e6 is already in the next one with 5 to 7 per cent. The floor
    // is 2,000, also for players in debt; 12 per cent of 10,000 would be only 1,200.
    for (const Case& each : {Case{-5000, 2000, 2000},
                             {1e4, 2000, 2000},
                             {4.9e6, 392e3, 588e3},
                             {5e6, 250e3, 350e3},
                             {5e7, 1e6, 2e6},
                             {5e8, 7.5e6, 15e6},
                             {5e9, 50e6, 105e6},
                             {5e10, 400e6, 800e6},
                             {5e11, 3e9, 5e9},
                             {5e12, 7.5e9, 12.5e9}}) {
        Economy().SetBalance(each.fortune);
        Draw({});
        const auto& rewards = Record().rewards;
        for (std::size_t slot = 0; slot < AllThree; ++slot)
            EXPECT_THAT(rewards[slot].amount, AllOf(Ge(each.least), Le(each.most))) << each.fortune;
        // The bonus is 70 per cent of the three rewards together: with 2,000 each, 6,000 * 0.7 =
        // 4,200.
        EXPECT_DOUBLE_EQ(rewards[AllThree].amount, (rewards[0].amount + rewards[1].amount + rewards[2].amount) * 0.7);
    }
}

TEST_F(DailyChallengeControllerTest, EachRewardIsPaidOnceAndDoubledOnceAlsoOverARestart) {
    DrawStarters();
    Economy().SetTicketBalance(5);
    EXPECT_FALSE(Daily().CollectReward(0));
    // Too early: the task is not complete, so this must cost no ticket. Of the two calls after
    // completion just the first takes one, which leaves 4 of 5.
    Daily().BoostOffer(0).Take();
    Complete(Tapping);
    EXPECT_FALSE(Daily().CollectReward(AllThree));
    Daily().BoostOffer(0).Take();
    Daily().BoostOffer(0).Take();
    EXPECT_EQ(Economy().TicketsBalance, 4);

    KillAndReopen();
    const double before = Economy().Balance;
    EXPECT_THAT(Ids(), ElementsAre(Tapping, Upgrading, Spending));
    EXPECT_TRUE(Daily().CollectReward(0));
    KillAndReopen();
    EXPECT_FALSE(Daily().CollectReward(0));
    EXPECT_EQ(Economy().Balance - before, 4000);

    Complete(Upgrading);
    Complete(Spending);
    EXPECT_EQ(Daily().NotCollectedChallenges(), 3);
    EXPECT_TRUE(Daily().CollectReward(1));
    EXPECT_FALSE(Daily().BoostOffer(1).IsPossible());
    Daily().BoostOffer(AllThree).Take();
    KillAndReopen();
    EXPECT_TRUE(Daily().CollectReward(AllThree));
    KillAndReopen();
    EXPECT_FALSE(Daily().CollectReward(AllThree));
    // Slot 0 doubled, slot 1 plain, bonus doubled. The bonus is reckoned from the undoubled
    // rewards, so it is 2 * 4,200 and not more.
    EXPECT_DOUBLE_EQ(Record().earned, 4000 + 2000 + 8400);
    EXPECT_EQ(Record().completedCount, 3);
    EXPECT_EQ(Daily().NotCollectedChallenges(), 1);
}

TEST_F(DailyChallengeControllerTest, FullDiskPaysNothingTakesNoTicketAndLosesNoCompletion) {
    AllowLog("");
    DrawStarters();
    Economy().SetTicketBalance(1);
    Complete(Tapping);
    {
        // The disk is full for as long as this object lives, hence the name and the extra braces:
        // an unnamed temporary would be gone at the end of its statement.
        const FullDisk full(0);
        EXPECT_FALSE(Daily().CollectReward(0));
        Daily().BoostOffer(0).Take();
        Complete(Upgrading);
    }
    EXPECT_EQ(Economy().Balance, 0);
    EXPECT_EQ(Economy().TicketsBalance, 1);
    EXPECT_FALSE(Record().rewards[0].boosted);
    EXPECT_TRUE(Daily().CanCollect(0));
    // Upgrading was completed while nothing could be written. Time has to pass before the
    // completion is kept, and it then counts once, beside Tapping.
    Wait(90);
    EXPECT_TRUE(IsDone(Upgrading));
    EXPECT_EQ(Record().completedCount, 2);

    {
        const FullDisk full(0);
        // After a reset that cannot be written the window shows no task. Once there is room the
        // tasks come back with Upgrading still done.
        CheatPanel::ResetDailies();
        Open("DailyChallengeWindow");
        EXPECT_FALSE(IsShown("task0"));
    }
    Wait(90);
    EXPECT_TRUE(IsShown("task0"));
    EXPECT_TRUE(IsDone(Upgrading));
}

TEST_F(DailyChallengeControllerTest, SeriesCountsEachDayOnceAndEndsWithADayLeftOut) {
    CompleteDay();
    CompleteDay();
    EXPECT_EQ(Record().currentSeries, 1);
    Reopen(TimeSpan::FromDays(1));
    CompleteDay();
    NextDay();
    EXPECT_EQ(Record().currentSeries, 2);
    EXPECT_TRUE(Daily().ActiveBestSeries());

    // The day just left had no completed set, so the series falls to 0, while the best of 2 is
    // kept.
    NextDay();
    EXPECT_EQ(Record().currentSeries, 0);
    CompleteDay();
    EXPECT_EQ(Record().currentSeries, 1);
    EXPECT_EQ(Record().bestSeries, 2);
    EXPECT_FALSE(Daily().ActiveBestSeries());
}

TEST_F(DailyChallengeControllerTest, WhatEndedWhileTheGameWasClosedCountsForTheTasksOfThatDayOnly) {
    NextDay();
    OpenGrowingShop();
    Draw({ShopStage});
    // The stage ends while the game is closed but on the same day, so it counts and is announced
    // after the start.
    Reopen(TimeSpan::FromHours(12));
    EXPECT_TRUE(IsDone(ShopStage));
    EXPECT_EQ(Text("toast/text"), "Take a shop to its next stage");

    OpenGrowingShop();
    CheatsConfig::CustomDailies = true;
    // A day later the same task is drawn anew. A stage that ended while the game was closed
    // belongs to the day before and must not complete it.
    Reopen(TimeSpan::FromHours(24));
    ASSERT_THAT(Ids(), Contains(ShopStage));
    EXPECT_FALSE(IsDone(ShopStage));
}

TEST_F(DailyChallengeControllerTest, SlotThatFitsNoMoreGetsAnotherTaskAndKeepsItsReward) {
    constexpr int Shares = 4;
    // The lists name 87, which must not stay, or the same task twice. Slot 0 was completed before,
    // so the replacement has to leave its reward ready to collect.
    for (const auto& [list, stock] : {std::pair{"[87,2,4]", 9999}, {"[2,2,4]", -1}}) {
        Draw({Tapping, Upgrading, Shares});
        Complete(Tapping);
        Prefs().SetStringValue("dc_challenges", list);
        Prefs().SetIntValue("dc_value_type_4", stock);
        Reopen();
        const std::vector<int> ids = Ids();
        EXPECT_THAT(std::set(ids.begin(), ids.end()), AllOf(SizeIs(3), Contains(Upgrading), Not(Contains(87))));
        EXPECT_TRUE(Daily().CanCollect(0));
        Open("DailyChallengeWindow");
        Reopen();
        // The replacement must have been saved, or this restart could draw another one.
        EXPECT_EQ(Ids(), ids);
    }
}

TEST_F(DailyChallengeControllerTest, UnreadableListsMeanANewDrawOfTheSameDay) {
    // JSON that is cut off, a negative reward, and a list too short for its slots. The tasks are
    // drawn anew and lose their completion, but the day number and the running total stay.
    for (const auto& [key, text] : {std::pair{"dc_challenges", "[1,2"},
                                    {"dc_challenges_rewards", "[2000,-1,2000]"},
                                    {"dc_challenges_collected", "[true]"}}) {
        CompleteDay();
        const DailyRecord before = Record();
        Prefs().SetStringValue(key, text);
        Reopen();
        EXPECT_THAT(Ids(), SizeIs(3));
        EXPECT_EQ(Daily().GetCompletedCount(), 0) << key;
        EXPECT_EQ(Record().dayNumber, before.dayNumber);
        EXPECT_EQ(Record().completedCount, before.completedCount);
    }
}

TEST_F(DailyChallengeControllerTest, StarterWithoutATargetGivesWayToAnotherTask) {
    Economy().SetBalance(1e18);
    // 1e18 has to pay for all the levels, as the loop ends only at the highest one. There the
    // upgrade task has no target left.
    while (!Economy().ClickerHandler->IsMaxLevel())
        Economy().ClickerHandler->UpgradeLevel();
    CheatPanel::ResetDailies();
    ASSERT_TRUE(Record().IsFirstDay());
    EXPECT_THAT(Ids(), AllOf(SizeIs(3), Contains(Tapping), Contains(Spending), Not(Contains(Upgrading))));
}

TEST_F(DailyChallengeControllerTest, WipeClearsTheTotalsAndDrawsAtOnce) {
    CompleteDay();
    Daily().CollectReward(0);
    const int day = Record().dayNumber;
    Economy().ClearAllData(false);
    // No step comes between the wipe and this check, so the draw has to happen within ClearAllData
    // itself.
    EXPECT_THAT(Ids(), SizeIs(3));
    EXPECT_EQ(Daily().NotCollectedChallenges(), 0);
    EXPECT_EQ(Record().earned + Record().completedCount + Record().bestSeries + Record().currentSeries, 0);
    EXPECT_EQ(Record().dayNumber, day);
}

TEST_F(DailyChallengeControllerTest, RestoredSaveBringsItsOwnTasks) {
    Draw({Tapping, Upgrading, 64});
    // Written straight into the table and past Prefs, as a restored file would be; ReloadInfo then
    // has to drop the tasks held in memory.
    Database().ExecuteCommand("UPDATE PREFS_TABLE SET STRING_VALUE = '[66,68,64]' WHERE NAME = 'dc_challenges'");
    Economy().ReloadInfo();
    EXPECT_THAT(Ids(), ElementsAre(66, 68, 64));
    Complete(Upgrading);
    // The replaced task must have stopped listening, although the clicker still raises its event.
    EXPECT_FALSE(Task(Upgrading).IsComplete());
}

// Takes over the helpers but not the tests, since a TEST_F belongs to the fixture it names.
class DailyScreensTest : public DailyChallengeControllerTest {};

TEST_F(DailyScreensTest, CardsShowProgressAndPayWhatTheyShow) {
    DrawStarters();
    Economy().SetTicketBalance(1);
    Open("DailyChallengeWindow");
    Economy().SpendFromBalance(250);
    // Setting the balance is not spending, so the counter stays at 250.
    Economy().SetBalance(0);
    Step();
    EXPECT_EQ(Text("task2/title"), "Spend $ 1,000.00");
    EXPECT_EQ(Text("task2/counter"), "$ 250.00 / $ 1,000.00");
    EXPECT_EQ(Text("task1/counter"), "0/1");
    EXPECT_EQ(Text("task1/amount[]"), "+ $ 2,000.00");
    EXPECT_FALSE(IsShown("task1/collect"));

    Complete(Upgrading);
    Wait(5);
    EXPECT_EQ(Text("bonus/counter"), "1/3");
    EXPECT_FALSE(IsShown("task1/bar"));
    Tap("task1/double");
    EXPECT_EQ(Text("task1/amount[]"), "$ 4,000.00");
    EXPECT_FALSE(IsShown("task1/double"));
    Tap("task1/collect");
    EXPECT_EQ(Economy().Balance, 4000);
    EXPECT_TRUE(IsShown("task1/collected"));
    EXPECT_EQ(Text("earned/value"), "$ 4,000.00");

    NextDay();
    EXPECT_EQ(Text("bonus/counter"), "0/3");
    EXPECT_EQ(Text("timer"), "23 h 58 min");

    constexpr int ShareProfit = 7;
    Draw({ShareProfit});
    Step();
    EXPECT_EQ(Text("task0/counter"), "$ 0.00 / $ 100.00");
}

TEST_F(DailyScreensTest, BonusIsDoubledByAnAdvertWhenThereIsNoTicket) {
    Platform::MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    CompleteDay();
    Economy().SetTicketBalance(0);
    Open("DailyChallengeWindow");
    Wait(60);
    EXPECT_TRUE(IsShown("fire"));
    Tap("bonus/double");
    Wait(16);
    Tap("TestAdvertScreen/close");
    Wait(1);
    Tap("bonus/collect");
    EXPECT_DOUBLE_EQ(Economy().Balance, 8400);
    EXPECT_TRUE(IsShown("bonus/collected"));
}

TEST_F(DailyScreensTest, DoubleKeepsItsPlaceWhileAdvertsAreSilentAndJustBeforeMidnight) {
    Platform::MediationClient::SetScript({.noFill = 1});
    CompleteDay();
    Economy().SetTicketBalance(0);
    Open("DailyChallengeWindow");
    Wait(60);
    EXPECT_TRUE(IsShown("bonus/double")) << "\"Collect\" would come to lie there";
    EXPECT_FALSE(CanTap("bonus/double"));

    Platform::MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    Wait(120);
    EXPECT_TRUE(CanTap("bonus/double"));
    // With 115 seconds left an advert might end after midnight, so the button stays in place but
    // cannot be tapped. A ticket doubles at once and is still accepted.
    Pass(DailyChallengeController::TimeLeft() - TimeSpan::FromSeconds(115));
    EXPECT_TRUE(IsShown("bonus/double"));
    EXPECT_FALSE(CanTap("bonus/double")) << "the advert could end tomorrow, and with it the reward";
    Economy().SetTicketBalance(1);
    Wait(0.1);
    Tap("bonus/double");
    Tap("bonus/collect");
    EXPECT_DOUBLE_EQ(Economy().Balance, 8400);
}

TEST_F(DailyScreensTest, ToastBelowAnAdvertComesAgainAfterwards) {
    Platform::MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    DrawStarters();
    Wait(60);
    Complete(Spending);
    auto& ads = *Services::GameServices::Get<Services::AdsService>();
    // Adds a notice about the missing advert to those of the completed tasks. The checks after the
    // advert find the two completions and then nothing, so this notice must not come up late.
    ads.OnRewardedMissing.Raise();
    ASSERT_TRUE(ads.ShowInterstitial("AfterThePurchase", {}, true));
    Wait(4);
    Complete(Upgrading);
    Wait(4);
    EXPECT_FALSE(IsShown("toast/text"));
    Tap("TestAdvertScreen/close");
    Wait(2);
    EXPECT_EQ(Text("toast/text"), "Spend $ 1,000.00");
    Wait(4.5);
    EXPECT_EQ(Text("toast/text"), "Raise your income per tap by a level");
    Wait(4.5);
    EXPECT_FALSE(IsShown("toast/text"));
}

TEST_F(DailyScreensTest, MissingAdvertIsSaidOnceInItsTurnAndLeadsNowhere) {
    constexpr const char* Missing = "No advert right now. Try again in a minute.";
    Platform::MediationClient::SetScript({.noFill = 1});
    DrawStarters();
    Complete(Spending);
    auto& ads = *Services::GameServices::Get<Services::AdsService>();
    // Three taps make one message, and it waits its turn between the two completed tasks.
    for (int tap = 0; tap < 3; ++tap)
        ads.ShowRewarded({}, "RewardedFactoryBoost");
    Complete(Upgrading);
    Wait(2);
    EXPECT_EQ(Text("toast/text"), "Spend $ 1,000.00");
    Wait(4.5);
    EXPECT_EQ(Text("toast/text"), Missing);
    Tap("toast/text");
    EXPECT_FALSE(IsShown("DailyChallengeWindow"));
    Wait(4.5);
    EXPECT_EQ(Text("toast/text"), "Raise your income per tap by a level");
}

TEST_F(DailyScreensTest, ToastsComeInARowAndLeadToTheScreenOverTheProfile) {
    DrawStarters();
    Complete(Spending);
    Complete(Upgrading);
    Wait(2);
    EXPECT_EQ(Text("toast/text"), "Spend $ 1,000.00");
    Wait(4.5);
    EXPECT_EQ(Text("toast/text"), "Raise your income per tap by a level");

    // During the tutorial a tap on the toast must not lead away from it; afterwards a tap opens
    // the window.
    GameData::TaxesTutorialInProgress = true;
    Tap("toast/text");
    Complete(Tapping);
    GameData::TaxesTutorialInProgress = false;
    EXPECT_FALSE(IsShown("DailyChallengeWindow"));
    Tap("toast/text");
    Wait(0.4);
    EXPECT_FALSE(IsShown("toast/text"));
    EXPECT_TRUE(IsShown("DailyChallengeWindow"));
    EXPECT_EQ(GameScene::Instance->SelectedTab(), GameTab::Profile);
}

TEST_F(DailyScreensTest, NoToastThatWaitedComesOverTheScreenThatATapOpened) {
    DrawStarters();
    Complete(Spending);
    Complete(Upgrading);
    Wait(2);
    // Opening the window also settles the toast that was still waiting for Upgrading.
    Tap("toast/text");
    Wait(2);
    EXPECT_FALSE(IsShown("toast/text"));
    Complete(Tapping);
    Wait(2);
    EXPECT_TRUE(IsShown("toast/text")) << "what is completed later is announced again";
}

TEST_F(DailyScreensTest, ProfileLeadsToTheTasksAndCountsTheRewardsThatWait) {
    const auto badge = [] { return Economy().NotifyContainer->GetDailyNotifyStatus(); };
    Open("ProfileScreen");
    EXPECT_TRUE(badge().NotifyNew);
    Tap("dailyTasks");
    Wait(1);
    Back();
    EXPECT_EQ(badge(), NotifyInfo());

    CompleteDay();
    Daily().CollectReward(1);
    Step();
    EXPECT_EQ(Text("dailyTasks/detail"), "Completed 3 of 3");
    // One of the three tasks is collected, which leaves two of them and the bonus.
    EXPECT_EQ(badge(), (NotifyInfo{true, 3, false}));
}

TEST_F(DailyScreensTest, DeveloperChoosesUpToThreeTasksForTheNextDraw) {
    NextDay();
    Open("CheatPanelView");
    Tap("customDailies");
    Tap("chooseDailies");
    Wait(1);
    // The fourth choice, 3, finds the list full. Taking out chosen[0], the 66, makes room for 64,
    // so 22, 7 and 64 go into the draw.
    for (const std::string id : {"66", "22", "7", "3"})
        Tap("notChosen[Id: " + id + "]");
    EXPECT_EQ(Text("chosenCount"), "Выбранные 3/3");
    Tap("chosen[0]");
    Tap("notChosen[Id: 64]");
    Back();
    Tap("resetDailies");
    // Without a shop, 22 is no candidate.
    EXPECT_THAT(Ids(), ElementsAre(7, 64, testing::Ne(ShopStage)));
}

}  // namespace
}  // namespace Korvane::Tessivar::Game
