/*
 * Checks countdowns that are driven by one shared FrameStopwatch. A running GameTimer listens to
 * the stopwatch, reports the time left on OnElapsed and then raises OnTimerEnd; the stopwatch's
 * loop runs while some timer needs it. The tests move time on with Step and read what a Countdown
 * has recorded. A stopwatch has to be in the scene before a timer starts, which the fixture sees
 * to.
 */
#include "core/FrameStopwatch.h"
#include "core/GameTimer.h"
#include "engine/scene/Scenes.h"
#include "tests/support/EngineTest.h"

using namespace Korvane::Tessivar::Game;
using namespace Engine;

namespace {

class GameTimerTest : public EngineTest {
public:
    GameTimerTest() { Scenes::AddRoot("stopwatch").Add<FrameStopwatch>(); }

    static bool LoopRuns() { return FrameStopwatch::Instance->IsRunning(); }
};

struct Countdown {
    Countdown() {
        // The handlers capture this, so a Countdown must stay where it was built.
        timer.OnElapsed.Subscribe([this](TimeSpan span) { left = span.TotalSeconds(); });
        timer.OnTimerEnd.Subscribe([this] { ++ends; });
    }
    GameTimer timer;
    // Tells "nothing reported yet" from a reported zero.
    double left = -1;
    int ends = 0;
};

TEST_F(GameTimerTest, CountsDownAndStopsTheLoopWithTheLastTimer) {
    Countdown first;
    Countdown second;
    first.timer.StartNew(TimeSpan::FromSeconds(2));
    EXPECT_EQ(first.left, 2);
    second.timer.StartNew(TimeSpan::FromSeconds(5));
    Step(2);
    EXPECT_EQ(first.left, 0);
    // The frame that reaches zero still reports it; the end follows with the next frame.
    EXPECT_EQ(first.ends, 0);
    Step(0.1);
    EXPECT_EQ(first.ends, 1);
    EXPECT_FALSE(first.timer.IsActive());
    EXPECT_TRUE(LoopRuns());
    second.timer.FinishTimer();
    EXPECT_EQ(second.ends, 1);
    EXPECT_FALSE(LoopRuns());
}

TEST_F(GameTimerTest, FinishTimeInThePastEndsWithinTheCall) {
    Countdown countdown;
    countdown.timer.StartNew(Clock::UtcNow().AddSeconds(-1));
    EXPECT_EQ(countdown.ends, 1);
    EXPECT_FALSE(LoopRuns());
    // Finishing a timer that has already ended raises the end once more.
    countdown.timer.FinishTimer();
    EXPECT_EQ(countdown.ends, 2);
}

TEST_F(GameTimerTest, CountdownThatStartsAFinishedOneLeavesNoLoopBehind) {
    Countdown countdown;
    bool isSecond = false;
    countdown.timer.OnTimerEnd.Subscribe([&] {
        // A finish time in the past raises OnTimerEnd from inside StartNew, so without the flag
        // this handler would call itself without end.
        if (!std::exchange(isSecond, true)) countdown.timer.StartNew(Clock::UtcNow().AddSeconds(-1));
    });
    countdown.timer.StartNew(TimeSpan::FromSeconds(1));
    Step(2);
    EXPECT_EQ(countdown.ends, 2);
    EXPECT_FALSE(LoopRuns());

    int ticks = 0;
    countdown.timer.OnElapsed.Subscribe([&](TimeSpan) { ++ticks; });
    countdown.timer.StartNew(TimeSpan::FromSeconds(60));
    // StartNew reports the full span at once; that call is not to be counted. A subscription left
    // over from before would then make two ticks out of one step.
    ticks = 0;
    Step();
    EXPECT_EQ(ticks, 1);
}

TEST_F(GameTimerTest, StartingAgainReplacesTheCountdown) {
    Countdown countdown;
    countdown.timer.StartNew(TimeSpan::FromSeconds(1));
    countdown.timer.StartNew(TimeSpan::FromSeconds(10));
    // A restart must not subscribe twice, or time would be reported double.
    EXPECT_EQ(FrameStopwatch::Instance->OnElapsed().Count(), 1u);
    Step(5);
    EXPECT_EQ(countdown.left, 5);
    EXPECT_EQ(countdown.ends, 0);
}

TEST_F(GameTimerTest, ASecondStopwatchLeavesTheFirstAlone) {
    Countdown countdown;
    countdown.timer.StartNew(TimeSpan::FromSeconds(10));
    const FrameStopwatch* first = FrameStopwatch::Instance.Get();
    Scenes::AddRoot("again").Add<FrameStopwatch>();
    Step(1);
    EXPECT_EQ(FrameStopwatch::Instance.Get(), first);
    EXPECT_EQ(countdown.left, 9);
    // The newcomer removes itself, while its object stays in the scene.
    EXPECT_EQ(Scenes::Find("again")->Get<FrameStopwatch>(), nullptr);
}

}  // namespace
