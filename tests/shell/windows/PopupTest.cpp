#include "engine/input/Input.h"
#include "shell/windows/Popup.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class PopupTest : public UiTest {
public:
    PopupTest() {
        Open(R"(<screen><use template="toast"/></screen>)");
        bar = Find("toast").Get<Popup>();
        bar->PopupDisappeared.Subscribe([this] { ++ends; });
    }
    float Y() const { return bar->GetBox().Offset().y; }

    Popup* bar = nullptr;
    int ends = 0;
};

TEST_F(PopupTest, SlidesInStaysAndLeaves) {
    EXPECT_EQ(bar->GetBox().Opacity(), 0);
    bar->SetTexts("Daily task completed", "Earn money by tapping the coin");
    bar->Appear();
    Step(0.5);
    EXPECT_LT(Y(), 0);
    Step(0.6);
    EXPECT_EQ(Y(), 0);
    EXPECT_EQ(bar->GetBox().Opacity(), 1);
    Step(2.4);
    EXPECT_EQ(Y(), 0);
    Step(0.2);
    Step(1.1);
    EXPECT_EQ(bar->GetBox().Opacity(), 0);
    EXPECT_EQ(ends, 1);
}

TEST_F(PopupTest, PushedAwayItLeavesFromWhereTheFingerLetGo) {
    bar->Appear();
    Step(1.1);
    const Point middle = Middle("toast");
    Drag(middle, middle - Point{0, 100});
    const float released = Y();
    EXPECT_LT(released, -50);
    Step(0.05);
    EXPECT_LT(Y(), released);
    Step(1);
    EXPECT_EQ(ends, 1);
    Step(5);
    EXPECT_EQ(ends, 1);
}

TEST_F(PopupTest, AppearsAnewFromWhereItIs) {
    bar->Appear();
    Step(1.1);
    Step(2.49);
    StepUntil([this] { return Y() < 0; });
    const float leaving = Y();
    ASSERT_LT(leaving, 0);
    bar->Appear();
    EXPECT_EQ(Y(), leaving);
    Step(1);
    EXPECT_EQ(Y(), 0);
    EXPECT_EQ(ends, 0);
    bar->EndRoutineAndClear();
    Step(1.1);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(bar->PopupDisappeared.IsEmpty());
}

}  // namespace
