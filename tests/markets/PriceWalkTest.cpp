/*
 * Drives a price walk through a subclass that counts its change notices and saves, and checks
 * single steps, catch-ups after an absence, the history text and a month of movement. Each walk
 * starts from the last price of its history, or from the declared price when there is none. The
 * fixture seeds the random source before each test, so the bounds on drawn prices meet the same
 * sequence on every run.
 */
#include "engine/base/Random.h"
#include "markets/PriceWalk.h"
#include "markets/coins/CryptocurrencyInfo.h"
#include "tests/support/SaveTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::AllOf, testing::ElementsAre, testing::Gt, testing::IsEmpty, testing::Lt;

namespace {

class Walk : public PriceWalk {
public:
    explicit Walk(std::string_view history = {}, double declaredPrice = 100, double bandShare = 0.2)
        : PriceWalk(std::make_shared<StockParams>(), declaredPrice, bandShare, history) {
        // Subscribed after the base is built, so only steps made from then on are counted.
        PriceChangeNotifier.Subscribe([this] { ++steps; });
    }

    int steps = 0;
    int saves = 0;

private:
    void UpdateDB() override { ++saves; }
};

class PriceWalkTest : public SaveTest {
protected:
    PriceWalkTest() { Random::Seed(7); }
};

TEST_F(PriceWalkTest, AStepLeansTowardsTheTarget) {
    // One target lies far above any price and one below, so direction turns both runs into the
    // same sum: positive is towards the target.
    for (const double target : {1e9, 0.0}) {
        Walk walk;
        walk.PriceToReach = target;
        const double direction = target > 0 ? 1 : -1;
        double furthestAway = 0;
        for (int i = 0; i < 1000; ++i) {
            const double before = walk.CurrentPrice;
            walk.UpdatePrice();
            ASSERT_DOUBLE_EQ(walk.CurrentPrice, before + walk.LastDiff);
            ASSERT_NEAR(walk.LastDiffPercent, walk.LastDiff / before * 100, 1e-9);
            ASSERT_LE(walk.LastDiffPercent * direction, 1.30001);
            // Keeps the largest move against the target; it must stay under 1.3 / 1.1, about 1.18
            // %, while moves towards it may reach 1.3 %.
            furthestAway = std::max(furthestAway, -walk.LastDiffPercent * direction);
        }
        EXPECT_THAT(furthestAway, AllOf(Gt(0.9), Lt(1.3 / 1.1)));
        EXPECT_GT((walk.CurrentPrice - 100) * direction, 50);
        EXPECT_EQ(walk.saves, 1000);
    }
}

TEST_F(PriceWalkTest, ACatchUpMakesAStepForEachWholeMinuteButNoMoreThanTheHistoryHolds) {
    // One millisecond short of a minute makes no step, and neither does a negative absence. 90
    // minutes add 90 prices to the one held, and 180 are cut to 130. An empty history is first
    // filled with 130 steps, then the 10 minutes follow: 140 notices, 130 prices kept.
    const struct {
        const char* history;
        TimeSpan away;
        int steps;
        std::size_t kept;
    } cases[] = {{"100", TimeSpan::FromMilliseconds(59999), 0, 1},
                 {"100", TimeSpan::FromMinutes(90), 90, 91},
                 {"100", TimeSpan::FromHours(3), 130, 130},
                 {"100", TimeSpan::FromHours(-3), 0, 1},
                 {"", TimeSpan::FromMinutes(10), 140, 130}};
    for (const auto& each : cases) {
        Walk walk(each.history);
        walk.BackgroundUpdate(each.away);
        EXPECT_EQ(walk.steps, each.steps);
        EXPECT_EQ(walk.LastPriceStack.size(), each.kept);
        EXPECT_EQ(walk.LastPriceStack.back(), walk.CurrentPrice);
        EXPECT_EQ(walk.LastUpdateTime, Clock::UtcNow());
        // A catch-up saves once however many steps it makes, even none, whereas single updates
        // save each time.
        EXPECT_EQ(walk.saves, 1);
    }
}

TEST_F(PriceWalkTest, TheHistoryIsKeptNewestFirstAndADamagedOneIsEmpty) {
    // The text runs newest first but the stack holds the newest last. Memory keeps 2.00004 in
    // full; only the written text is cut to four decimals.
    const Walk walk("3.25;2.00004;1");
    EXPECT_THAT(walk.LastPriceStack, ElementsAre(1, 2.00004, 3.25));
    EXPECT_EQ(walk.CurrentPrice, 3.25);
    EXPECT_EQ(walk.HistoryText(), "3.2500;2.0000;1.0000");

    // One bad entry discards the whole history, good prices included, and the walk falls back to
    // the declared 100. Zero, negative, infinite and absurdly large values count as bad.
    for (const char* damaged : {"1;x", "1,5;2", "1;;2", "nan", "inf;1", "1e308", "1;1e9", "-4", "0.0000"}) {
        EXPECT_THAT(Walk(damaged).LastPriceStack, IsEmpty()) << damaged;
        EXPECT_EQ(Walk(damaged).CurrentPrice, 100) << damaged;
    }
}

TEST_F(PriceWalkTest, ForAMonthEveryPriceFillsItsBandAndStaysNearIt) {
    // A walk does not depend on its scale, so one stock stands for all.
    std::vector<double> bands{Settings::stockParams->Bounds};
    for (const auto& coin : Settings::cryptocurrencyValueContainer->GetCryptocurrencyInfoList())
        bands.push_back(coin->Volatility / 100);
    for (const double band : bands) {
        Walk walk({}, 1, band);
        double lowest = 1;
        double highest = 1;
        for (int minute = 0; minute < 30 * 24 * 60; ++minute) {
            walk.UpdatePrice(true);
            lowest = std::min(lowest, walk.CurrentPrice);
            highest = std::max(highest, walk.CurrentPrice);
        }
        // With a band of 0.2 the month's extremes must come within 0.1 of 0.8 and 1.2, so a walk
        // that hardly moves fails as surely as one that strays.
        EXPECT_NEAR(lowest, 1 - band, 0.1) << band;
        EXPECT_NEAR(highest, 1 + band, 0.1) << band;
    }
}

}  // namespace
