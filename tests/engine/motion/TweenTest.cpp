#include "engine/motion/Tween.h"
#include "tests/support/EngineTest.h"

using namespace Engine;
using testing::DoubleNear;
using testing::ElementsAre;

namespace {

class TweenTest : public EngineTest {
public:
    Tween Move(double to, double seconds) {
        return AnimateTo(owner, [this] { return x; }, to, seconds, [this](double value) { x = value; });
    }

    Subscriber owner;
    double x = 0;
    int ends = 0;
};

TEST_F(TweenTest, EasesStartAtZeroAndEndAtOne) {
    for (const char* name : {"linear", "inQuad", "outQuad", "inOutQuad", "inCubic", "outCubic", "inOutCubic", "inBack",
                             "outBack", "smoothStep"}) {
        const Ease ease = EaseByName(name);
        EXPECT_THAT(ApplyEase(ease, 0), DoubleNear(0, 1e-12)) << name;
        EXPECT_THAT(ApplyEase(ease, 1), DoubleNear(1, 1e-12)) << name;
    }
    EXPECT_DOUBLE_EQ(ApplyEase(Ease::OutCubic, 0.5), 0.875);
    EXPECT_THROW(EaseByName("bouncy"), std::runtime_error);
}

TEST_F(TweenTest, MovesFromTheValueAtItsBeginning) {
    Tween tween = Move(10, 1).SetDelay(1).OnComplete([this] { ++ends; });
    x = 2;
    Step(0.5);
    EXPECT_EQ(x, 2);
    x = 4;
    Step(1);
    EXPECT_DOUBLE_EQ(x, 7);
    Step(5);
    EXPECT_EQ(x, 10);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(tween.IsRunning());
}

TEST_F(TweenTest, StopsWithAndWithoutCompleting) {
    Tween first = Move(10, 1).OnComplete([this] { ++ends; });
    Step(0.5);
    first.Stop();
    Step(1);
    EXPECT_EQ(x, 5);
    EXPECT_EQ(ends, 0);
    Move(10, 1).OnComplete([this] { ++ends; }).Stop(true);
    EXPECT_EQ(x, 10);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, LoopsStartAnewOrGoBack) {
    Tween endless = Animate(owner, 1, [this](double share) { x = share; }).SetLoops(0);
    Step(10.25);
    EXPECT_NEAR(x, 0.25, 1e-9);
    endless.Stop();
    Tween back = Animate(owner, 1, [this](double share) { x = share; }).SetLoops(2, true);
    Step(1.25);
    EXPECT_NEAR(x, 0.75, 1e-9);
    Step(1);
    EXPECT_EQ(x, 0);
    EXPECT_FALSE(back.IsRunning());
}

TEST_F(TweenTest, SequenceRunsPartsInOrderAndSideBySide) {
    std::vector<std::string> log;
    double y = 0;
    Sequence(owner)
        .Append(Move(10, 1).OnComplete([&] { log.push_back("moved"); }))
        .Join(Animate(owner, 2, [&](double share) { y = share; }))
        .Wait(1)
        .Call([&] { log.push_back("called"); })
        .Append(Move(0, 1))
        .Start()
        .OnComplete([&] { log.push_back("end"); });
    Step(1);
    EXPECT_EQ(x, 10);
    EXPECT_DOUBLE_EQ(y, 0.5);
    EXPECT_THAT(log, ElementsAre("moved"));
    Step(2.5);
    EXPECT_EQ(y, 1);
    EXPECT_DOUBLE_EQ(x, 5);
    Step(0.5);
    EXPECT_EQ(x, 0);
    EXPECT_THAT(log, ElementsAre("moved", "called", "end"));
}

TEST_F(TweenTest, SequenceLoops) {
    int calls = 0;
    const auto start = [&](bool thereAndBack) {
        x = 0;
        Sequence sequence(owner);
        sequence.Append(Move(10, 1)).Call([&] { ++calls; }).Append(Move(30, 1));
        return sequence.Start().SetLoops(0, thereAndBack);
    };
    Tween again = start(false);
    Step(1.5);
    EXPECT_DOUBLE_EQ(x, 20);
    Step(1);
    EXPECT_DOUBLE_EQ(x, 5);
    Step(1);
    EXPECT_DOUBLE_EQ(x, 20);
    EXPECT_EQ(calls, 2);
    again.Stop();
    Tween back = start(true);
    Step(0.5);
    for (const double expected : {5, 20, 20, 5}) {
        EXPECT_DOUBLE_EQ(x, expected);
        Step(1);
    }
    EXPECT_DOUBLE_EQ(x, 5);
    EXPECT_EQ(calls, 3) << "nothing is called on the way back";
}

TEST_F(TweenTest, EndsWithItsObject) {
    auto object = std::make_unique<Subscriber>();
    const Tween tween = Animate(*object, 1, [this](double share) { x = share; });
    Step(0.5);
    object.reset();
    Step(0.25);
    EXPECT_EQ(x, 0.5);
    EXPECT_FALSE(tween.IsRunning());
    EXPECT_FALSE(Tweens::AnyRunning());
}

}  // namespace
