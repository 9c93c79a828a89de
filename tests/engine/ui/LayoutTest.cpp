#include "engine/ui/Label.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

struct Case {
    const char* name;
    /// What stands in a box 1000 wide and 600 high.
    const char* xml;
    /// Where "a", "b" and "c" are, seen from that box.
    std::vector<Rect> places;
};

void PrintTo(const Case& each, std::ostream* stream) {
    *stream << each.name;
}

class ArrangementTest : public UiTest, public testing::WithParamInterface<Case> {};

TEST_P(ArrangementTest, PlacesChildren) {
    Open(std::string(R"(<screen><box id="frame" width="1000" height="600" place="start">)") + GetParam().xml +
         "</box></screen>");
    const Point origin = Find("frame").GetBox().ToScreen({0, 0});
    for (std::size_t i = 0; i < GetParam().places.size(); ++i) {
        const std::string id(1, static_cast<char>('a' + i));
        const Rect place = Find(id).GetBox().ScreenRect().Moved(Point() - origin);
        const Rect& wanted = GetParam().places[i];
        EXPECT_NEAR(place.x, wanted.x, 0.1) << id;
        EXPECT_NEAR(place.y, wanted.y, 0.1) << id;
        EXPECT_NEAR(place.width, wanted.width, 0.1) << id;
        EXPECT_NEAR(place.height, wanted.height, 0.1) << id;
    }
}

INSTANTIATE_TEST_SUITE_P(
    Layout, ArrangementTest,
    testing::Values(
        Case{"RowGrows",
             R"(<row gap="20"><box id="a" width="180" height="100"/><box id="b" grow="1" height="50"/>
                <box id="c" grow="3" height="600"/></row>)",
             {{0, 250, 180, 100}, {200, 275, 195, 50}, {415, 0, 585, 600}}},
        Case{"GrowthStopsAtTheMaximum",
             R"(<row><box id="a" grow="1" max-width="100"/><box id="b" grow="1"/></row>)",
             {{0, 300, 100, 0}, {100, 300, 900, 0}}},
        Case{"SizesShrinkToTheirMinimum",
             R"(<row><box id="a" width="800" min-width="300"/><box id="b" width="600" min-width="600"/></row>)",
             {{0, 300, 400, 0}, {400, 300, 600, 0}}},
        Case{"ColumnWithPaddingAndMargin",
             R"(<column padding="10 20 30 40" gap="5"><box id="a" height="100"/>
                <box id="b" height="50" width="100" place="end" margin="7 0"/><box id="c" grow="1"/></column>)",
             {{40, 10, 940, 100}, {880, 122, 100, 50}, {40, 184, 940, 386}}},
        Case{"HiddenAndFreeChildrenTakeNoRoom",
             R"(<column><box id="a" height="100"/><box height="100" visible="false"/>
                <box id="b" width="60" height="60" anchor="top-right" offset="10 -10"/><box id="c" height="100"/></column>)",
             {{0, 0, 1000, 100}, {950, -10, 60, 60}, {0, 100, 1000, 100}}},
        Case{
            "JustifyBetween",
            R"(<row justify="between"><box id="a" width="100"/><box id="b" width="100"/><box id="c" width="100"/></row>)",
            {{0, 300, 100, 0}, {450, 300, 100, 0}, {900, 300, 100, 0}}},
        Case{
            "GridRowsAreAsHighAsTheirHighest",
            R"(<grid columns="2" gap="20"><box id="a" height="100"/><box id="b" height="200"/><box id="c" height="30"/></grid>)",
            {{0, 0, 490, 100}, {510, 0, 490, 200}, {0, 220, 490, 30}}},
        Case{
            "TheLowestRowsOfAGridGrowFirst",
            R"(<grid columns="1" grow-rows="true"><box id="a" min-height="300"/><box id="b" min-height="50"/><box id="c"/></grid>)",
            {{0, 0, 1000, 300}, {0, 300, 1000, 150}, {0, 450, 1000, 150}}},
        Case{
            "GridTakesAsManyCellsAsFit",
            R"(<grid cell-width="300" gap="50"><box id="a" aspect="2"/><box id="b" aspect="2"/><box id="c" aspect="2"/></grid>)",
            {{0, 0, 300, 150}, {350, 0, 300, 150}, {700, 0, 300, 150}}},
        Case{
            "RowWraps",
            R"(<row wrap="true" gap="10" align="start"><box id="a" width="600" height="40"/><box id="b" width="300" height="60"/>
                <box id="c" width="200" height="50"/></row>)",
            {{0, 0, 600, 40}, {610, 0, 300, 60}, {0, 70, 200, 50}}},
        Case{
            "Anchors",
            R"(<box id="a" anchor="bottom" width="200" height="50" offset="0 -10"/><box id="b" anchor="fill" edges="10 20 30 40"/>
                <box id="c" anchor="fill-bottom" height="100"/>)",
            {{400, 540, 200, 50}, {40, 10, 940, 560}, {0, 500, 1000, 100}}},
        Case{
            "StackFollowsTheLargest",
            R"(<column><stack id="a"><box id="b" height="80"/><box id="c" width="100" height="20" place="centre"/></stack></column>)",
            {{0, 0, 1000, 80}, {0, 0, 1000, 80}, {450, 30, 100, 20}}}),
    [](const auto& each) { return std::string(each.param.name); });

class LayoutTest : public UiTest {};

