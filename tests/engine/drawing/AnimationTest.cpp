/*
 * Draws a small Lottie animation, first straight onto a canvas and then through players in a
 * layout. The square is present only from frame 10 of 20, so the colour of one pixel tells which
 * half is on show. Both tests write the JSON to disk first, because animations are loaded from
 * files.
 */
#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/drawing/Animation.h"
#include "engine/drawing/Canvas.h"
#include "engine/storage/Files.h"
#include "engine/ui/AnimationPlayer.h"
#include "engine/ui/Screen.h"
#include "tests/support/ServicesTest.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

/// A red square that turns up half-way.
constexpr const char* Lottie = R"({"v":"5.5.7","fr":10,"ip":0,"op":20,"w":50,"h":50,"layers":[{"ddd":0,"ind":1,"ty":1,
    "nm":"red","sr":1,"ks":{"o":{"a":0,"k":100},"r":{"a":0,"k":0},"p":{"a":0,"k":[25,25,0]},"a":{"a":0,"k":[25,25,0]},
    "s":{"a":0,"k":[100,100,100]}},"sw":50,"sh":50,"sc":"#ff0000","ip":10,"op":20,"st":0}]})";

class AnimationTest : public UiTest {};

TEST_F(AnimationTest, IsDrawnFrameByFrame) {
    const std::string file = testing::TempDir() + "animation.json";
    ASSERT_TRUE(Files::Write(file, Lottie));
    const Animation animation = Animation::FromFile(file);
    EXPECT_EQ(animation.NaturalSize(), (Size{50, 50}));
    // 20 frames at 10 a second make 2 seconds.
    EXPECT_NEAR(animation.Seconds(), 2, 0.2);
    Bitmap bitmap(100, 100);
    Canvas canvas(bitmap);
    // 0.2 seconds is about frame 2, before the square appears, so the bitmap stays clear.
    canvas.DrawAnimation(animation, animation.FrameAt(0.2f, false), {0, 0, 100, 100});
    EXPECT_EQ(bitmap.At(50, 50), Colour::Clear());
    // With looping, 3.5 seconds wraps round to 1.5, about frame 15, where the square is red.
    canvas.DrawAnimation(animation, animation.FrameAt(3.5f, true), {0, 0, 100, 100});
    EXPECT_EQ(bitmap.At(50, 50), Colour({255, 0, 0, 255}));

    ExpectLog("animation");
    // A missing file gives an empty animation and a log message instead of an exception.
    EXPECT_TRUE(Animation::FromFile(testing::TempDir() + "missing.json").IsEmpty());
}

TEST_F(AnimationTest, PlaysInALayoutWhileItIsShown) {
    const DataFolder assets;
    ASSERT_TRUE(Files::Write(assets.Path() + "/animations/red.json", Lottie));
    // Must come before Open, since the layout names its animation only as "red" and finds it in
    // this folder.
    Device::SetAssetsFolder(assets.Path());
    Open(R"(<screen fill="#000000"><animation id="once" name="red" place="start"/>
        <animation id="again" name="red" loops="true"/></screen>)");
    AnimationPlayer& once = *Find("once").Get<AnimationPlayer>();
    AnimationPlayer& again = *Find("again").Get<AnimationPlayer>();
    int ends = 0;
    once.Ended().Subscribe([&] { ++ends; });
    EXPECT_EQ(Screen::Pixels().At(25, 25), Colour());
    // 30 steps of 0.1 make 3 seconds, well past the end at 2: the first player has ended once and
    // the looping one plays on.
    for (int i = 0; i < 30; ++i)
        Step(0.1);
    EXPECT_EQ(Screen::Pixels().At(25, 25), Colour({255, 0, 0, 255}));
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(again.IsPlaying());
    again.Object().SetActive(false);
    EXPECT_FALSE(again.IsPlaying());
}

}  // namespace
