/*
 * Plays the first minutes of a new game by its buttons and checks the money after each stage:
 * taps, an upgrade, the booster and a night away. The stages build on one another, so a changed
 * price or wait early on shifts the figures that follow.
 */
#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class FirstSittingTest : public GameTest {
public:
    /// A small picture is drawn quickly.
    FirstSittingTest() : GameTest(270, 600) {}

    static ClickerHandler& Clicker() { return *Economy().ClickerHandler; }
    double MoneyOfTap() {
        const double before = Economy().Balance;
        Tap("clickArea");
        return Economy().Balance - before;
    }
};

TEST_F(FirstSittingTest, EverythingEarnedIsThereTheNextMorning) {
    EXPECT_EQ(Text("progressGrowth"), "+ $ 1.60 per tap");
    // A tap earns 2.50 at first: 400 make the 1,000.00, and the upgrade adds the promised 1.60,
    // which gives 4.10.
    Tap("clickArea", 400);
    EXPECT_EQ(Text("bankCard/balance"), "$ 1,000.00");
    Tap("upgrade");
    EXPECT_EQ(Text("currentLevel"), "Level 2");
    EXPECT_NEAR(MoneyOfTap(), 4.10, 1e-6);

    // The booster for an advert.
    Tap("boosterButton");
    Wait(16);
    Tap("close");
    Wait(0.5);
    EXPECT_NEAR(MoneyOfTap(), 26.61, 1e-6);
    Wait(31);
    EXPECT_NEAR(MoneyOfTap(), 4.10, 1e-6);

    // And for a ticket; it ends also while the player looks at something else.
    Economy().AddToTicketsBalance(3);
    // One of the three tickets pays, so there is no advert to sit through and two are left.
    Tap("boosterButton");
    EXPECT_NEAR(MoneyOfTap(), 26.61, 1e-6);
    Tap("profile");
    Wait(31);
    EXPECT_FALSE(Clicker().BoosterActive());
    Tap("earnings");
    EXPECT_NEAR(MoneyOfTap(), 4.10, 1e-6);
    EXPECT_EQ(Economy().TicketsBalance, 2);

    // A business for the night.
    const auto business = std::make_shared<TestBusiness>(SavedTestBusiness{0, 500, 0, 0, Clock::UtcNow()});
    ASSERT_TRUE(Economy().AddBusiness(business, business->Info()));

    const double balance = Economy().Balance;
    Reopen(TimeSpan::FromHours(8));
    // Eight hours at 500 make 4,000; the 5 leaves room for the moments around the reopening.
    EXPECT_NEAR(Economy().Balance, balance + 8 * 500, 5);
    EXPECT_EQ(Clicker().CurrentLevel(), 2);
    EXPECT_EQ(Text("tickets"), "2");
    // The list is static and would outlast this test.
    EconomyTest::savedBusinesses.clear();
}

}  // namespace
