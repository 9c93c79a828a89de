/*
 * Tests how presses, drags and keys reach buttons and scroll views. Pointer calls act at once,
 * whereas layout, motion and waiting times need Step, so the order of the two decides what a tap
 * meets. Many tests deal with stray taps: a button that has just appeared, moved or changed its
 * meaning under the finger refuses taps until it has been in sight for a while. PointerTest counts
 * clicks by id, and ScrollTest builds on it with one scroll view inside another.
 */
#include "engine/input/Input.h"
#include "engine/input/StrayTap.h"
#include "engine/loop/FrameLoop.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

class PointerTest : public UiTest {
protected:
    /// Counts the clicks on a button.
    int& Count(std::string_view id) {
        // A map keeps its elements in place when others are added, so the returned reference and
        // the one in the listener stay valid as long as the fixture. A second call for the same
        // button would count each click twice.
        int& count = _counts[std::string(id)];
        Find(id).Get<Button>()->Clicked().Subscribe([&count] { ++count; });
        return count;
    }

private:
    std::map<std::string, int> _counts;
};

TEST_F(PointerTest, ClickNeedsPressAndReleaseOnTheButton) {
    Open(R"(<screen><button id="a" style="primary" text="A"/><button id="b" style="primary" text="B"/></screen>)");
    int& a = Count("a");
    int& b = Count("b");
    Tap("a");
    EXPECT_EQ(a, 1);

    Input::PointerDown(Middle("a"));
    EXPECT_EQ(Find("a").Get<Button>()->GetState(), Button::State::Pressed);
    // Leaving the button ends the pressed look, and a release over the other button clicks
    // neither.
    Input::PointerMove({540, 1500});
    EXPECT_EQ(Find("a").Get<Button>()->GetState(), Button::State::Normal);
    Input::PointerUp(Middle("b"));
    EXPECT_EQ(a, 1);
    EXPECT_EQ(b, 0);

    Find("b").Get<Button>()->SetInteractable(false);
    Tap("b");
    EXPECT_EQ(b, 0);
}

TEST_F(PointerTest, QuickTapsCountUntilSomethingElseLiesUnderTheFinger) {
    Open(R"(<screen><button id="a" style="primary" text="A"/><button id="b" style="primary" text="B"/></screen>)");
    int& a = Count("a");
    int& b = Count("b");
    const Point edge{540, Find("a").GetBox().ScreenRect().Bottom()};
    // Both places lie 10 from the common edge, one on each button. Quick taps across it all count,
    // because nothing has moved.
    const Point onA = edge - Point{0, 10};
    for (const Point place : {onA, onA, edge + Point{0, 10}, onA})
        Input::Tap(place);
    EXPECT_EQ(a, 3);
    EXPECT_EQ(b, 1);

    Find("a").SetActive(false);
    Step();
    // The other button has moved up under the finger. The four taps fall within 0.9 seconds, and
    // none of them counts.
    for (int i = 0; i < 4; ++i) {
        Input::Tap(onA);
        EXPECT_EQ(b, 1) << "it has moved up, tap " << i;
        Step(0.3);
    }
    // After a full pause without taps the same place works again.
    Step(StrayTap::PauseSeconds);
    Input::Tap(onA);
    EXPECT_EQ(b, 2);
}

TEST_F(PointerTest, QuickTapsBesideAButtonDoNotMakeTheNextOneCount) {
    Open(R"(<screen><column gap="40"><button id="a" height="300"/><button id="b" height="300"/></column></screen>)");
    int& b = Count("b");
    const Point onA = Middle("a");
    Find("a").Get<Button>()->Clicked().Subscribe([&] { Find("a").SetActive(false); });
    Step(1);
    Input::Tap(onA);
    for (int i = 0; i < 3; ++i) {
        Step(0.25);
        // Once the first button is gone, the second fills the upper 300, so 320 lies just below
        // it. These taps must not make the button seem used.
        Input::Tap({onA.x, 320});
    }
    Step(0.25);
    Input::Tap(onA);
    EXPECT_EQ(b, 0);
    Step(0.25);
    Input::Tap(onA);
    EXPECT_EQ(b, 1) << "it has been there for a second";
}

