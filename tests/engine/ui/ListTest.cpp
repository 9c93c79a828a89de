/*
 * Tests a scrolling list that keeps cells for the rows in sight and fills them from a source.
 * Items is that source: it picks the template, writes the text and can vary the row heights. The
 * fixture opens a screen with a list 1000 high and rows of 100, and Start connects the two. Most
 * tests then change the source or the position, run a frame with Step, and compare places and
 * texts with values worked out by hand.
 */
#include "engine/input/Input.h"
#include "engine/ui/Binder.h"
#include "engine/ui/Label.h"
#include "engine/ui/List.h"
#include "engine/ui/Screen.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

// Its fields are plain data and tell the list nothing. Set them before Start, or call Reload after
// a change.
struct Items : Subscriber, ListSource {
    int count = 10'000;
    /// Rows whose number can be divided by this are twice as high.
    int highEvery = 0;
    int filled = 0;
    std::string prefix = "item ";

    /// Items whose number can be divided by this take the second template.
    int wideEvery = 0;

    int GetTemplate(int index) override { return wideEvery > 0 && index % wideEvery == 0 ? 1 : 0; }
    int GetItemCount() override { return count; }
    void SetCell(SceneObject& cell, int index) override {
        ++filled;
        cell.Find("text")->Get<Label>()->SetText(prefix + std::to_string(index));
        // Row 0 counts as high too, since 0 % n is 0. The wide template used below has no body, so
        // highEvery and wideEvery must not be set together.
        if (highEvery > 0) cell.Find("body")->GetBox().SetHeight(index % highEvery == 0 ? 200 : 100);
    }
};

class ListTest : public UiTest {
protected:
    ListTest() { Build(); }

    // Opens a new screen with extra attributes on the list and extra children behind the row
    // template. The first call, from the constructor, finds no list to destroy. Later calls make
    // the old list pointer invalid, and the new list has no source until Start.
    void Build(const std::string& attributes = "", const std::string& more = "") {
        if (list) list->Object().Parent()->Destroy();
        Step();
        Open("<screen fill=\"background\"><list id=\"list\" height=\"1000\" " + attributes + R"(>
            <template id="row"><column><box id="body" height="100" fill="surface"><label id="text"/></box></column></template>
        )" + more +
             "</list></screen>");
        list = Find("list").Get<List>();
    }
    void Start() {
        list->SetSource(items);
        Step();
    }
    std::string TextAt(int index) {
        SceneObject* cell = list->FindCell(index);
        // An item without a cell gives a text that can be compared, whereas TopOf needs a cell
        // that exists.
        return cell ? cell->Find("text")->Get<Label>()->Text() : "none";
    }
    /// From the list's upper edge to the item's.
    float TopOf(int index) { return list->FindCell(index)->GetBox().ToScreen({0, 0}).y; }

    Items items;
    List* list = nullptr;
};

