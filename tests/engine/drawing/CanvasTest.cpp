/*
 * Checks drawing by reading back pixels. The CanvasTest fixture starts each test with a black 100
 * by 100 bitmap, and the tests compare either single pixels or the total covered area with values
 * worked out by hand. Display and Blurred are tested without the fixture, on surfaces of their
 * own. Tolerances leave room for smoothed edges and rounding.
 */
#include <gmock/gmock.h>

#include "engine/drawing/Canvas.h"
#include "engine/drawing/Display.h"

using namespace Engine;

namespace {

const Colour Red = *Colour::Parse("#FF0000");
const Colour Green = *Colour::Parse("#00FF00");

// The largest difference in a single channel, alpha included, so one channel that is far off
// cannot hide behind three that match.
int Distance(Colour left, Colour right) {
    return std::max({std::abs(left.r - right.r), std::abs(left.g - right.g), std::abs(left.b - right.b),
                     std::abs(left.a - right.a)});
}

MATCHER_P2(IsNear, colour, distance, "") {
    *result_listener << arg.ToText();
    return Distance(arg, colour) <= distance;
}

class CanvasTest : public testing::Test {
protected:
    CanvasTest() { canvas.Clear(Colour::Black()); }

    /// How much of the bitmap is covered, in whole pixels.
    double Covered() const {
        // Only the red channel is summed, so a pixel half covered by red counts as 0.5. This works
        // for red or white on black; green would count as nothing.
        double sum = 0;
        for (int y = 0; y < bitmap.Height(); ++y) {
            for (int x = 0; x < bitmap.Width(); ++x)
                sum += bitmap.At(x, y).r / 255.0;
        }
        return sum;
    }

