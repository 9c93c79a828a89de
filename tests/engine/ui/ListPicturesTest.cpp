/*
 * Checks that a list draws the pictures of a row before that row scrolls into sight, and how large
 * a picture stands on its card. Mansions offers seven rows and gives each cell its picture by
 * index. The list test takes growing picture memory as the sign that something was drawn, so the
 * order of drawing, stepping and scrolling matters.
 */
#include <thread>

#include "engine/ui/List.h"
#include "engine/ui/PictureCard.h"
#include "engine/ui/Screen.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

struct Mansions : Subscriber, ListSource {
    int GetItemCount() override { return 7; }
    std::string GetPicture(int index) override { return "mansion-" + std::to_string(index + 1); }
    void SetCell(SceneObject& cell, int index) override {
        cell.Find("picture")->Get<PictureCard>()->SetPicture(GetPicture(index));
    }
};

/// Narrower than the theme: pixels and units differ.
class ListPictures : public UiTest {
protected:
    ListPictures() : UiTest(720, 1600) {}
};

TEST_F(ListPictures, AreDrawnBeforeTheyComeIntoSight) {
    Mansions mansions;
    Open(R"(<screen><list id="list" height="1000"><template id="row">
        <column><picture-card id="picture" height="500"/></column>
    </template></list></screen>)");
    List& list = *Find("list").Get<List>();
    list.SetSource(mansions);
    Step();
    Screen::Pixels();
    ASSERT_FALSE(list.FindCell(2));

    const std::size_t inSight = Pictures::MemoryUsed();
    // Sleeps in real time between frames, at most 2000 times 5 ms or about ten seconds, and goes
    // on as soon as the memory grows.
    for (int i = 0; i < 2000 && Pictures::MemoryUsed() == inSight; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        Step();
    }
    const std::size_t withNext = Pictures::MemoryUsed();
    EXPECT_GT(withNext, inSight);

    // Nothing is drawn in the frame that shows it.
    list.SetPosition({0, 500});
    Screen::Pixels();
    ASSERT_TRUE(list.FindCell(2));
    EXPECT_EQ(Pictures::MemoryUsed(), withNext);
}

TEST_F(ListPictures, FillACardByWidthWhenTheyAreWide) {
    Open(R"(<screen><picture-card id="card" width="400" height="400"/></screen>)");
    const PictureCard& card = *Find("card").Get<PictureCard>();
    // The wide picture takes 344 of the card's 400, the square one 248.
    EXPECT_NEAR(card.ShownSize({300, 100}).width, 344, 0.01);
    EXPECT_NEAR(card.ShownSize({100, 100}).width, 248, 0.01);
}

}  // namespace