TEST_F(ListTest, HoldsNoMoreCellsThanFit) {
    Start();
    EXPECT_EQ(list->CellCount(), 10);
    EXPECT_EQ(list->Range().y, 10'000 * 100 - 1000);
    // Steps of 37 stop between rows: at 37 the rows 0 to 10 are all partly in sight, hence 11
    // cells instead of 10.
    for (float y = 0; y < 5000; y += 37) {
        list->SetPosition({0, y});
        Step();
    }
    EXPECT_LE(list->CellCount(), 11);
    // Zero is the lower end here, so the last row's top lies at 1000 - 100 = 900.
    list->SetVerticalPosition(0);
    Step();
    EXPECT_EQ(TextAt(9999), "item 9999");
    EXPECT_EQ(TopOf(9999), 900);
    EXPECT_LE(list->CellCount(), 11);
}

TEST_F(ListTest, LastRowKeepsClearOfThePhonesBar) {
    Screen::SetSafeArea({0, 0, 0, 60});
    Build("safe=\"bottom\"");
    Start();
    list->SetVerticalPosition(0);
    Step();
    EXPECT_EQ(TopOf(9999), 1000 - 100 - 60);
    Screen::SetSafeArea({0, 0, 0, 140});
    Step();
    // A larger safe area lengthens the way to scroll, so the list has to be sent to its end again.
    list->SetVerticalPosition(0);
    Step();
    EXPECT_EQ(TopOf(9999), 1000 - 100 - 140);
    // What appears below the list keeps clear of the bar itself.
    list->Object().Parent()->AddChild("foot").GetBox().SetHeight(100);
    // With the foot beneath it the list leaves out the 140, and its last row ends at its own lower
    // edge.
    list->GetBox().SetHeight(900);
    Step();
    list->SetVerticalPosition(0);
    Step();
    EXPECT_EQ(TopOf(9999), 900 - 100);
    Screen::SetSafeArea({});
}

// Rows that come into sight from above turn out higher than thought: what the player reads must not jump.
TEST_F(ListTest, RowsOfOtherHeightDoNotMoveWhatIsInSight) {
    items.highEvery = 3;
    Start();
    list->ScrollTo(5000);
    Step();
    EXPECT_EQ(TopOf(5000), 0);
    int index = 5000;
    for (int i = 0; i < 60; ++i) {
        const float before = TopOf(index);
        // Moving up by 40 must push the watched row down by exactly 40, whatever the heights of
        // the rows that appear above it.
        list->SetPosition({0, list->Position().y - 40});
        Step();
        ASSERT_NEAR(TopOf(index), before + 40, 0.5f) << i;
        ASSERT_EQ(TopOf(index + 1) - TopOf(index), index % 3 == 0 ? 200 : 100);
        // Passes on to the row above once that is wholly in sight, so the watched row does not
        // leave at the bottom. 60 moves make 2400, and three rows take 400, so about 18 rows go
        // by.
        if (list->FindCell(index - 1) && TopOf(index - 1) >= 0) --index;
    }
    EXPECT_LT(index, 4990);
}

TEST_F(ListTest, ReloadKeepsOrResetsThePosition) {
    Start();
    list->SetPosition({0, 5000});
    Step();
    items.prefix = "new ";
    list->Reload();
    Step();
    EXPECT_EQ(list->Position().y, 5000);
    EXPECT_EQ(TextAt(52), "new 52");

    items.count = 12;
    list->Reload();
    Step();
    // Twelve rows are 1200 high and leave 200 to scroll, so the old position of 5000 is cut to
    // that.
    EXPECT_EQ(list->Position().y, 200);
    EXPECT_EQ(TextAt(11), "new 11");

    list->Reload(true);
    Step();
    EXPECT_EQ(TextAt(0), "new 0");
    items.count = 0;
    list->Reload();
    Step();
    EXPECT_EQ(list->FindCell(0), nullptr);
    EXPECT_EQ(list->Position().y, 0);
}

TEST_F(ListTest, ReloadWhileHiddenWaitsForTheNextShow) {
    Start();
    list->SetPosition({0, 700});
    Step();
    Find("list").SetActive(false);
    items.filled = 0;
    items.count = 5000;
    list->Reload(true);
    // The plain reload must not cancel the reset asked for just before it: the position ends at 0,
    // not at 700.
    list->Reload();
    EXPECT_EQ(items.filled, 0);
    Find("list").SetActive(true);
    Step();
    EXPECT_EQ(list->Position().y, 0);
    EXPECT_EQ(list->Range().y, 5000 * 100 - 1000);
}

TEST_F(ListTest, GridPutsSeveralCellsIntoARow) {
    Build(R"(columns="3" gap="30" padding="0 60")");
    items.count = 50;
    Start();
    // The padding leaves 960, two gaps of 30 leave 900, so a column is 300 wide. Item 4 is the
    // second cell of the second row.
    EXPECT_EQ(list->FindCell(4)->GetBox().ScreenRect(), Rect(60 + 330, 130, 300, 100));
    // 50 items in threes need 17 rows, and no gap follows the last one.
    EXPECT_EQ(list->Range().y, 17 * 130 - 30 - 1000);
}

TEST_F(ListTest, ReloadKeepsThePlaceAmongRowsOfDifferentHeight) {
    items.highEvery = 3;
    Start();
    for (int i = 0; i < 50; ++i) {
        list->SetPosition({0, list->Position().y + 93});
        Step();
    }
    // The 36 rows before it are 12 groups of 400, so it starts at 4800, in sight from 50 * 93 =
    // 4650.
    ASSERT_TRUE(list->FindCell(36));
    const float before = TopOf(36);
    list->Reload();
    Step();
    ASSERT_TRUE(list->FindCell(36));
    EXPECT_EQ(TopOf(36), before);
}

TEST_F(ListTest, HeadScrollsAwayAndFillsAnEmptyList) {
    Build(R"(padding="10 60")", R"(<head id="head"><box id="top" height="300"/><box id="rest" grow="1"/></head>)");
    Start();
    EXPECT_EQ(Find("head").GetBox().ScreenRect(), Rect(0, 0, 1080, 300));
    EXPECT_EQ(TopOf(0), 310);
    Find("top").GetBox().SetHeight(400);
    Step();
    EXPECT_EQ(TopOf(0), 410);

    list->ScrollTo(20);
    Find("top").GetBox().SetHeight(250);
    Step();
    EXPECT_EQ(TopOf(20), 0) << "a head that is out of sight moves nothing";
    // Row 20 starts at 250 + 10 + 20 * 100 = 2260, and the position has followed the smaller head.
    EXPECT_EQ(Find("head").GetBox().ScreenRect().y, -2260);

    items.count = 0;
    list->Reload();
    Step();
    // Without rows the head grows to the list's full 1000, and the box with grow takes the 750
    // that are left.
    EXPECT_EQ(Find("rest").GetBox().ScreenRect(), Rect(0, 250, 1080, 750));
    EXPECT_EQ(list->Range().y, 0);
}

TEST_F(ListTest, CellsOverTheFullWidthHaveARowOfTheGridToThemselves) {
    Build(R"(columns="2" gap="20")", R"(<template id="wide" full-width="true">
        <box height="50"><label id="text"/></box></template>)");
    items.wideEvery = 4;
    Start();
    const auto place = [&](int item) { return list->FindCell(item)->GetBox().ScreenRect(); };
    EXPECT_EQ(place(0), Rect(0, 0, 1080, 50));
    EXPECT_EQ(place(2), Rect(550, 70, 530, 100));
    EXPECT_EQ(place(3), Rect(0, 190, 530, 100));
    // Item 4 needs a row of its own, so the place beside item 3 stays empty and the next row
    // starts at 190 + 100 + 20 = 310.
    EXPECT_EQ(place(4), Rect(0, 310, 1080, 50));
    EXPECT_LE(list->CellCount(), 14);
}

TEST_F(ListTest, RowsTogetherAreOneCard) {
    Build("rows-radius=\"card\"");
    items.count = 2;
    Start();
    // Compares a pixel just inside the cell's left edge with one 300 further right in the same
    // line. They differ where a rounded corner lets the background through. Units serve as pixel
    // indices here.
    const auto isRounded = [&](int index, bool atBottom) {
        const Point corner = list->FindCell(index)->GetBox().ToScreen({1, atBottom ? 98.0f : 1.0f});
        const Bitmap& pixels = Screen::Pixels();
        const auto colourAt = [&](float x) { return pixels.At(static_cast<int>(x), static_cast<int>(corner.y)); };
        return colourAt(corner.x) != colourAt(corner.x + 300);
    };
    EXPECT_TRUE(isRounded(0, false) && isRounded(1, true));
    EXPECT_FALSE(isRounded(0, true) || isRounded(1, false));
    ++items.count;
    list->Reload();
    Step();
    EXPECT_FALSE(isRounded(1, true));
    EXPECT_TRUE(isRounded(2, true));
}

TEST_F(ListTest, SaysWhatItCannotDo) {
    for (const std::string wrong : {R"(<list grow="1" direction="horizontal"/>)", "<list/>", "<head/>",
                                    R"(<list grow="1"><label/></list>)", R"(<list grow="1"><head/><head/></list>)",
                                    R"(<list grow="1"><template id="a"><box margin="9"/></template></list>)"}) {
        EXPECT_THROW(Open("<screen>" + wrong + "</screen>"), LayoutError) << wrong;
    }
    items.wideEvery = 4;
    // Only the row template exists, but item 0 asks for the second one. The log is expected before
    // Start because the first filling writes it.
    ExpectLog("has no template 1 for item 0");
    Start();
}

TEST_F(ListTest, OutlivesItsSource) {
    auto other = std::make_unique<Items>();
    list->SetSource(*other);
    Step();
    // The test owns this source, so the list is left without one and must act as if it were empty,
    // with its old cells switched off.
    other.reset();
    list->SetPosition({0, 5000});
    list->Reload();
    Step();
    EXPECT_EQ(list->Range().y, 0);
    for (const auto& cell : list->Content().Children())
        EXPECT_FALSE(cell->IsActive());
}

}  // namespace
