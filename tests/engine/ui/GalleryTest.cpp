#include "engine/ui/Button.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Screen.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

class GalleryTest : public UiTest {
protected:
    GalleryTest() : UiTest(1080, 4900) {}
};

// After changing a widget, look at it: ./play --open Gallery --shot gallery.png
TEST_F(GalleryTest, ShowsEveryWidget) {
    Layouts::Open("Gallery", Root()).SetActive(true);
    Step();
    const Box& button = Find("buy").GetBox();
    EXPECT_EQ(button.Height(), 150);
    const Point inside = button.ToScreen({60, 140});
    EXPECT_NE(Screen::Pixels().At(static_cast<int>(inside.x), static_cast<int>(inside.y)), Colour());
}

}  // namespace