TEST_F(PointerTest, WhatComesByItselfTakesTapsOnceItWasSeen) {
    Open(
        R"(<screen><button id="a" height="300"/><stack id="stack"><button id="b" height="300"/><button id="c" height="300"/>
        </stack><button id="given" harmless="true" height="300"/></screen>)");
    int& b = Count("b");
    int& given = Count("given");
    // Lets a second pass in ten frames, long enough for whatever is on the screen to count as
    // seen.
    const auto rest = [this] {
        for (int i = 0; i < 10; ++i)
            Step(0.1);
    };
    // The order matters: c covers b at first, so it has to go before the other two ways can be
    // tried on b.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"uncovered", [&] { Find("c").SetActive(false); }},
        {"moved", [&] { Find("a").SetActive(false); }},
        {"for another thing", [&] { Find("b").GetBox().StandForAnother(); }},
    };
    for (const auto& [name, come] : ways) {
        rest();
        come();
        Step();
        const int before = b;
        Input::Tap(Middle("b"));
        EXPECT_EQ(b, before) << name;
        rest();
        Input::Tap(Middle("b"));
        EXPECT_EQ(b, before + 1) << name;
    }
    Find("stack").SetActive(false);
    Step();
    Input::Tap(Middle("given"));
    // The button moved up in the frame before, yet being marked harmless it needs no wait.
    EXPECT_EQ(given, 1) << "what can only give takes every tap";
}

TEST_F(PointerTest, WhatChangesUnderTheFingerTakesNoClick) {
    Open(R"(<screen><button id="a" height="300"/><button id="given" harmless="true" height="300"/></screen>)");
    for (const auto& [id, clicks] : {std::pair("a", 0), std::pair("given", 1)}) {
        int& count = Count(id);
        Step(1);
        Input::PointerDown(Middle(id));
        // The button comes to stand for something else between press and release. The ordinary one
        // then drops the click, the harmless one keeps it.
        Find(id).GetBox().StandForAnother();
        Input::PointerUp(Middle(id));
        EXPECT_EQ(count, clicks) << id;
    }
}

TEST_F(PointerTest, AFingerThatComesDownWhileAFrameHangsHasSeenNothingOfIt) {
    Open(R"(<screen><stack><button id="under" height="300"/><button id="over" height="300"/></stack></screen>)");
    int& under = Count("under");
    Find("over").Get<Button>()->Clicked().Subscribe([&] { Find("over").SetActive(false); });
    const Point place = Middle("over");
    Input::Tap(place);
    // Moves the clock on by two seconds in the middle of the frame that uncovers the lower button.
    // Time enough has passed by the clock, but the player has not seen the button yet, so the next
    // tap must not count.
    const SubscriptionId hanging =
        FrameLoop::Phase(FramePhase::Layout).Subscribe([] { Clock::Advance(TimeSpan::FromSeconds(2)); });
    Step();
    // Otherwise each later frame would hang as well.
    FrameLoop::Phase(FramePhase::Layout).Unsubscribe(hanging);
    Input::Tap(place);
    EXPECT_EQ(under, 0);
    for (int i = 0; i < 10; ++i)
        Step(0.1);
    Input::Tap(place);
    EXPECT_EQ(under, 1);
}

TEST_F(PointerTest, ListenersAreAddedAndRemoved) {
    Open(R"(<screen><button id="a" style="primary" text="A"/></screen>)");
    Button& button = *Find("a").Get<Button>();
    int first = 0;
    int second = 0;
    const SubscriptionId id = button.Clicked().Subscribe([&] { ++first; });
    button.Clicked().Subscribe([&] { ++second; });
    // Removing one listener leaves the other, while Clear removes them all, so the second tap
    // reaches nobody.
    button.Clicked().Unsubscribe(id);
    Tap("a");
    button.Clicked().Clear();
    Tap("a");
    EXPECT_EQ(first, 0);
    EXPECT_EQ(second, 1);
}