    Bitmap bitmap{100, 100};
    Canvas canvas{bitmap};
};

TEST_F(CanvasTest, ShapesCoverTheAreaTheyShould) {
    struct Case {
        const char* name;
        std::function<void(Canvas&)> draw;
        double area;
    };
    const double pi = 3.14159265;
    // The peak rises 40 above the ends over a width of 80, a triangle of 1600; below it, down to
    // 90, lies a rectangle of 40 by 80.
    const Point zigzag[] = {{10, 50}, {50, 10}, {90, 50}};
    // Four round corners of radius r take (4 - pi) * r * r off a rectangle, and one corner takes a
    // quarter of that. A radius of 90 on a side of 40 is cut to 20, which leaves a circle of pi *
    // 400. Outline and ring lie inside their edge: 60 by 40 less 56 by 36, and pi * (900 - 400).
    // The arc runs along radius 28, the middle of its width, and like the line it has round ends
    // that add one full circle.
    const Case cases[] = {
        {"rectangle", [](Canvas& c) { c.FillRect({10, 10, 50, 20}, Red); }, 1000},
        {"rounded", [](Canvas& c) { c.FillRounded({10, 10, 60, 40}, 10, Red); }, 2400 - (4 - pi) * 100},
        {"corners too large", [](Canvas& c) { c.FillRounded({10, 10, 40, 40}, 90, Red); }, pi * 400},
        {"one round corner", [](Canvas& c) { c.FillRounded({10, 10, 40, 40}, {20, 0, 0, 0}, Red); },
         1600 - (4 - pi) * 100},
        {"turned", [](Canvas& c) { c.Translate({50, 50}), c.Rotate(30), c.FillRounded({-20, -10, 40, 20}, 5, Red); },
         800 - (4 - pi) * 25},
        {"outline", [](Canvas& c) { c.StrokeRounded({10, 10, 60, 40}, 0, 2, Red); }, 2400 - 56 * 36},
        {"circle", [](Canvas& c) { c.FillCircle({50, 50}, 30, Red); }, pi * 900},
        {"ring", [](Canvas& c) { c.DrawRing({50, 50}, 30, 10, Red); }, pi * 500},
        {"quarter arc", [](Canvas& c) { c.DrawArc({50, 50}, 30, 4, 0, 90, Red); }, 28 * pi / 2 * 4 + pi * 4},
        {"line", [](Canvas& c) { c.DrawLine({20, 20}, {70, 20}, 6, Red); }, 300 + pi * 9},
        {"below a line", [&](Canvas& c) { c.FillBelow(zigzag, 90, Red); }, 40 * 80 + 1600},
        {"hairline never vanishes", [](Canvas& c) { c.Scale(0.1f), c.DrawHairline({100, 100, 500, 3}, Red); }, 50},
        {"clipped under a scale",
         [](Canvas& c) { c.Scale(2), c.Clip({10, 10, 10, 10}), c.FillRect({0, 0, 50, 50}, Red); }, 400},
    };
    for (const Case& item : cases) {
        canvas.Clear(Colour::Black());
        // Some cases scale, turn or clip; Restore undoes that, so the next case starts from plain
        // coordinates.
        canvas.Save();
        item.draw(canvas);
        canvas.Restore();
        // The margin is one percent plus one pixel. For the hairline, 50 long and only 0.3 high
        // after scaling, that is 1.5, so a line drawn at its true height would fail with an area
        // of 15.
        EXPECT_NEAR(Covered(), item.area, 0.01 * item.area + 1) << item.name;
    }
}

TEST_F(CanvasTest, ALayerFadesItsPartsTogether) {
    canvas.Save();
    // This opacity applies to each shape by itself. In the overlap red first becomes 128, then
    // half-covering green halves it to 64 and adds 128 of its own.
    canvas.MultiplyOpacity(0.5f);
    canvas.FillRect({0, 0, 30, 30}, Red);
    canvas.FillRect({20, 0, 30, 30}, Green);
    canvas.Restore();
    EXPECT_THAT(bitmap.At(25, 10), IsNear(Colour{64, 128, 0}, 1)) << "one by one they shine through each other";

    canvas.Clear(Colour::Black());
    // In a layer the shapes are first drawn at full strength, so green hides red entirely, and
    // only the result is faded by half and clipped to the round corners.
    canvas.BeginLayer({0, 0, 100, 100}, 0.5f, 50);
    canvas.FillRect({0, 0, 100, 100}, Red);
    canvas.FillRect({20, 0, 80, 100}, Green);
    canvas.EndLayer();
    EXPECT_THAT(bitmap.At(50, 50), IsNear(Colour{0, 128, 0}, 1));
    EXPECT_THAT(bitmap.At(10, 50), IsNear(Colour{128, 0, 0}, 1));
    EXPECT_EQ(bitmap.At(2, 2), Colour::Black()) << "outside the round corner";
    canvas.FillRect({0, 0, 10, 10}, Red);
    EXPECT_EQ(bitmap.At(5, 5), Red) << "the layer's opacity ended with it";
}

TEST_F(CanvasTest, GradientsRunAcrossTheShape) {
    canvas.FillRect({0, 0, 100, 100}, Fill::Vertical(Red, Green));
    EXPECT_THAT(bitmap.At(50, 0), IsNear(Red, 2));
    EXPECT_THAT(bitmap.At(3, 49), IsNear(Red.Mix(Green, 0.5f), 3));
    EXPECT_THAT(bitmap.At(50, 99), IsNear(Green, 2));
    // An angle of 90 runs from left to right, so the middle column is green and the last one red
    // again.
    canvas.FillRect({0, 0, 100, 100}, Fill::Linear(90, {{0, Red}, {0.5f, Green}, {1, Red}}));
    EXPECT_THAT(bitmap.At(49, 3), IsNear(Green, 4));
    EXPECT_THAT(bitmap.At(99, 80), IsNear(Red, 4));
}

TEST_F(CanvasTest, ShadowsFadeEvenlyAroundAnyShape) {
    struct Case {
        float side, blur;
    };
    // The cases pair small and large sides with narrow and wide blurs, and one side is odd.
    for (const Case& item : {Case{60, 10}, Case{300, 10}, Case{100, 40}, Case{301, 40}}) {
        const int middle = 200;
        // Whole-numbered edges keep the samples on exact pixels: side 60 starts at 170, and its
        // last pixel is 229.
        const float start = middle - std::floor(item.side / 2);
        Bitmap large(400, 400);
        Canvas wide(large);
        wide.Clear(Colour::Black());
        wide.DrawShadow({start, start, item.side, item.side}, 8, {Red, item.blur, {0, 0}, 0});
        const int left = static_cast<int>(start);
        const int right = static_cast<int>(start + item.side) - 1;
        // The middle of the slope lies on the edge, one deviation further out a sixth is left.
        EXPECT_NEAR(large.At(left, middle).r, 131, 9) << item.side;
        // The deviation is half the blur, so a blur of 10 is sampled 5 pixels outside the edge.
        EXPECT_NEAR(large.At(left - static_cast<int>(item.blur / 2), middle).r, 46, 11) << item.side;
        EXPECT_NEAR(large.At(left - 5, middle).r, large.At(right + 5, middle).r, 1) << item.side;
        EXPECT_NEAR(large.At(middle, left - 5).r, large.At(middle, right + 5).r, 1) << item.side;
        // At a corner the slopes of two edges multiply, so about a quarter of 255 is left, some
        // 64.
        EXPECT_LT(large.At(left, left).r, 80) << item.side;
        EXPECT_EQ(large.At(middle, middle), Colour::Black()) << "left out beneath the shape";
    }
}

TEST_F(CanvasTest, PicturesFillPartlyFitAndTakeTints) {
    Bitmap white(20, 10);
    Canvas(white).Clear(Colour::White());
    const Picture picture = Picture::FromBitmap(white);
    struct Case {
        FillFrom from;
        Point in, out;
    };
    // A quarter of the picture is shown, so the limit lies at 25 or 75, and each case samples one
    // point on either side of it.
    for (const Case& item : {Case{FillFrom::Left, {20, 50}, {30, 50}}, Case{FillFrom::Right, {80, 50}, {70, 50}},
                             Case{FillFrom::Top, {50, 20}, {50, 40}}, Case{FillFrom::Bottom, {50, 80}, {50, 70}}}) {
        canvas.Clear(Colour::Black());
        PictureOptions options;
        options.fit = Fit::Stretch;
        options.tint = Green;
        options.from = item.from;
        options.filled = 0.25f;
        canvas.DrawPicture(picture, {0, 0, 100, 100}, options);
        EXPECT_EQ(bitmap.At(static_cast<int>(item.in.x), static_cast<int>(item.in.y)), Green);
        EXPECT_EQ(bitmap.At(static_cast<int>(item.out.x), static_cast<int>(item.out.y)), Colour::Black());
    }
    canvas.Clear(Colour::Black());
    canvas.DrawPicture(picture, {0, 0, 100, 100});
    // By default the picture keeps its shape: 20 by 10 becomes 100 by 50, or 5000 pixels.
    EXPECT_NEAR(Covered(), 5000, 1);
    PictureOptions round;
    round.fit = Fit::Cover;
    // Half the side as corner radius turns the covered square into a circle of radius 50.
    round.corners = 50;
    canvas.Clear(Colour::Black());
    canvas.DrawPicture(picture, {0, 0, 100, 100}, round);
    EXPECT_NEAR(Covered(), 3.14159 * 2500, 20);
}

TEST(Display, DrawsOnlyWhatIsDamaged) {
    const std::unique_ptr<Display> display = Display::OpenInMemory(100, 100);
    // A new display counts as damaged all over, so the first Draw runs; it also clears the damage,
    // so the second does not.
    EXPECT_TRUE(display->Draw([](Canvas& canvas) { canvas.Clear(Red); }));
    EXPECT_FALSE(display->Draw([](Canvas&) { ADD_FAILURE() << "nothing is damaged"; }));

    display->Damage({10, 10, 10, 10});
    display->Damage({15, 15, 10, 10});
    display->Damage({70.5f, 70.5f, 9, 9});
    // Lies wholly outside the display and adds no call.
    display->Damage({200, 0, 10, 10});
    int calls = 0;
    display->Draw([&](Canvas& canvas) {
        ++calls;
        // Half-transparent black darkens with each pass, so a spot painted twice would differ from
        // one painted once. The fill covers everything, yet only damaged parts may change.
        canvas.FillRect({0, 0, 100, 100}, Colour::Black().WithAlpha(0.5f));
    });
    // The first two areas overlap and are drawn as one; the third stands apart.
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(display->Pixels().At(17, 17), display->Pixels().At(75, 75)) << "overlapping parts are drawn once";
    EXPECT_NE(display->Pixels().At(17, 17), Red);
    EXPECT_EQ(display->Pixels().At(50, 50), Red);
}

TEST(Blurred, IsSoftAndDark) {
    Bitmap screen(200, 200);
    Canvas drawing(screen);
    drawing.Clear(Colour::Black());
    drawing.FillRect({100, 0, 100, 200}, Colour::White());
    const Bitmap soft = Blurred(screen, 21, 0.5f);
    // On the border between black and white the blur gives about 128, and the factor 0.5 halves it
    // to 64.
    EXPECT_THAT(soft.At(100, 100), IsNear(Colour{64, 64, 64}, 4));
    // At the outer edge white is only darkened to 128, so nothing black is mixed in from beyond
    // the bitmap.
    EXPECT_THAT(soft.At(199, 100), IsNear(Colour{128, 128, 128}, 2));
    EXPECT_EQ(soft.At(5, 100), Colour::Black());
}

}  // namespace
