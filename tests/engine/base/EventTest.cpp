/*
 * Pins down the order in which an event calls its listeners and what happens when the list
 * changes. Listeners write numbers into a vector owned by the test, so one comparison shows who
 * was called, how often and in which order. The vector is declared first because the listeners
 * hold a reference to it.
 */
#include <gmock/gmock.h>
#include <memory>

#include "engine/base/Event.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

struct Listener : Subscriber {
    explicit Listener(std::vector<int>& log, int name = 0) : calls(log), number(name) {}
    void Note() { calls.push_back(number); }
    void NoteValue(int value) { calls.push_back(number + value); }

    std::vector<int>& calls;
    int number;
};

TEST(Event, CallsInOrderOfSubscriptionAndRemovesOneOfTwo) {
    std::vector<int> calls;
    Listener first(calls, 1);
    Listener second(calls, 2);
    Event<int> event;
    event.Subscribe(&first, &Listener::Note);
    event.Subscribe(&second, &Listener::NoteValue);
    event.Subscribe(&first, &Listener::Note);
    event.Raise(10);
    // NoteValue adds its own number to the raised value: 2 + 10 = 12.
    EXPECT_THAT(calls, ElementsAre(1, 12, 1));

    calls.clear();
    event.Unsubscribe(&first, &Listener::Note);
    event.Unsubscribe(&second, &Listener::Note);  // Never subscribed: nothing happens.
    event.Raise(10);
    // The 1 still comes before the 12, so the later of the two equal subscriptions was the one
    // removed.
    EXPECT_THAT(calls, ElementsAre(1, 12));
}

TEST(Event, ChangesDuringARaiseCountFromTheNextOne) {
    std::vector<int> calls;
    Listener late(calls, 7);
    Event<> event;
    // The lambda takes self by reference, since the id is assigned only after Subscribe returns;
    // it is read during the raise.
    SubscriptionId self = event.Subscribe([&] {
        calls.push_back(1);
        event.Unsubscribe(self);
        event.Subscribe(&late, &Listener::Note);
    });
    event.Subscribe([&] { calls.push_back(2); });
    event.Raise();
    EXPECT_THAT(calls, ElementsAre(1, 2));
    calls.clear();
    event.Raise();
    EXPECT_THAT(calls, ElementsAre(2, 7));
}

TEST(Event, NeverCallsADeadObjectEvenWhenItDiesDuringTheRaise) {
    std::vector<int> calls;
    auto victim = std::make_unique<Listener>(calls, 5);
    Event<> event;
    event.Subscribe([&] { victim.reset(); });
    event.Subscribe(victim.get(), &Listener::Note);
    // Passing the victim as owner ties this lambda to its life, although the lambda does not touch
    // it.
    event.Subscribe(victim.get(), [&] { calls.push_back(6); });
    EXPECT_EQ(event.Count(), 3u);
    event.Raise();
    EXPECT_TRUE(calls.empty());
    EXPECT_EQ(event.Count(), 1u);
}

TEST(Event, ListCanBeHandedOverAndCleared) {
    std::vector<int> calls;
    Event<> event;
    event.Subscribe([&] { calls.push_back(1); });
    // The copy has a list of its own, so clearing the first event leaves it intact.
    Event<> other = event;
    event.Clear();
    EXPECT_TRUE(event.IsEmpty());
    event.Raise();
    other.Raise();
    EXPECT_THAT(calls, ElementsAre(1));
}

}  // namespace
