#include "engine/loop/FrameLoop.h"
#include "tests/support/MarketsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class MarketLoopTest : public MarketsTest {
protected:
    MarketLoopTest() {
        CountSteps();
        Stocks().OnMarketTick.Subscribe([this] { ++passes; });
    }

    void CountSteps() {
        for (const auto& stock : Stocks().Stocks())
            stock->PriceChangeNotifier.Subscribe([this] { ++steps; });
    }
    void WaitUntilSecond(int second) {
        while (Clock::Now().Second() != second)
            Step(0.5);
    }

    const int count = static_cast<int>(Stocks().Stocks().size());
    int steps = 0;
    int passes = 0;
};

TEST_F(MarketLoopTest, APassBeginsOnTheMinuteAndStepsOnePriceAFrame) {
    WaitUntilSecond(59);
    steps = passes = 0;
    StepUntil([&] { return steps > 0; });
    EXPECT_EQ(Clock::Now().Second(), 0);
    for (int frame = 1; frame < count; ++frame) {
        ASSERT_EQ(steps, frame);
        ASSERT_EQ(passes, 0);
        Step();
    }
    WaitUntilSecond(59);
    EXPECT_EQ(steps, count);
    EXPECT_EQ(passes, 1);

    const double price = Stocks().Stocks().back()->CurrentPrice;
    Reopen();
    EXPECT_NEAR(Stocks().Stocks().back()->CurrentPrice, price, 0.0001);
}

TEST_F(MarketLoopTest, TimeInTheBackgroundAndAsleepIsCaughtUpOnce) {
    WaitUntilSecond(30);
    int changes = 0;
    Stocks().OnStockMarketChanged.Subscribe([&] { ++changes; });
    steps = 0;

    FrameLoop::Pause(true);
    Step(5 * 60);
    EXPECT_EQ(steps, 0);
    FrameLoop::Pause(false);
    Step();
    EXPECT_EQ(steps, 5 * count);

    Step(8 * 3600);
    Step();
    EXPECT_EQ(steps, (5 + 130) * count);
    EXPECT_EQ(changes, 2);
}

TEST_F(MarketLoopTest, TheTimeThatTheGameWasClosedIsCaughtUp) {
    const double price = Coins().Cryptocurrencies().front()->CurrentPrice;
    Reopen(TimeSpan::FromMinutes(90));
    const std::vector<double>& history = Coins().Cryptocurrencies().front()->LastPriceStack;
    EXPECT_NEAR(history[history.size() - 1 - 90], price, 0.0001);
}

TEST_F(MarketLoopTest, AfterAReloadOnlyTheNewStocksStep) {
    WaitUntilSecond(30);
    const Records<Stock> old = Stocks().Stocks();
    Stocks().SetStatus(BusinessStatus::Stopped);
    Economy().SetBalance(1e6);
    Economy().ReloadInfo();
    CountSteps();
    steps = passes = 0;
    WaitUntilSecond(29);
    EXPECT_EQ(steps, count);
    EXPECT_EQ(passes, 1);
    EXPECT_FALSE(Stocks().Buy(old.front(), 1));
    EXPECT_TRUE(Stocks().Buy(Stocks().Stocks().front(), 1));
}

}  // namespace