TEST_F(LayoutTest, NamesYieldBeforeAmounts) {
    Open(R"(<screen><row id="row" width="500"><label id="name" text="A very long name of a business" style="body name"/>
        <label id="amount" text="$ 12,450.00" style="body amount"/></row></screen>)");
    EXPECT_TRUE(Find("name").Get<Label>()->IsCut());
    EXPECT_FALSE(Find("amount").Get<Label>()->IsCut());
    EXPECT_NEAR(Find("name").GetBox().Width() + Find("amount").GetBox().Width(), 500, 0.1);

    // Without anything else to yield, the amount gets smaller.
    Find("name").SetActive(false);
    Find("row").GetBox().SetWidth(200);
    Step();
    EXPECT_NEAR(Find("amount").GetBox().Width(), 200, 0.1);
    EXPECT_FALSE(Find("amount").Get<Label>()->IsCut());
}

TEST_F(LayoutTest, TextsOfDifferentSizeStandOnOneLevel) {
    Open(R"(<screen><row id="row" align="baseline"><label id="a" text="Big" style="figure"/>
        <label id="b" text="small" style="caption"/></row></screen>)");
    const auto foot = [this](std::string_view id) {
        const Box& box = Find(id).GetBox();
        return box.GetRect().y + Find(id).Get<Label>()->Baseline(box.Width());
    };
    EXPECT_NEAR(foot("a"), foot("b"), 0.1);
    EXPECT_EQ(Find("row").GetBox().Height(), 124);
}

TEST_F(LayoutTest, SizesFollowTheText) {
    Open(
        R"(<screen><column width="400" place="start" id="column"><label id="text" text="Short" style="body"/></column></screen>)");
    EXPECT_EQ(Find("column").GetBox().Height(), 57);
    Find("text").Get<Label>()->SetText("A text that takes more than a single line in this column");
    EXPECT_EQ(Find("column").GetBox().Height(), 57) << "the layout runs at the end of the frame";
    Find("column").GetBox().RebuildNow();
    EXPECT_EQ(Find("column").GetBox().Height(), 57 * 3);
}

TEST_F(LayoutTest, WhatBecomesActiveWhileHiddenIsLaidOutWhenShown) {
    SceneObject& screen =
        Open(R"(<screen><box id="a" height="100"/><box id="b" height="100" visible="false"/></screen>)");
    screen.SetActive(false);
    Step();
    Find("b").SetActive(true);
    Step();
    screen.SetActive(true);
    Step();
    EXPECT_EQ(Find("b").GetBox().GetRect(), (Rect{0, 100, 1080, 100}));
}

TEST_F(LayoutTest, OffsetMovesAwayFromTheGivenPlace) {
    Open(R"(<screen><box id="a" height="100"/><box id="b" height="100"/></screen>)");
    Box& box = Find("b").GetBox();
    box.SetOffset({30, 0});
    Find("a").GetBox().SetHeight(150);
    Step();
    EXPECT_EQ(box.GetRect(), (Rect{30, 150, 1080, 100}));
    box.SetPivot({0, 0});
    box.SetScale(0.5f);
    box.MovePivotTo({100, 200});
    Step();
    EXPECT_EQ(box.ScreenRect(), (Rect{100, 200, 540, 50}));
    EXPECT_EQ(box.ToLocal({110, 210}), (Point{20, 20}));
}

TEST_F(LayoutTest, APanelIsParkedBeforeItsFirstLayout) {
    SceneObject& screen = Root().AddChild("popup", false);
    screen.GetBox().MovePivotFromParent({0, 2400});
    screen.SetActive(true);
    Step();
    EXPECT_EQ(screen.GetBox().GetRect(), (Rect{0, 2400, 1080, 2400}));
    screen.GetBox().MovePivotFromParent({});
    EXPECT_EQ(screen.GetBox().GetRect(), (Rect{0, 0, 1080, 2400}));
}

// Lists stopped at a hard edge above the phone's lower bar.
TEST_F(LayoutTest, WhatScrollsRunsUnderTheLowerBar) {
    Screen::SetSafeArea({0, 0, 0, 60});
    const auto open = [this](const std::string& below) {
        SceneObject& screen =
            Open(R"(<screen><column grow="1"><scroll id="page" grow="1"><box height="3000"/></scroll>)" + below +
                 "</column></screen>");
        const ScrollView& page = *Find("page").Get<ScrollView>();
        const Point result = {page.GetBox().Height(), page.Range().y};
        screen.Destroy();
        Step();
        return result;
    };
    EXPECT_EQ(open(""), (Point{2400, 3000 + 60 - 2400}));
    EXPECT_EQ(open(R"(<box height="150"/>)"), (Point{2400 - 60 - 150, 3000 - (2400 - 60 - 150)}));
    Screen::SetSafeArea({});
}

TEST_F(LayoutTest, SafeAreaAndScreenSize) {
    Open(R"(<screen><box id="a" grow="1"/></screen>)");
    Screen::SetSafeArea({0, 84, 0, 48});
    Step();
    EXPECT_EQ(Find("a").GetBox().GetRect(), (Rect{0, 84, 1080, 2400 - 84 - 48}));
    Screen::SetSafeArea({});
    Screen::GetDisplay()->Resize(540, 1320);
    Screen::DisplayChanged();
    Step();
    EXPECT_EQ(Find("a").GetBox().GetRect(), (Rect{0, 0, 1080, 2640}));
}

}  // namespace
