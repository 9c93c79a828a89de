#include "engine/ui/Label.h"
#include "engine/ui/Screen.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

class FiguresTest : public UiTest {
protected:
    FiguresTest() { Screen::DrawEachFrame(); }

    /// The first and the last column of pixels in which the object shows a bright text.
    std::pair<int, int> Letters(std::string_view id) {
        const Rect place = Find(id).GetBox().ScreenRect();
        const auto& pixels = Screen::Pixels();
        std::pair<int, int> found{Screen::Width, 0};
        for (auto y = static_cast<int>(place.y); y < static_cast<int>(place.Bottom()); ++y) {
            for (auto x = static_cast<int>(place.x); x < static_cast<int>(place.Right()); ++x) {
                if (pixels.At(x, y).r > 128) found = {std::min(found.first, x), std::max(found.second, x)};
            }
        }
        return found;
    }
    int LettersWidth(std::string_view id) { return Letters(id).second - Letters(id).first; }
};

TEST_F(FiguresTest, SideBySideTheyShrinkAndGrowTogether) {
    Open(R"(<screen><row width="400" place="start">
        <column width="1" grow="1"><even-label id="short" text="500" style="strong amount"/></column>
        <column width="1" grow="1"><even-label id="long" text="500" style="strong amount"/></column></row></screen>)");
    const int full = LettersWidth("short");
    Find("long").Get<Label>()->SetText("500,000,000");
    Step();
    EXPECT_LT(LettersWidth("short"), full * 0.85);
    Find("long").Get<Label>()->SetText("5");
    Step();
    EXPECT_EQ(LettersWidth("short"), full);
}

TEST_F(FiguresTest, ALongAmountBreaksNoWordAndKeepsToTheRightEdge) {
    Open(R"(<screen><row id="row" place="start" gap="24"><label id="name" text="Total" style="body" grow="1"/>
        <row id="amount"><label text="$ 179,999,999,999,820.00" style="figureM amount"/></row></row></screen>)");
    for (int width = 680; width <= 800; width += 30) {
        Find("row").GetBox().SetWidth(static_cast<float>(width));
        Step();
        EXPECT_EQ(Find("name").GetBox().Height(), 57) << width;
        EXPECT_NEAR(Letters("amount").second, width, 5);
    }
}

TEST_F(FiguresTest, ABadgeWidensWithItsNumber) {
    Open(R"(<screen><box height="200" margin="48"><box anchor="centre" width="0" height="0">
        <use template="badge" text="128"/></box></box></screen>)");
    Label& number = *Find("text").Get<Label>();
    EXPECT_GE(number.GetBox().Width(), MeasureText("128", number.Style()));
}

TEST_F(FiguresTest, TheTrackOfABarShowsOnEveryGround) {
    for (const std::string ground : {"background", "surface", "raised", "pressed"}) {
        SceneObject& screen = Open("<screen fill=\"" + ground + "\"><progress/></screen>");
        EXPECT_GT(Screen::Pixels().At(540, 12).g, Screen::Pixels().At(540, 100).g + 10) << ground;
        screen.SetActive(false);
    }
}

}  // namespace
