/*
 * Tests the small building blocks of the screens: toggle groups, buttons, picture loading, pooled
 * click effects, visibility of boxes and adaptation to the phone. Most tests open a short layout,
 * find components by id, tap or let frames pass with Step, and then compare state and reported
 * events. Services, device settings and pools are reached through static calls, so some tests
 * clear or reset what they have set.
 */
#include "business/screens/RandomBusinessNamesGetter.h"
#include "business/sport/SportClubType.h"
#include "clicker/ClickerEffectsHandler.h"
#include "core/DownloadService.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/tasks/Delay.h"
#include "engine/ui/Image.h"
#include "engine/ui/Particles.h"
#include "engine/ui/Screen.h"
#include "shell/phone/SafeAreaController.h"
#include "shell/phone/SessionController.h"
#include "shell/phone/SpriteLoader.h"
#include "shell/phone/TargetFramerate.h"
#include "shell/widgets/CheckGraphicView.h"
#include "shell/widgets/ImageExtensions.h"
#include "shell/widgets/InteractableButtonTextColorHandler.h"
#include "shell/widgets/PoolManager.h"
#include "shell/widgets/RectangleExtension.h"
#include "shell/widgets/SortButton.h"
#include "tests/support/ServicesTest.h"
#include "tests/support/SlowDownloads.h"
#include "tests/support/UiTest.h"

using namespace Korvane::Tessivar::Game;
using namespace Engine;
using Korvane::Services::GameServices;
using Korvane::Services::IDownloadService;
using testing::ElementsAre;

