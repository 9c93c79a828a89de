/*
 * Exercises coroutine tasks: starting, awaiting, failing, delaying, cancelling and coming back
 * from worker threads. Small coroutines wait on a TaskSource, which completes by hand, or on the
 * next update, which arrives only when the test calls Step. That lets a test look at the state
 * before and after each resumption. Completion belongs to the main thread, and the death tests pin
 * down what happens elsewhere.
 */
#include <thread>

#include "engine/tasks/Delay.h"
#include "engine/tasks/Task.h"
#include "engine/tasks/Workers.h"
#include "tests/support/EngineTest.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class TaskTest : public EngineTest {};

Task<int> Add(Task<int> left, Task<int> right) {
    const int first = co_await left;
    const int second = co_await right;
    co_return first + second;
}

// The message is taken by value so that it lives in the coroutine and survives the wait. The error
// appears only in the next Step, after the caller has had time to await the task.
Task<> Fail(std::string message) {
    co_await NextUpdate();
    throw std::runtime_error(message);
}

Task<> Append(Task<> first, std::vector<int>* log, int value) {
    co_await first;
    log->push_back(value);
}

TEST_F(TaskTest, StartsAtOnceAndResumesEverybodyInOrder) {
    const TaskSource<> source;
    std::vector<int> log;
    const Task<> one = Append(source.Task(), &log, 1);
    const Task<> two = Append(source.Task(), &log, 2);
    const Task<> both = WhenAll({one, two});
    // Both coroutines have already run up to their co_await and are waiting for the source.
    EXPECT_TRUE(log.empty());
    EXPECT_TRUE(source.TrySetResult());
    EXPECT_FALSE(source.TrySetResult());
    // No Step is needed: TrySetResult resumes the waiting coroutines before it returns, in the
    // order in which they began to wait.
    EXPECT_THAT(log, ElementsAre(1, 2));
    EXPECT_TRUE(both.IsCompleted());
    EXPECT_EQ(Add(Task<int>::Completed(2), Task<int>::Completed(3)).Result(), 5);
}

TEST_F(TaskTest, ErrorGoesToWhoeverAwaitsAndElseIntoTheLog) {
    const Task<> awaited = Fail("seen");
    const Task<> outer = WhenAll({awaited, Task<>::Completed()});
    {
        const Task<> forgotten = Fail("nobody cares");
        Step();
        ExpectLog("A task failed: nobody cares");
    }
    // The awaited error travels through WhenAll and is thrown here, while the one nobody awaited
    // was logged.
    EXPECT_THROW(outer.Result(), std::runtime_error);
}

TEST_F(TaskTest, DelayCountsRealTimeAndCanBeCancelled) {
    // A scale of zero stops scaled time, so the plain delay can only finish by real time: 0.499 s
    // is too early, and 0.001 s more makes the 500 ms.
    Clock::SetTimeScale(0);
    const CancellationSource cancellation;
    const Task<> plain = Delay(500);
    const Task<> cancelled = Delay(TimeSpan::FromSeconds(0.1), cancellation.Token());
    cancellation.Cancel();
    EXPECT_THROW(cancelled.Result(), TaskCancelled);
    Step(0.499);
    EXPECT_FALSE(plain.IsCompleted());
    Step(0.001);
    EXPECT_TRUE(plain.IsCompleted());
}

struct Screen : Subscriber {
    Task<> Load(Task<> data, int* loaded) {
        // Resuming after the object's death would write to a freed count. The task therefore stays
        // uncompleted, and loaded, which outlives both screens, reaches 1 through the other one
        // alone.
        co_await data;
        ++count;
        ++*loaded;
    }
    int count = 0;
};

TEST_F(TaskTest, EndsSilentlyWhenItsObjectHasDied) {
    const TaskSource<> source;
    int loaded = 0;
    auto screen = std::make_unique<Screen>();
    Screen other;
    const Task<> dropped = screen->Load(source.Task(), &loaded);
    const Task<> kept = other.Load(source.Task(), &loaded);
    screen.reset();
    source.TrySetResult();
    EXPECT_EQ(loaded, 1);
    EXPECT_FALSE(dropped.IsCompleted());
    EXPECT_TRUE(kept.IsCompleted());
}

TEST_F(TaskTest, WorkerHandsItsResultToTheMainThread) {
    const Task<std::string> task = RunOnWorker([] { return std::string(MainThread::IsCurrent() ? "main" : "worker"); });
    const Task<> failing = RunOnWorker([] { throw std::runtime_error("broken"); });
    // Even if the worker is done by now, the result arrives only while the main thread steps.
    EXPECT_FALSE(task.IsCompleted());
    StepUntil([&] { return task.IsCompleted() && failing.IsCompleted(); });
    EXPECT_EQ(task.Result(), "worker");
    EXPECT_THROW(failing.Result(), std::runtime_error);
}

TEST(MainThreadDeathTest, AnAnswerOnAThreadOfItsOwnIsNoticed) {
    // This style runs the death test in a freshly started process instead of a bare fork, which
    // matters when threads are involved.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_DEATH(std::thread([] { TaskSource<>().TrySetResult(); }).join(),
                 "A task was completed on a thread of its own");
    Event<> event;
    event.Subscribe([] {});
    EXPECT_DEATH(std::thread([&] { event.Raise(); }).join(), "An event was raised on a thread of its own");
}

}  // namespace