TEST_F(PointerTest, AWidgetMayDieInItsOwnClick) {
    Open(R"(<screen><card id="card"><button id="a" style="primary" text="A"/></card></screen>)");
    int clicks = 0;
    Find("a").Get<Button>()->Clicked().Subscribe([&] {
        ++clicks;
        // Destroys the button together with its card and runs a whole frame while the button's own
        // event is still being raised.
        Find("card").Destroy();
        Step();
    });
    // Taken beforehand, since the button can no longer be looked up after the first tap.
    const Point middle = Middle("a");
    Input::Tap(middle);
    Input::Tap(middle);
    Step();
    EXPECT_EQ(clicks, 1);
}

TEST_F(PointerTest, HidingAPressedButtonReleasesItWithoutAClick) {
    Open(R"(<screen><button id="a" style="primary" text="A"/></screen>)");
    int& a = Count("a");
    Input::PointerDown(Middle("a"));
    // Hiding drops the press. When the button is back, the release finds no press to complete.
    Find("a").SetActive(false);
    Step();
    Find("a").SetActive(true);
    Step();
    Input::PointerUp(Middle("a"));
    EXPECT_EQ(a, 0);
    EXPECT_EQ(Find("a").Get<Button>()->GetState(), Button::State::Normal);
}

TEST_F(PointerTest, PanelsKeepTapsFromWhatLiesBehind) {
    Open(R"(<screen><box anchor="fill"><button id="behind" anchor="fill" text="A"/>
        <box anchor="fill" fill="accent@0.1" solid="false"/><card id="popup" anchor="centre" width="500" height="500"/></box></screen>)");
    int& behind = Count("behind");
    // The card has no listener, but it stops the tap. At 20, 20 there is only the box with solid
    // off, which lets the tap through to the button behind.
    Tap("popup");
    EXPECT_EQ(behind, 0);
    Input::Tap({20, 20});
    EXPECT_EQ(behind, 1);
}

TEST_F(PointerTest, SmallButtonsTakeTouchesAroundThem) {
    Open(R"(<screen><card id="card" height="400"><row gap="40"><button id="small" width="40" height="40"/>
        <button id="other" width="40" height="40"/></row></card></screen>)");
    int& small = Count("small");
    int& other = Count("other");
    const Point middle = Middle("small");
    // The button reaches 20 from its middle. A touch at 55 still counts, one at 65 does not.
    Input::Tap(middle + Point{0, 55});
    EXPECT_EQ(small, 1);
    Input::Tap(middle + Point{0, 65});
    EXPECT_EQ(small, 1);
    // The middles are 80 apart, so this touch is 50 from the small button and 30 from the other.
    Input::Tap(middle + Point{50, 0});
    EXPECT_EQ(other, 1) << "the nearer one takes it";
}

TEST_F(PointerTest, InputCanBeSwitchedOff) {
    Open(R"(<screen><button id="a" style="primary" text="A"/></screen>)");
    int& a = Count("a");
    Input::PointerDown(Middle("a"));
    Input::SetEnabled(false);
    // Switching input off drops the press that was under way, so neither this release nor the tap
    // after it clicks.
    Input::PointerUp(Middle("a"));
    Tap("a");
    EXPECT_EQ(a, 0);
    // Keys still arrive while pointers are off, and a press is remembered until the next frame.
    Input::KeyDown({Key::Back});
    EXPECT_TRUE(Input::WasPressed(Key::Back));
    Step();
    EXPECT_FALSE(Input::WasPressed(Key::Back));

    Input::SetEnabled(true);
    Find("a").GetBox().SetTakesInput(false);
    Tap("a");
    EXPECT_EQ(a, 0) << "a window in motion takes no taps";
    Find("a").GetBox().SetTakesInput(true);
    Tap("a");
    EXPECT_EQ(a, 1);
}

