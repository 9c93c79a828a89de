#include "engine/input/Input.h"
#include "engine/ui/Motions.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Tabs.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class ControlsTest : public UiTest {
protected:
    template <class T>
    T& Get(std::string_view id) {
        return *Find(id).Get<T>();
    }
};

TEST_F(ControlsTest, OneToggleOfAGroupIsOn) {
    Open(R"(<screen><toggles id="group" gap="24">
        <toggle id="a" style="pill" text="A" on="true"/><toggle id="b" style="pill" text="B"/>
        <toggle id="c" style="pill" text="C"/></toggles></screen>)");
    auto& group = Get<ToggleGroup>("group");
    std::vector<int> changes;
    std::vector<bool> first;
    group.Changed().Subscribe([&](int selected) { changes.push_back(selected); });
    Get<Toggle>("a").Changed().Subscribe([&](bool on) { first.push_back(on); });

    Tap("c");
    Tap("c");
    EXPECT_EQ(group.Selected(), 2);
    group.SelectSilently(0);
    EXPECT_EQ(group.Selected(), 0);
    group.SelectSilently(-1);
    EXPECT_EQ(group.Selected(), -1);
    Tap("b");
    group.SetMayBeOff(true);
    Tap("b");
    EXPECT_THAT(changes, ElementsAre(2, 1, -1));
    EXPECT_THAT(first, ElementsAre(false));
    Get<Toggle>("a").SetInteractable(false);
    Tap("a");
    EXPECT_EQ(group.Selected(), -1);
}

TEST_F(ControlsTest, UnderlineSlidesUnderTheChosenTab) {
    Open(R"(<screen><tabs id="tabs"><use template="tab" id="a" text="A"/><use template="tab" id="b" text="B" on="true"/>
        <use template="tab" id="c" text="C"/></tabs></screen>)");
    auto& tabs = Get<Tabs>("tabs");
    EXPECT_EQ(tabs.Underline(), 1);
    Tap("c");
    Step();
    Step();
    EXPECT_GT(tabs.Underline(), 1);
    EXPECT_LT(tabs.Underline(), 2);
    Step(1);
    EXPECT_EQ(tabs.Underline(), 2);
}

TEST_F(ControlsTest, SliderKeepsItsBounds) {
    Open(R"(<screen><slider id="slider" min="10" max="20" value="12" whole="true"/></screen>)");
    auto& slider = Get<Slider>("slider");
    std::vector<double> changes;
    slider.Changed().Subscribe([&](double value) { changes.push_back(value); });
    slider.SetValueSilently(15);
    slider.SetValue(14.6);
    slider.SetValue(99);
    Drag(Middle("slider"), {-50, Middle("slider").y}, 1);
    slider.SetBounds(12, 13);
    EXPECT_EQ(slider.Value(), 12);
    EXPECT_THAT(changes, ElementsAre(20, 10));
}

// A spinner that went on behind a closed screen would keep the phone awake, and each showing added a turn.
TEST_F(ControlsTest, HiddenSpinnerStops) {
    Screen::DrawEachFrame();
    Open(R"(<screen fill="background"><spinner id="spinner"/></screen>)");
    for (int i = 0; i < 3; ++i) {
        const long before = Screen::DrawnFrames();
        for (int frame = 0; frame < 5; ++frame)
            Step();
        EXPECT_GE(Screen::DrawnFrames(), before + 4);
        Find("spinner").SetActive(false);
        Step();
        const long rest = Screen::DrawnFrames();
        for (int frame = 0; frame < 5; ++frame)
            Step();
        EXPECT_EQ(Screen::DrawnFrames(), rest);
        EXPECT_FALSE(Tweens::AnyRunning());
        Find("spinner").SetActive(true);
    }
}

TEST_F(ControlsTest, BoxesMoveFromWhereTheyAre) {
    Open(R"(<screen><box id="box" width="100" height="100"/></screen>)");
    Box& box = Find("box").GetBox();
    box.SetOffset({100, 0});
    MoveTo(box, {200, 50}, 1);
    FadeTo(box, 0, 1);
    SizeTo(box, {300, 100}, 1);
    Step(0.0001);
    Step(0.5);
    EXPECT_NEAR(box.Offset().x, 150, 1);
    EXPECT_NEAR(box.Opacity(), 0.5, 0.01);
    Step(0.6);
    EXPECT_EQ(box.Offset(), Point(200, 50));
    EXPECT_EQ(box.Width(), 300);
    MoveOnScreenTo(box, {540, 500}, 0.1);
    Step();
    Step(1);
    EXPECT_EQ(box.PivotOnScreen(), Point(540, 500));
}

}  // namespace
