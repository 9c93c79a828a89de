#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/BackdropImage.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

/// Counts how often it is drawn.
class Probe : public Widget {
public:
    int drawn = 0;
    void OnDraw(Canvas&, const Rect&) override { ++drawn; }
    using Widget::Repaint;
};

class DamageTest : public UiTest {
protected:
    DamageTest() { Screen::DrawEachFrame(); }

    /// Frames drawn by one step.
    long Drawn() {
        const long before = Screen::DrawnFrames();
        Step();
        return Screen::DrawnFrames() - before;
    }
    Colour At(int x, int y) { return Screen::Pixels().At(x, y); }
};

TEST_F(DamageTest, NothingChangedNothingDrawn) {
    Open(R"(<screen><card><label id="text" text="1" style="title"/></card></screen>)");
    EXPECT_EQ(Drawn(), 0);
    Label& label = *Find("text").Get<Label>();
    label.SetText("1");
    label.SetColour("ink");
    EXPECT_EQ(Drawn(), 0);
    label.SetText("2");
    EXPECT_EQ(Drawn(), 1);
    EXPECT_EQ(Drawn(), 0);
}

TEST_F(DamageTest, DrawsOnlyWhatTheChangeTouches) {
    Open(R"(<screen><box id="a" height="300"/><box id="b" height="300"/></screen>)");
    Probe& a = Find("a").Add<Probe>();
    Probe& b = Find("b").Add<Probe>();
    Step();
    a.drawn = b.drawn = 0;
    a.Repaint();
    Step();
    EXPECT_EQ(a.drawn, 1);
    EXPECT_EQ(b.drawn, 0);
}