TEST_F(PointerTest, HoldingReplacesTheClick) {
    Open(R"(<screen><button id="a" style="primary" text="A"/></screen>)");
    int& a = Count("a");
    int held = 0;
    Find("a").Get<Button>()->Held().Subscribe([&] { ++held; });
    Input::PointerDown(Middle("a"));
    Step(0.4);
    EXPECT_EQ(held, 0);
    // The limit lies between 0.4 and 0.6 seconds. Holding on to 0.8 reports nothing more, and the
    // release is no click.
    Step(0.2);
    Step(0.2);
    Input::PointerUp(Middle("a"));
    EXPECT_EQ(held, 1);
    EXPECT_EQ(a, 0);
}

class ScrollTest : public PointerTest {
protected:
    // The content is 1000 + 1000 + 400 + 2000 = 4400 high. The view shows 2400 of it, which leaves
    // 2000 to scroll.
    ScrollTest() {
        Open(R"(<screen><scroll id="scroll" grow="1"><button id="first" height="1000"/><box height="1000"/>
            <scroll id="pages" direction="horizontal" height="400"><box width="2000"/></scroll>
            <button id="last" height="2000"/></scroll></screen>)");
    }
    ScrollView& View(std::string_view id = "scroll") { return *Find(id).Get<ScrollView>(); }
};

TEST_F(ScrollTest, ADragScrollsAndClicksNothing) {
    int& first = Count("first");
    Drag({500, 900}, {500, 600});
    EXPECT_EQ(first, 0);
    EXPECT_NEAR(View().Position().y, 300 - 60, 61) << "less the way to the threshold";
    const float before = View().Position().y;
    Step();
    EXPECT_GT(View().Position().y, before) << "it goes on by itself";
    // A touch on moving content only stops it. The next one clicks without a pause, although the
    // button has just moved.
    Tap("first");
    EXPECT_EQ(first, 0) << "the finger only stops it";
    EXPECT_FALSE(View().IsMoving());
    Input::Tap({500, 100});
    EXPECT_EQ(first, 1) << "at once";
}

TEST_F(ScrollTest, SpringsBackFromBehindItsEnds) {
    Drag({500, 300}, {500, 1300});
    // A drag may pull the content past its end, here to a negative position, until the finger lets
    // go.
    EXPECT_LT(View().Position().y, -50);
    StepUntil([&] { return !View().IsMoving(); });
    EXPECT_EQ(View().Position().y, 0);
    // One is the upper end and zero the lower.
    EXPECT_EQ(View().VerticalPosition(), 1);
    View().SetVerticalPosition(0);
    EXPECT_EQ(View().Position().y, 2000);
}

TEST_F(ScrollTest, TheDirectionChoosesBetweenNestedViews) {
    View().SetPosition({0, 1000});
    Step();
    const Point inside = Middle("pages");
    Drag(inside, inside + Point{-300, 20});
    EXPECT_GT(View("pages").Position().x, 100);
    EXPECT_EQ(View().Position().y, 1000);
    // The inner view must be at rest first, or the next touch would merely stop it.
    StepUntil([&] { return !View("pages").IsMoving(); });
    Drag(inside, inside + Point{-100, -100});
    EXPECT_GT(View().Position().y, 1000) << "equal ways count as vertical";
}

TEST_F(ScrollTest, StaysInsideWhenTheContentShrinks) {
    View().SetVerticalPosition(0);
    // Without the last button 2400 remain, exactly the height of the view, so the only position
    // left is 0 and the wheel moves nothing.
    Find("last").SetActive(false);
    Step();
    EXPECT_EQ(View().Position().y, 0);
    Input::Wheel({500, 500}, {0, 150});
    EXPECT_EQ(View().Position().y, 0) << "everything fits";
}

}  // namespace