namespace {

class WidgetsTest : public UiTest {
protected:
    template <class T>
    T& Get(std::string_view id) {
        // The id must exist and carry a T, since the result is dereferenced without a check.
        return *Find(id).Get<T>();
    }
};

TEST_F(WidgetsTest, SortGroupReportsEachTapOnce) {
    SceneObject& screen = Open(R"(<screen><toggles id="sort" component="ToggleButtonGroup" gap="24">
        <toggle id="a" style="pill" text="A"/><toggle id="b" style="pill" text="B"/></toggles></screen>)");
    auto& group = Get<ToggleButtonGroup>("sort");
    std::vector<int> changes;
    group.OnSelectionChanged.Subscribe([&](int index) { changes.push_back(index); });
    EXPECT_EQ(group.CurrentSelection(), 0);
    Tap("b");
    // Hiding and showing goes round three times to reveal handlers that are added on each
    // activation: the taps on "b" below would then be reported several times each.
    for (int i = 0; i < 3; ++i) {
        screen.SetActive(false);
        screen.SetActive(true);
        Step();
    }
    // Showing the screen again returns the group to its first toggle without reporting a change.
    EXPECT_EQ(group.CurrentSelection(), 0);
    EXPECT_TRUE(Get<Toggle>("a").IsOn());
    Tap("b");
    Tap("b");
    // One report for the tap before the loop and two for those after it. The last tap hit a toggle
    // that was already on and is reported all the same.
    EXPECT_THAT(changes, ElementsAre(1, 1, 1));
    EXPECT_TRUE(Get<Toggle>("b").IsOn());
    group.ResetSelection();
    // ResetSelection switches the toggle off but leaves the index at 1.
    EXPECT_EQ(group.CurrentSelection(), 1);
    EXPECT_FALSE(Get<Toggle>("b").IsOn());
}

TEST_F(WidgetsTest, GroupWithoutSelectionStartsWithNone) {
    Open(R"(<screen><toggles id="sort" component="ToggleButtonGroup" set-allow-no-selection="true">
        <toggle id="a" style="pill" text="A"/><toggle id="b" style="pill" text="B"/></toggles></screen>)");
    // -1 stands for no selection.
    EXPECT_EQ(Get<ToggleButtonGroup>("sort").CurrentSelection(), -1);
    EXPECT_FALSE(Get<Toggle>("a").IsOn());
    Tap("a");
    // A second tap on the chosen toggle does not switch it off, even though the group may start
    // empty.
    Tap("a");
    EXPECT_TRUE(Get<Toggle>("a").IsOn());
}

TEST_F(WidgetsTest, ButtonsThatWaitOrAreChecked) {
    SceneObject& screen = Open(R"(<screen>
        <button id="buy" style="primary" text="Buy" component="InteractableButtonTextColorHandler"/>
        <button id="check" style="plain" component="CheckGraphicView"><icon id="checkedIcon" name="icon_check"/></button>
        <button id="task" style="plain" component="CheckAnimatedGraphicView"/></screen>)");
    auto& buy = Get<InteractableButtonTextColorHandler>("buy");
    int bought = 0;
    buy.onButtonClicked.Subscribe([&] { ++bought; });
    Tap("buy");
    // From here the button is waiting and ignores taps, so bought stays at 1. Hiding and showing
    // the screen does not end the wait.
    buy.SetState(true);
    Tap("buy");
    EXPECT_EQ(bought, 1);
    screen.SetActive(false);
    screen.SetActive(true);
    Step();
    Tap("buy");
    EXPECT_EQ(bought, 1);

    auto& check = Get<CheckGraphicView>("check");
    std::vector<bool> taps;
    // The handler receives the state at the time of the tap: false at first, true after SetCheck.
    // The tap itself changes nothing.
    check.OnButtonClicked.Subscribe([&](bool checked) { taps.push_back(checked); });
    Tap("check");
    check.SetCheck(true);
    Tap("check");
    EXPECT_THAT(taps, ElementsAre(false, true));
    EXPECT_EQ(check.GetText(), "");

    auto& task = Get<CheckAnimatedGraphicView>("task");
    int tasks = 0;
    task.onButtonClicked.Subscribe([&] { ++tasks; });
    // A checked task swallows taps. Of the two taps only the one after unchecking counts.
    task.SetCheck(true, 0.5);
    Tap("task");
    task.SetCheck(false, 0.5);
    Tap("task");
    EXPECT_EQ(tasks, 1);
}

// Four bytes per pixel, all 255, make opaque white; a size of 5 needs 100 bytes. The tests tell
// pictures apart by their size.
Picture MakePicture(int size) {
    const std::vector<std::uint8_t> white(static_cast<std::size_t>(size * size * 4), 255);
    return Picture::FromRgba(size, size, white);
}

// A recycled cell once showed the picture that arrived last instead of the one asked for last.
TEST_F(WidgetsTest, OnlyTheLatestPictureAskedForIsShown) {
    // Two requests for the same image are answered in reverse order. The later request must win,
    // whichever answer comes last.
    Open(R"(<screen><picture id="picture"/><spinner id="loader"/></screen>)");
    auto service = std::make_shared<SlowDownloads>();
    GameServices::Add<IDownloadService>(service);
    LoadSprite(&Get<Image>("picture"), "first", &Find("loader"));
    LoadSprite(&Get<Image>("picture"), "second", &Find("loader"));
    const Picture second = MakePicture(5);
    service->answered["second"] = second;
    StepUntil([&] { return !Find("loader").IsActive(); });
    // The outdated answer comes after the spinner has gone; the five frames give it time to do
    // harm if it were still accepted.
    service->answered["first"] = MakePicture(3);
    for (int i = 0; i < 5; ++i)
        Step();
    EXPECT_EQ(Get<Image>("picture").GetPicture(), second);

    LoadSprite(&Get<Image>("picture"), "third", &Find("loader"));
    // A new request empties the image at once, so that the old picture is not taken for the new
    // one while it loads.
    EXPECT_TRUE(Get<Image>("picture").GetPicture().IsEmpty());
    EXPECT_TRUE(Find("loader").IsActive());
    // The image goes away while its request is open. Nothing is expected afterwards: the test is
    // passed if the late answer does not touch the destroyed object.
    Find("picture").Destroy();
    Step();
    service->answered["third"] = MakePicture(3);
    for (int i = 0; i < 5; ++i)
        Step();
    // The registry of services is static and would hand this slow service to later tests.
    GameServices::Clear();
}

TEST_F(WidgetsTest, PhotosStayInTheDataFolder) {
    const DataFolder folder;
    SpriteLoader::StoreCacheSprite("photo.png", MakePicture(7));
    EXPECT_EQ(SpriteLoader::GetCacheSprite("photo.png").NaturalSize(), Size(7, 7));
    EXPECT_TRUE(SpriteLoader::GetCacheSprite("never.png").IsEmpty());
    EXPECT_TRUE(SpriteLoader::GetCacheSprite("").IsEmpty());
    // A name must be a bare file name. Parent folders, absolute paths, subfolders and backslashes
    // are refused, each with a log entry that has to be announced before the call.
    for (const char* name : {"../photo.png", "/tmp/photo.png", "folder/photo.png", "..", "..\\photo.png"}) {
        ExpectLog("is no name for a stored picture");
        SpriteLoader::StoreCacheSprite(name, MakePicture(7));
    }
}

// Opens a click area with glow, icon and a parent for the bursts, and gives the particle template
// a pool of 20. The tests reach the effects through the handler found in the opened screen.
class ClickerEffectsTest : public WidgetsTest {
protected:
    ClickerEffectsTest() {
        Open(R"(<screen component="ClickerEffectsHandler"><template id="moneyParticles">
            <particles picture="coin" life="1" width="0" height="0"/></template>
            <stack id="clickArea-holder"><button id="clickArea" height="900" pressed-scale="1">
            <picture id="clickGlow" name="coin"/><picture id="clickIcon" name="coin"/></button></stack>
            <box id="particlesParent" anchor="fill"/></screen>)");
        effects = Root().GetInChildren<ClickerEffectsHandler>();
        PoolManager::CreatePool(effects->MoneyParticles(), 20, true, 20);
    }
    // Bursts that have gone back to the pool no longer hang under this parent, so its children are
    // the running ones.
    int Bursts() { return static_cast<int>(Find("particlesParent").Children().size()); }