TEST_F(DamageTest, WithoutAWindowOnlyAPictureIsDrawn) {
    Screen::Open(Display::OpenInMemory(1080, 2400));
    Open(R"(<screen><box id="a" height="300" fill="#FF0000"/></screen>)");
    const Probe& probe = Find("a").Add<Probe>();
    Step();
    EXPECT_EQ(probe.drawn, 0);
    EXPECT_EQ(At(50, 50), (Colour{255, 0, 0}));
    EXPECT_EQ(probe.drawn, 1);
}

TEST_F(DamageTest, SnowDrawsOnlyItsFlakesAndLeavesNoTrail) {
    Screen::GetDisplay()->Resize(540, 1200);
    Screen::DisplayChanged();
    Open(R"(<screen fill="#000000"><box anchor="fill" component="SnowEffectHandler"/>
        <box id="corner" anchor="top-left" width="1" height="1"/></screen>)");
    const Probe& corner = Find("corner").Add<Probe>();
    Step();
    const std::vector<std::uint8_t> atFirst = Screen::Pixels().ToRgba();
    for (int i = 0; i < 20; ++i)
        Step(0.04);
    EXPECT_EQ(corner.drawn, 1);
    const std::vector<std::uint8_t> inParts = Screen::Pixels().ToRgba();
    Screen::RepaintAll();
    EXPECT_TRUE(inParts == Screen::Pixels().ToRgba());
    EXPECT_FALSE(inParts == atFirst);
}

TEST_F(DamageTest, LeavesNothingBehind) {
    Open(R"(<screen fill="#000000"><box id="a" anchor="top-left" width="100" height="100" fill="#FF0000"/></screen>)");
    const Colour red{255, 0, 0};
    EXPECT_EQ(At(50, 50), red);

    Box& box = Find("a").GetBox();
    box.SetOffset({200, 0});
    Step();
    EXPECT_EQ(At(50, 50), Colour());
    EXPECT_EQ(At(250, 50), red);

    box.SetOpacity(0);
    Step();
    EXPECT_EQ(At(250, 50), Colour());
    box.SetOpacity(1);
    Step();
    EXPECT_EQ(At(250, 50), red);

    Find("a").SetActive(false);
    Step();
    EXPECT_EQ(At(250, 50), Colour());
    Find("a").SetActive(true);
    Step();
    EXPECT_EQ(At(250, 50), red);

    Find("a").Destroy();
    Step();
    EXPECT_EQ(At(250, 50), Colour());
}

TEST_F(DamageTest, SiblingOrderAndCoveringPanels) {
    Open(
        R"(<screen fill="#000000"><box id="a" anchor="fill" fill="#FF0000"/><box id="b" anchor="fill" fill="#0000FF"/></screen>)");
    Probe& hidden = Find("a").Add<Probe>();
    Step();
    EXPECT_EQ(At(50, 50), (Colour{0, 0, 255}));
    EXPECT_EQ(hidden.drawn, 0) << "what an opaque panel covers is not drawn";
    Find("a").SetSiblingIndex(9);
    Step();
    EXPECT_EQ(At(50, 50), (Colour{255, 0, 0}));
}

TEST_F(DamageTest, ClippedPartsComeIntoSight) {
    Open(R"(<screen fill="#000000"><box anchor="top-left" width="100" height="100" clip="true">
        <box id="a" anchor="top-left" offset="0 100" width="100" height="100"><box id="b" fill="#FF0000"/></box></box></screen>)");
    EXPECT_EQ(At(50, 150), Colour());
    Find("b").Get<Panel>()->SetColour(Colour{0, 255, 0});
    EXPECT_EQ(Drawn(), 0) << "out of sight";
    Find("a").GetBox().SetOffset({0, 50});
    Step();
    EXPECT_EQ(At(50, 75), (Colour{0, 255, 0}));
    EXPECT_EQ(At(50, 110), Colour());
}

TEST_F(DamageTest, ColoursFollowSeasonAndBranch) {
    Open(R"(<screen fill="background"><box id="branch" height="100"><box id="a" fill="kind:tickets"/></box></screen>)");
    EXPECT_EQ(At(50, 50), Theme::GetColour("tickets"));
    Find("branch").GetBox().SetKind("business.Bank");
    Step();
    EXPECT_EQ(At(50, 50), Theme::GetColour("business.Bank"));
    const Colour usual = At(50, 500);
    Theme::SetSeason("newYear");
    Step();
    EXPECT_EQ(At(50, 500), Theme::GetColour("background"));
    EXPECT_NE(At(50, 500), usual);
    Theme::SetSeason("");
}

TEST_F(DamageTest, ABackdropKeepsWhatStoodThereAndDarkensIt) {
    Open(
        R"(<screen fill="#808080"><box anchor="fill"><box id="popup" visible="false"><box id="backdrop"/>
        <box anchor="centre" width="200" height="200" fill="#FFFFFF"/></box></box></screen>)");
    Find("backdrop").Add<BackdropImage>();
    Find("popup").SetActive(true);
    Step();
    EXPECT_NEAR(At(50, 50).r, 0x80 * Theme::GetBackdropLook().brightness, 1);
    EXPECT_EQ(At(540, 1200), Colour::White());
    EXPECT_EQ(Drawn(), 0);
    Screen::GetDisplay()->Resize(540, 1200);
    Screen::DisplayChanged();
    Step();
    EXPECT_NEAR(At(50, 50).r, 0x80 * Theme::GetBackdropLook().brightness, 1);
    EXPECT_NEAR(At(210, 600).r, At(50, 50).r, 1) << "the popup is no part of its own background";
    Find("popup").SetActive(false);
    Step();
    EXPECT_EQ(At(50, 50).r, 0x80);
}

TEST_F(DamageTest, OpeningAndClosingLeavesNothing) {
    const std::size_t roots = Root().Children().size();
    for (int i = 0; i < 3; ++i) {
        SceneObject& screen = Layouts::Open("Gallery", Root());
        screen.SetActive(true);
        Step();
        screen.Destroy();
        Step();
    }
    EXPECT_EQ(Root().Children().size(), roots);
    EXPECT_EQ(Drawn(), 0);
}

}  // namespace
