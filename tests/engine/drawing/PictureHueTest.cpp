#include <gtest/gtest.h>

#include "engine/drawing/PictureHue.h"

using namespace Engine;

TEST(PictureHue, FollowsTheName) {
    EXPECT_EQ(PictureHue("Solano GT"), 214);
    EXPECT_EQ(PictureHue("Marina Lofts"), 39);
    EXPECT_EQ(PictureHue("Halcyon 60"), 311);
}

TEST(PictureHue, TurnsIntoAColour) {
    EXPECT_EQ(ColourFromHsl(0, 1, 0.5f), (Colour{255, 0, 0, 255}));
    EXPECT_EQ(ColourFromHsl(120, 1, 0.25f), (Colour{0, 128, 0, 255}));
    EXPECT_EQ(ColourFromHsl(300, 0.5f, 0.5f), (Colour{191, 64, 191, 255}));
    EXPECT_EQ(ColourFromHsl(77, 0, 1), Colour::White());
}
