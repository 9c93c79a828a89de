/*
 * Tests a row of pages that turns by finger, by tab or by number. The fixture opens four tabs and
 * four pages with the last tab hidden, and the swiper and the tabs have to stay in step. Pages
 * count from 1 and tabs from 0, so page 2 belongs to selected tab 1. A page change counts at once
 * while the slide takes time, which is why tests step before they look at places.
 */
#include "engine/input/Input.h"
#include "engine/ui/PageSwiper.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

class PageSwiperTest : public UiTest {
protected:
    PageSwiperTest() {
        Open(R"(<screen fill="background"><tabs id="tabs"><use template="tab" id="a" text="A"/>
            <use template="tab" id="b" text="B"/><use template="tab" id="c" text="C"/>
            <use template="tab" id="d" text="D" visible="false"/></tabs>
            <pages id="pages" grow="1"><box id="one"/><box id="two"/><box id="three"/><box id="four"/></pages></screen>)");
        pages = Find("pages").Get<PageSwiper>();
        tabs = Find("tabs").Get<Tabs>();
    }
    // Drags sideways at a height where the pages lie, then gives the slide a second to end.
    void Swipe(float by) {
        Drag({540, 1000}, {540 + by, 1000});
        Step();
        Step(1);
    }

    PageSwiper* pages = nullptr;
    Tabs* tabs = nullptr;
};

TEST_F(PageSwiperTest, FingerChangesThePageFromAFifthOn) {
    // The fourth tab is hidden, so its page does not count.
    EXPECT_EQ(pages->TotalPages(), 3);
    // A fifth of 1080 is 216: this drag of about 205 falls back, the next of about 227 turns the
    // page.
    Swipe(-0.19f * 1080);
    EXPECT_EQ(pages->CurrentPage(), 1);
    Swipe(-0.21f * 1080);
    EXPECT_EQ(pages->CurrentPage(), 2);
    EXPECT_EQ(tabs->Selected(), 1);
    EXPECT_EQ(tabs->Underline(), 1);
    EXPECT_EQ(Find("two").GetBox().ScreenRect().x, 0);
    Swipe(-500);
    Swipe(-500);
    EXPECT_EQ(pages->CurrentPage(), 3);
    EXPECT_EQ(Find("three").GetBox().ScreenRect().x, 0);
}

TEST_F(PageSwiperTest, OnlyPagesInSightAreShown) {
    const auto shown = [&] {
        std::string names;
        for (const char* page : {"one", "two", "three"})
            names += Find(page).IsShown() ? page : "-";
        return names;
    };
    EXPECT_EQ(shown(), "one--");
    Input::PointerDown({540, 1000});
    // The finger has moved 400 to the left, so both neighbours are partly in sight, even before a
    // frame has run.
    Input::PointerMove({140, 1000});
    EXPECT_EQ(shown(), "onetwo-");
    Input::PointerUp({140, 1000});
    Step(1);
    EXPECT_EQ(shown(), "-two-");
    // A hidden page leaves the row, and the next one takes its place at 0.
    Find("two").SetActive(false);
    Step();
    EXPECT_EQ(shown(), "--three");
    EXPECT_EQ(Find("three").GetBox().ScreenRect().x, 0);
}

// Whoever turned to a page had to wait before its buttons heard him.
TEST_F(PageSwiperTest, APageThatThePlayerTurnedToTakesTapsAtOnce) {
    Open(R"(<screen><tabs><use template="tab" text="A"/><use template="tab" id="other" text="B"/></tabs>
        <pages grow="1"><box/><button id="button"/></pages></screen>)");
    Button& button = *Find("button").Get<Button>();
    int clicks = 0;
    button.Clicked().Subscribe([&] { ++clicks; });
    Step(1);
    Tap("other");
    // Small frames find the moment when the page has just arrived; the tap follows one frame
    // later, without the wait that other moved buttons need.
    while (button.GetBox().ScreenRect().x != 0)
        Step(0.02);
    Step();
    Input::Tap(button.GetBox().ScreenRect().Centre());
    EXPECT_EQ(clicks, 1);
}

TEST_F(PageSwiperTest, TabsAndNumbersChangeThePage) {
    Tap("c");
    EXPECT_EQ(pages->CurrentPage(), 3);
    Step();
    Step();
    EXPECT_GT(Find("three").GetBox().ScreenRect().x, 0);

    // Hidden while it slides, it is in place when it comes back.
    Find("pages").SetActive(false);
    Find("pages").SetActive(true);
    Step();
    EXPECT_EQ(Find("three").GetBox().ScreenRect().x, 0);

    // Numbers outside 1 to 3 go to the nearest page.
    pages->SwipeToPage(0);
    EXPECT_EQ(pages->CurrentPage(), 1);
    pages->SwipeToPage(99);
    EXPECT_EQ(pages->CurrentPage(), 3);
    pages->ResetPageSwiper();
    EXPECT_EQ(pages->CurrentPage(), 1);
    // After a reset no tab is selected, though page 1 is shown, and at once.
    EXPECT_EQ(tabs->Selected(), -1);
    EXPECT_EQ(Find("one").GetBox().ScreenRect().x, 0);
}

}  // namespace