    ClickerEffectsHandler* effects = nullptr;
};

TEST_F(ClickerEffectsTest, BurstsAreLimitedAndUsedAgain) {
    // One tap more than the pool has room for: the 21st adds no burst.
    for (int i = 0; i < 21; ++i)
        Tap("clickArea");
    EXPECT_EQ(Bursts(), 20);
    Step();
    const SceneObject& burst = *Find("particlesParent").Children()[0];
    // The burst sits where the finger was, and Tap hits the middle of the button.
    EXPECT_EQ(burst.FindBox()->ToScreen({0, 0}), Middle("clickArea"));
    Step(0.035);
    EXPECT_NEAR(Find("clickIcon").GetBox().Scale().x, 0.924f, 0.01f);
    Step(0.1);
    EXPECT_GT(Find("clickGlow").GetBox().Opacity(), 0.9f);
    // Longer than the life="1" of the particles, so all bursts are over. The short step after it
    // lets them return to the pool, and icon and glow are back at rest.
    Step(1.1);
    Step(0.1);
    EXPECT_EQ(Bursts(), 0);
    EXPECT_EQ(Find("clickIcon").GetBox().Scale().x, 1);
    EXPECT_EQ(Find("clickGlow").GetBox().Opacity(), 0);
    Tap("clickArea");
    EXPECT_EQ(Bursts(), 1);
}

TEST_F(ClickerEffectsTest, PoolRefusesWhatItDoesNotKnow) {
    ExpectLog("already holds a pool");
    // A template can have one pool; the second is refused and the first stays in use below.
    PoolManager::CreatePool(effects->MoneyParticles(), 1, false, 0);
    ExpectLog("PoolManager couldn't find Pool for instance: clickIcon");
    // The icon was never spawned from a pool, so there is none to give it back to.
    PoolManager::Despawn(Find("clickIcon"));

    SceneObject* burst = PoolManager::Spawn(effects->MoneyParticles(), {}, 0);
    // Returned after a delay of 0.5: still active after 0.3, gone after 0.6.
    PoolManager::Despawn(*burst, 0.5);
    Step(0.3);
    EXPECT_TRUE(burst->IsActive());
    Step(0.3);
    EXPECT_FALSE(burst->IsActive());
}

TEST_F(WidgetsTest, CornersTellWhatIsInSight) {
    Open(R"(<screen><box id="box" anchor="top-left" width="200" height="200"/></screen>)");
    SceneObject& box = Find("box");
    const auto at = [&](Point offset) {
        box.GetBox().SetOffset(offset);
        return CountCornersVisibleFrom(box);
    };
    // The box is 200 wide, so at x = -300 it ends at -100, left of the screen.
    EXPECT_EQ(at({-300, 0}), 0);
    // Now it reaches from -100 to 100 both ways, and only its bottom right corner is in sight.
    EXPECT_EQ(at({-100, -100}), 1);
    EXPECT_TRUE(IsVisibleFrom(box));
    EXPECT_FALSE(IsFullyVisibleFrom(box));
    EXPECT_EQ(at({100, 100}), 4);
    // All four corners still lie on the screen, but an inactive object does not count as visible.
    box.SetActive(false);
    EXPECT_FALSE(IsVisibleFrom(box));
}

TEST_F(WidgetsTest, PhoneIsRespected) {
    Device::SetScreenSize(1080, 2400);
    Device::SetSafeArea({0, 90, 1080, 2262});
    Device::SetRefreshRates({60, 120});
    SceneObject& phone = Root().AddChild("phone");
    phone.Add<SafeAreaController>();
    phone.Add<TargetFramerate>();
    phone.Add<SessionController>();
    // The area is given as x, y, width and height, the insets as distances from the edges: 90 at
    // the top and 2400 - 90 - 2262 = 48 at the bottom.
    EXPECT_EQ(Screen::SafeArea(), (Insets{0, 90, 0, 48}));
    // The higher of the two refresh rates is chosen.
    EXPECT_EQ(Device::TargetFrameRate(), 120);
    // The form of a random UUID: the third group begins with the version 4, the fourth with 8, 9,
    // a or b.
    EXPECT_THAT(SessionController::Instance->SessionId(),
                testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));
    // The area now fills the screen. The controller notices the change by itself within one step.
    Device::SetSafeArea({0, 0, 1080, 2400});
    Step();
    EXPECT_EQ(Screen::SafeArea(), Insets());
    Device::Reset();
}

TEST_F(WidgetsTest, EveryKindOfBusinessHasNames) {
    for (const auto& [kind, name] : EnumNames(BusinessType{}))
        EXPECT_NE(RandomBusinessNamesGetter::GetRandomNameForBusiness(kind), "") << name;
    // Sport clubs have names for each sport, so the levels from 0 to SportCount - 1 are tried one
    // by one.
    for (int level = 0; level < static_cast<int>(SportCount); ++level)
        EXPECT_NE(RandomBusinessNamesGetter::GetRandomNameForBusiness(BusinessType::SportClub, level), "") << level;
}

}  // namespace
