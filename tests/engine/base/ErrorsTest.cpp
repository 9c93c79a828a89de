/*
 * Checks that an exception thrown by one callback is logged and leaves the others running.
 * Listeners, posted work, tweens and widget hooks throw the same text through Fail, so the start
 * of a log message tells where it was caught. Each message is announced with ExpectLog before the
 * code that provokes it.
 */
#include <stdexcept>
#include <thread>

#include "engine/base/Errors.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/tasks/MainThread.h"
#include "engine/ui/Widget.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

void Fail() {
    throw std::runtime_error("out of order");
}

struct Faulty : Widget {
    bool TakesTaps() const override { return true; }
    void OnFrame() override {
        // The exchange lowers the flag before the throw, so the widget fails in one frame and
        // counts from the next.
        if (std::exchange(failsInFrame, false)) Fail();
        ++frames;
    }
    void OnReleased(const PointerEvent&) override { Fail(); }
    void OnClicked(const PointerEvent&) override { ++clicks; }

    bool failsInFrame = false;
    int frames = 0;
    int clicks = 0;
};

using ErrorsTest = UiTest;

TEST_F(ErrorsTest, AnErrorCostsOnlyTheListenerWorkOrTweenThatThrew) {
    int reached = 0;
    Event<> event;
    event.Subscribe(Fail);
    event.Subscribe([&] { ++reached; });
    MainThread::Post(Fail);
    MainThread::Post([&] { ++reached; });
    Animate(Root(), 1, [](double) { Fail(); });
    Animate(Root(), 0.01, [](double) {}).OnComplete([&] { ++reached; });
    for (const char* who : {"A listener", "Posted work", "A tween"})
        ExpectLog(std::string(who) + " failed: out of order");
    event.Raise();
    Step();
    Step();
    // One each from the second listener, the second piece of posted work and the end of the short
    // tween.
    EXPECT_EQ(reached, 3);
}

TEST_F(ErrorsTest, FramesAndTapsGoOnAfterAHookThrew) {
    Faulty& first = Root().AddChild("first").Add<Faulty>();
    Faulty& second = Root().AddChild("second").Add<Faulty>();
    first.failsInFrame = true;
    ExpectLog("A frame hook failed: out of order");
    Step();
    EXPECT_EQ(second.frames, 1);
    Step();
    EXPECT_EQ(first.frames, 1);

    ExpectLog("An input handler failed: out of order");
    // The release handler throws, yet the click of the same tap still arrives.
    Tap("second");
    EXPECT_EQ(second.clicks, 1);
}

TEST_F(ErrorsTest, AListenerOfTheLogMayThrowToo) {
    const SubscriptionId id = Log::Received().Subscribe([](LogLevel, const std::string&) { Fail(); });
    ExpectLog("A listener failed");
    Log::Info("hello");
    Log::Received().Unsubscribe(id);
}

TEST(FatalErrorsDeathTest, ListenersOfTheLogHearWhatEndsTheGameAlsoFromAnotherThread) {
    // This style runs the test anew in a child process, which matters because die starts a thread.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto die = [] {
        LogFatalErrors();
        Log::Received().Subscribe(
            [](LogLevel, const std::string& message) { std::fprintf(stderr, "heard: %s\n", message.c_str()); });
        // An exception that leaves a thread's function calls std::terminate; join would not pass
        // it on to the caller.
        std::thread(Fail).join();
    };
    EXPECT_DEATH(die(), "heard: The game ends: out of order");
}

}  // namespace
