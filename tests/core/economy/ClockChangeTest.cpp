// The device sleeps, or its clock is set, while the game stays open.
#include "business/framework/Booster.h"
#include "business/framework/BusinessKind.h"
#include "engine/time/Clock.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class ClockChangeTest : public EconomyTest {
public:
    ClockChangeTest() {
        Start();
        Economy().SetBalance(1e6);
        shop = BusinessKind::Open(BusinessType::Shop, 0, "Maple & Co.");
        plainIncome = shop->GetIncome(false);
        Economy().AddIncome(false);
    }

    /// What the next frame pays after the clock has jumped.
    double EarnedBy(double hours) {
        const double before = Economy().Balance;
        Clock::Set(Clock::UtcNow() + TimeSpan::FromHours(hours));
        Step(1);
        return Economy().Balance - before;
    }

    std::shared_ptr<IBusiness> shop;
    double plainIncome = 0;
};

// The tick switched the booster off first, and its hours were paid without it.
TEST_F(ClockChangeTest, BoosterThatEndedDuringASleepIsPaid) {
    ASSERT_TRUE(shop->SetIsBoosterActive(true));
    const Booster booster = Booster::OfBusiness({});
    EXPECT_NEAR(EarnedBy(10) / plainIncome, 10 + booster.share * booster.duration.TotalHours(), 0.01);
    EXPECT_FALSE(shop->IsBoosterActive());
}

TEST_F(ClockChangeTest, RunningBoostersPayWhatTheyShowAfterTheClockWentBack) {
    ASSERT_TRUE(shop->SetIsBoosterActive(true));
    ASSERT_TRUE(Economy().StartBooster());
    EXPECT_NEAR(EarnedBy(-48), 0, 0.01);
    const double shown = shop->GetIncome(false);
    EXPECT_GT(shown, 2 * plainIncome);
    EXPECT_LE(shop->GetBoosterRemainingTime(), Booster::OfBusiness({}).duration);
    EXPECT_LE(Economy().GetBoosterRemainingTime(), Booster::OfAll().duration);
    EXPECT_NEAR(EarnedBy(1) / shown, 1, 0.01);
}

TEST_F(ClockChangeTest, EndedBoosterStaysEndedAfterTheClockWentBack) {
    ASSERT_TRUE(Economy().StartBooster());
    EarnedBy(5);
    EarnedBy(-5);
    EXPECT_EQ(shop->GetIncome(false), plainIncome);
    const double before = Economy().Balance;
    Kill();
    Clock::Advance(TimeSpan::FromHours(6));
    Start();
    EXPECT_NEAR((Economy().Balance - before) / plainIncome, 6, 0.01);
}

}  // namespace
