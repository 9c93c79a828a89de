/*
 * Checks the bookkeeping of money, tickets and businesses without going through a screen. The
 * tests change the economy and then compare three things: what its events told the subscribers,
 * what it holds in memory and what stands in the database. Subscriptions are made after the
 * starting balance is set, so that the lists hold nothing but the change under test.
 */
#include <limits>

#include "core/BalanceUtil.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "tests/support/EconomyTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;

namespace {

class BalanceCounterTest : public EconomyTest {
public:
    // GoogleTest builds a new fixture for each test, so each begins with an economy of its own
    // that is already started.
    BalanceCounterTest() { Start(); }
};

TEST_F(BalanceCounterTest, SpendingTellsTheAmountFirst) {
    Economy().SetBalance(40);
    std::vector<double> told;
    Economy().OnBalanceSpent.Subscribe([&](double amount) { told.push_back(amount); });
    // Both subscribers write into one list, which makes the order of the two events visible: first
    // the 100 spent, then the new balance.
    Economy().OnBalanceChanged.Subscribe([&] { told.push_back(Economy().Balance); });
    EXPECT_TRUE(BalanceUtil::CanBuy(40));
    EXPECT_FALSE(BalanceUtil::CanBuy(40.01));
    // Spending does not ask whether the money is there: 40 less 100 gives -60. Whoever must not go
    // below zero has to ask CanBuy first.
    Economy().SpendFromBalance(100);
    EXPECT_THAT(told, testing::ElementsAre(100, -60));
}

TEST_F(BalanceCounterTest, ClicksAreRoundedToCents) {
    // The sums run on from one step to the next. 0.125 lies halfway between two cents and goes to
    // the even one, 0.12; 0.375 then brings the balance to 0.5, and 1.0 to 1.5.
    for (const auto& [income, sum] : {std::pair{0.125, 0.12}, {0.375, 0.5}, {1.0, 1.5}}) {
        Economy().AddClickIncome(income);
        EXPECT_DOUBLE_EQ(Economy().Balance, sum);
    }
    EXPECT_EQ(Database().ExecuteScalar<double>("SELECT EARNED_IN_CLICKER FROM STATS_TABLE"), 1.5);
}

TEST_F(BalanceCounterTest, SumThatIsNoNumberChangesNothing) {
    Economy().SetBalance(5);
    // One message is expected for each of the two refused calls below.
    for (int i = 0; i < 2; ++i)
        ExpectLog("is no number");
    Economy().AddToBalance(std::numeric_limits<double>::quiet_NaN());
    Economy().SpendFromBalance(std::numeric_limits<double>::infinity());
    EXPECT_EQ(Economy().Balance, 5);
}

TEST_F(BalanceCounterTest, TicketsStopAtZeroAndAreSaved) {
    Economy().SetTicketBalance(3);
    std::vector<int> told;
    Economy().OnTicketsBalanceChanged.Subscribe([&](int tickets) { told.push_back(tickets); });
    // 3 less 5 stops at 0, and subscribers hear the balance that is left, not the amount asked
    // for.
    Economy().SpendFromTicketsBalance(5, "BusShopSkip");
    EXPECT_THAT(told, testing::ElementsAre(0));
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT TICKET_BALANCE FROM PLAYER_TABLE"), 0);
    EXPECT_EQ(Events("ad_ticket_used"), 1);
}

TEST_F(BalanceCounterTest, NewBusinessIsFirstAndSavedWithItsPrice) {
    Economy().SetBalance(1000);
    Open(10, 300);
    Economy().SpendFromBalance(400);
    const auto second = Open(20, 400);
    // Opening takes no money itself: 1000 less the 400 spent above is 600. The two prices, 300 and
    // 400, come back as the 700 in the fortune below.
    EXPECT_EQ(Database().ExecuteScalar<double>("SELECT BALANCE FROM PLAYER_TABLE"), 600);
    EXPECT_EQ(Economy().GetBusinessList().front(), second);
    EXPECT_EQ(Economy().GetIncomePerHour(), 30);
    EXPECT_EQ(Economy().GetFortune(), 600 + 700);

    // A copy of the list, which keeps both businesses while the economy goes on with one. Code
    // that walks such a copy is not disturbed by a closing.
    const auto before = Economy().GetBusinessList();
    Economy().CloseBusiness(second);
    EXPECT_EQ(before.size(), 2);
    EXPECT_EQ(Economy().GetBusinessList().size(), 1);
    Step(1);
    EXPECT_EQ(second->ticks, 0) << "a closed business has no timers";
}

TEST_F(BalanceCounterTest, BusinessThatCannotBeSavedIsNotOpened) {
    // With the connection closed the business cannot be written, and then it must not appear in
    // the list in memory either.
    Database().CloseConnection();
    ExpectLog("could not be saved");
    const auto business = std::make_shared<TestBusiness>(SavedTestBusiness{});
    EXPECT_FALSE(Economy().AddBusiness(business, business->Info()));
    EXPECT_TRUE(Economy().GetBusinessList().empty());
}

}  // namespace
