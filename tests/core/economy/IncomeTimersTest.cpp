#include "core/economy/IncomeTimers.h"
#include "core/economy/OwnedBusinesses.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "save/Connection.h"
#include "tests/support/EconomyTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;

namespace {

constexpr double PerHour = 36000;

class IncomeTimersTest : public EconomyTest {};

TEST_F(IncomeTimersTest, RestartPaysExactlyTheTimeAway) {
    Start();
    Open(PerHour);
    struct Case {
        const char* name;
        TimeSpan away;
        TimeSpan paid;
    };
    const Case cases[] = {
        {"six hours", TimeSpan::FromHours(6), TimeSpan::FromHours(6)},
        {"a moment", TimeSpan::FromSeconds(2), TimeSpan::FromSeconds(2)},
        {"a day, to the second", TimeSpan::FromHours(24), TimeSpan::FromHours(24)},
        {"three days", TimeSpan::FromDays(3), TimeSpan::FromHours(24)},
        {"the clock went back", TimeSpan::FromHours(-5), TimeSpan::Zero()},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        Step(15);
        const double balance = Economy().Balance;
        const UtcTime paidUntil = Economy().LastUpdateTime;
        Kill();
        // Starting takes a few frames, which count.
        Clock::Set(paidUntil + each.away);
        Start();
        const TimeSpan starting = Economy().LastUpdateTime - (paidUntil + each.away);
        const TimeSpan paid = each.paid == each.away ? each.paid + starting : each.paid;
        const double most = PerHour * 24;
        EXPECT_NEAR(Economy().Balance - balance, std::min(PerHour * paid.TotalHours(), most), 0.02);
    }
    EXPECT_EQ(Events("income_timestamp_clamped"), 1);
}

TEST_F(IncomeTimersTest, BrokenBusinessLosesOnlyItsOwnIncome) {
    Start();
    Open(PerHour);
    auto broken = Open(7 * PerHour);
    Open(PerHour);
    Step(15);
    const double balance = Economy().Balance;
    const UtcTime paidUntil = Economy().LastUpdateTime;

    broken->isBroken = true;
    ExpectLog("out of order");
    Step(3600);
    const double hours = (Economy().LastUpdateTime - paidUntil).TotalHours();
    EXPECT_NEAR(Economy().Balance - balance, 2 * PerHour * hours, 0.01);
    EXPECT_NE(Database().ExecuteScalar<int>("SELECT LEVEL FROM CLICKER_TABLE"), 99);
    EXPECT_NEAR(Database().ExecuteScalar<double>("SELECT BALANCE FROM PLAYER_TABLE"), Economy().Balance, 0.01);
}

// The memory kept what the file had lost, and the same interval was paid again every 15 seconds.
TEST_F(IncomeTimersTest, StepThatWasNotSavedIsPaidOnce) {
    Start();
    Open(PerHour);
    Step(15);
    const double balance = Economy().Balance;
    const double total = Economy().TotalBusinessIncome;
    const UtcTime paidUntil = Economy().LastUpdateTime;
    bool isDiskFull = true;
    const auto disk = Tessivar::DataBase::Connection::Executing().Subscribe([&](std::string_view sql) {
        if (isDiskFull && sql == "COMMIT") throw std::runtime_error("the disk is full");
    });
    ExpectLog("the disk is full");
    Economy().AddIncome(true);
    Clock::Advance(TimeSpan::FromHours(1));
    ExpectLog("the disk is full");
    Economy().AddIncome(true);
    EXPECT_EQ(Economy().Balance, balance);
    EXPECT_EQ(Economy().LastUpdateTime, paidUntil);

    isDiskFull = false;
    Economy().AddIncome(true);
    Economy().AddIncome(true);
    Tessivar::DataBase::Connection::Executing().Unsubscribe(disk);
    const double income = PerHour * (Economy().LastUpdateTime - paidUntil).TotalHours();
    EXPECT_NEAR(Economy().Balance - balance, income, 0.01);
    EXPECT_NEAR(Economy().TotalBusinessIncome - total, income, 0.01);
}

// The money was in the file and the time was not: the step was paid again and again.
TEST_F(IncomeTimersTest, NoListenerMakesAStepPayTwice) {
    Start();
    Open(PerHour);
    Step(15);
    const double balance = Economy().Balance;
    const UtcTime paidUntil = Economy().LastUpdateTime;
    int calls = 0;
    const auto meddle = [&] {
        if (++calls < 5) Economy().AddIncome(false);
        throw std::runtime_error("a slip");
    };
    AllowLog("a slip");
    Economy().OnBalanceChanged.Subscribe(meddle);
    Economy().Timers().OnRentDue.Subscribe([&](bool) {
        Database().AfterCommit(meddle);
        meddle();
    });
    for (int i = 0; i < 3; ++i)
        Step(15);
    EXPECT_EQ(Economy().LastUpdateTime, paidUntil + TimeSpan::FromSeconds(45));
    EXPECT_NEAR(Economy().Balance - balance, PerHour * 45 / 3600, 0.01);
}

TEST_F(IncomeTimersTest, RentAndDividendsShareTheCommitOfTheirStep) {
    Start();
    Open(PerHour);
    Step(15);
    const double balance = Economy().Balance;
    const auto payer = [](IncomeSource source, const UtcTime& since) {
        return [source, &since](bool) {
            Economy().Earn(source, 100 * (Clock::UtcNow() - since).TotalHours(), [] { return true; });
        };
    };
    Economy().Timers().OnRentDue.Subscribe(payer(IncomeSource::Rent, Economy().LastUpdateTime));
    Economy().Timers().OnDividendsDue.Subscribe(payer(IncomeSource::Dividends, Economy().StocksLastUpdateTime));
    int commits = 0;
    auto& executing = Tessivar::DataBase::Connection::Executing();
    const auto counting = executing.Subscribe([&](std::string_view sql) { commits += sql == "COMMIT"; });
    Clock::Advance(TimeSpan::FromHours(2));
    Economy().AddIncome(false);
    Economy().AddStockIncome(false);
    executing.Unsubscribe(counting);

    EXPECT_EQ(commits, 2);
    EXPECT_NEAR(Database().ExecuteScalar<double>("SELECT EARNED_ON_REAL_ESTATE FROM STATS_TABLE"), 200, 0.01);
    EXPECT_NEAR(Database().ExecuteScalar<double>("SELECT EARNED_ON_DIVIDEND FROM STATS_TABLE"), 200, 0.01);
    EXPECT_NEAR(Database().ExecuteScalar<double>("SELECT BALANCE FROM PLAYER_TABLE") - balance, 2 * PerHour + 400,
                0.02);
}

// The tick ended what had ended during the sleep, and the step after it no longer knew of it.
TEST_F(IncomeTimersTest, SleepWithTheGameOpenIsPaidBeforeTheNextTick) {
    Start();
    Open(PerHour);
    Step(15);
    const double balance = Economy().Balance;
    std::vector<double> earnedAtTick;
    Economy().OnGlobalTick.Subscribe([&] { earnedAtTick.push_back(Economy().Balance - balance); });
    Clock::Set(Clock::UtcNow() + TimeSpan::FromHours(8));
    Step(1);
    EXPECT_THAT(earnedAtTick, testing::ElementsAre(testing::DoubleNear(PerHour * (8 + 1.0 / 3600), 0.01)));
}

TEST_F(IncomeTimersTest, IncomeComesBeforeTheFirstTick) {
    Start();
    Open(PerHour);
    Kill();
    Create();
    Economy().OnGlobalTick.Subscribe([] { happened.push_back("tick"); });
    happened.clear();
    StepUntil([] { return !happened.empty(); });
    EXPECT_THAT(happened, testing::ElementsAre("income", "tick"));

    Step();
    Economy().Timers().OnDividendsDue.Subscribe([](bool) { happened.push_back("dividends"); });
    FrameLoop::Pause(true);
    Clock::Advance(TimeSpan::FromHours(2));
    happened.clear();
    FrameLoop::Pause(false);
    EXPECT_THAT(happened, testing::ElementsAre("income", "dividends"));
    Step(1);
    EXPECT_EQ(happened.back(), "tick");
}

TEST_F(IncomeTimersTest, StoppedBusinessEarnsNothing) {
    Start();
    const auto business = Open(PerHour);
    Economy().Owned().Stop(business);
    EXPECT_EQ(Economy().GetIncomePerHour(), 0);
    Step(15);
    EXPECT_EQ(Economy().Balance, 0);
    Economy().RemoveFromStoppedBusinesses(*business);
    Step(15);
    EXPECT_NEAR(Economy().Balance, PerHour * 15 / 3600, 0.01);
}

TEST_F(IncomeTimersTest, TickGoesOnAfterAnError) {
    Start();
    int ticks = 0;
    Economy().OnGlobalTick.Subscribe([&] {
        if (++ticks == 1) throw std::runtime_error("a slip of one feature");
    });
    ExpectLog("a slip of one feature");
    for (int i = 0; i < 3; ++i)
        Step(1);
    EXPECT_EQ(ticks, 3);
}

TEST_F(IncomeTimersTest, NegativeBalanceIsRepairedOncePerInstall) {
    Start();
    Open(100);
    Open(-30);
    Economy().SetBalance(-5000);
    Economy().UpdateBalanceInDatabase();
    Preferences::SetInt("restoration_balance_added", 0);
    Kill();
    Start();
    EXPECT_NEAR(Economy().Balance, 7200, 0.1);
    Economy().SetBalance(-5000);
    Economy().UpdateBalanceInDatabase();
    Kill();
    Start();
    EXPECT_NEAR(Economy().Balance, -5000, 0.1);
}

// Up to 15 seconds of tapping were lost, and what was bought in them was for nothing.
TEST_F(IncomeTimersTest, KilledGameLosesNoTapAndKeepsNoSpentMoney) {
    Start();
    for (int i = 0; i < 5; ++i)
        Economy().AddClickIncome(2.5);
    Economy().SpendFromBalance(10);
    Economy().AddToTicketsBalance(3);
    Step();
    Kill();
    Start();
    EXPECT_EQ(Economy().Balance, 2.5);
    EXPECT_EQ(Economy().TotalClickerIncome, 12.5);
    EXPECT_EQ(Economy().TicketsBalance, 3);
}

TEST_F(IncomeTimersTest, EverythingIsSavedOnTheWayToTheBackground) {
    Start();
    Economy().AddToBalance(123.45);
    Preferences::SetInt("seen", 1);
    FrameLoop::Pause(true);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("seen"), 1);
    Kill();
    Start();
    EXPECT_EQ(Economy().Balance, 123.45);
}

}  // namespace
