#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/PopupOpener.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

constexpr const char* Window =
    R"(<screen name="Window" opener="slide"><button id="inside" width="200" height="200"/></screen>)";
constexpr const char* PopupWindow = R"(<screen name="Popup" opener="popup" style="popupScreen">
    <column style="popup"><button id="inside" width="200" height="200"/></column></screen>)";

class WindowsTest : public UiTest {
public:
    WindowsTest() {
        Device::SetDataFolder(testing::TempDir() + "no-preferences");
        Preferences::Reload();
        Preferences::SetFloat("ScreenTime", 12);
        Preferences::SetString("ScreenName", "StockView");
        Scenes::AddRoot("BackButtonHandler").Add<BackButtonHandler>();
    }
    ~WindowsTest() override {
        Device::Reset();
        Preferences::Reload();
    }

    static BackButtonHandler& Windows() { return *BackButtonHandler::Instance; }
    ScreenOpener& OpenWindow(const char* xml = Window) {
        ScreenOpener& opener = *Open(xml).Get<ScreenOpener>();
        Settle();
        return opener;
    }
    /// The windows arrive, and the player sees them.
    void Settle() {
        Step(1);
        Step(1);
    }
    static int CountClicks(SceneObject& window) {
        int clicks = 0;
        Button& button = *window.GetInChildren<Button>();
        const SubscriptionId id = button.Clicked().Subscribe([&] { ++clicks; });
        Input::Tap(button.GetBox().ToScreen(button.GetBox().Area().Centre()));
        button.Clicked().Unsubscribe(id);
        return clicks;
    }
    void PressBack(Key key = Key::Back) {
        Input::KeyDown({key});
        Step();
    }
};

TEST_F(WindowsTest, OpenAndClose) {
    for (const char* xml : {Window, PopupWindow}) {
        ScreenOpener& opener = *Open(xml).Get<ScreenOpener>();
        std::vector<std::string> events;
        opener.onGetForwardEnd.Subscribe([&] { events.push_back("open"); });
        opener.onGetBackBegin.Subscribe([&] { events.push_back("closes"); });
        opener.onGetBackEnd.Subscribe([&] { events.push_back("closed"); });
        EXPECT_FALSE(Input::IsEnabled()) << "nothing takes taps while a window moves";
        Settle();
        EXPECT_TRUE(Input::IsEnabled());
        EXPECT_EQ(Windows().windowStack.Count(), 1u);
        EXPECT_EQ(CountClicks(opener.Object()), 1);

        opener.GetBack([&] { events.push_back(opener.Object().IsActive() ? "callback" : "too late"); });
        EXPECT_EQ(Windows().windowStack.Count(), 0u);
        Step(1);
        EXPECT_FALSE(opener.Object().IsActive());
        opener.GetBack();
        EXPECT_THAT(events, testing::ElementsAre("open", "closes", "callback", "closed"));
    }
}

TEST_F(WindowsTest, WindowThatLeavesTakesNoTapsWhenAnotherGaveTheInputBack) {
    ScreenOpener& first = OpenWindow();
    ScreenOpener& second = OpenWindow();
    second.GetBack();
    Step(0.15);
    first.GetBack();
    Step(0.06);
    ASSERT_FALSE(second.Object().IsActive());
    ASSERT_TRUE(first.Object().IsActive());
    ASSERT_TRUE(Input::IsEnabled());
    EXPECT_EQ(CountClicks(first.Object()), 0);
    Step(1);
    first.Activate(true);
    Settle();
    EXPECT_EQ(CountClicks(first.Object()), 1);
}

// The next tap was dropped for as long as the popup needed to leave.
TEST_F(WindowsTest, AClosedPopupKeepsNoTapFromWhatLiesBehindIt) {
    SceneObject& behind = Open(R"(<screen name="Behind"><button harmless="true" width="200" height="200"/></screen>)");
    ScreenOpener& popup = OpenWindow(PopupWindow);
    EXPECT_EQ(CountClicks(behind), 0);
    Step(1);
    popup.GetBack();
    EXPECT_EQ(CountClicks(behind), 1);
}

// The picture behind it showed the page before, as if the player had gone back.
TEST_F(WindowsTest, APopupThatComesWithAPageRisesWhenThePageHasArrived) {
    enum { Nobody, Player, Game };
    for (const int closes : {Nobody, Player, Game}) {
        ScreenOpener& page = *Open(Window).Get<ScreenOpener>();
        PopupOpener& popup = *Open(PopupWindow).Get<PopupOpener>();
        const auto isInSight = [&] { return popup.background->GetBox().Opacity() > 0; };
        Step(0.1);
        EXPECT_FALSE(isInSight());
        EXPECT_EQ(CountClicks(popup.Object()) + CountClicks(page.Object()), 0);
        if (closes == Player) PressBack();
        if (closes == Game) page.Activate(false);
        for (int frame = 0; frame < 30 && !isInSight(); ++frame)
            Step(0.01);
        EXPECT_EQ(isInSight(), closes != Player) << "the back key closes the popup, which is above the page";
        EXPECT_TRUE(closes == Game || page.GetBox().Offset().x == 0);
        Settle();
        EXPECT_EQ(CountClicks(popup.Object()), closes == Player ? 0 : 1);
        EXPECT_EQ(Windows().windowStack.Peek(), closes == Player ? &page.Object() : &popup.Object());
        Windows().HideAllWindows();
    }
}

TEST_F(WindowsTest, InputComesBackWhenAMovingWindowIsTakenAway) {
    SceneObject& hidden = Open(Window);
    hidden.SetActive(false);
    EXPECT_TRUE(Input::IsEnabled());
    SceneObject& destroyed = Open(PopupWindow);
    destroyed.Destroy();
    Step();
    EXPECT_TRUE(Input::IsEnabled());
    EXPECT_EQ(Root().Find("PopupBackground"), nullptr);
}

// An error that comes again while its popup is leaving was lost.
TEST_F(WindowsTest, WindowThatLeavesTurnsRoundWhenItIsOpenedAgain) {
    for (const char* xml : {Window, PopupWindow}) {
        ScreenOpener& opener = OpenWindow(xml);
        int calls = 0;
        opener.GetBack([&] { ++calls; });
        Step(0.1);
        opener.GetBack([&] { ++calls; });
        opener.Activate(true);
        EXPECT_EQ(calls, 2);
        Settle();
        EXPECT_TRUE(opener.Object().IsActive());
        EXPECT_EQ(Windows().windowStack.Count(), 1u);
        EXPECT_EQ(CountClicks(opener.Object()), 1);
        opener.GetBack();
        Step(1);
        EXPECT_EQ(calls, 2);
    }
}

TEST_F(WindowsTest, BottomBarGoesWhenItIsCoveredAndComesBackWhenAWindowIsHiddenBySomebodyElse) {
    ScreenOpener& opener = *Open(Window).Get<ScreenOpener>();
    Step(0.1);
    EXPECT_FALSE(Windows().CoversBottomBar()) << "it is still in sight beside the window";
    Settle();
    OpenWindow(PopupWindow);
    EXPECT_TRUE(Windows().CoversBottomBar());
    opener.Activate(false);
    EXPECT_FALSE(Windows().CoversBottomBar());
}

TEST_F(WindowsTest, SheetActsOnceForEachOpeningAndStaysOpenWhenRefused) {
    ScreenOpener& lower = OpenWindow();
    ScreenOpener& sheet = OpenWindow(PopupWindow);
    int trades = 0;
    sheet.ActOnce([] { return false; });
    for (int tap = 0; tap < 2; ++tap)
        sheet.ActOnce([&] { return ++trades > 0; });
    EXPECT_EQ(trades, 1);
    EXPECT_TRUE(lower.IsOpen());
    sheet.Activate(true);
    sheet.ActOnce([&] { return ++trades > 0; });
    EXPECT_EQ(trades, 2);
}

TEST_F(WindowsTest, BackKeyClosesTheTopWindowAndThenTheGame) {
    SceneObject& plain = Open(R"(<screen name="Plain"/>)");
    BackButtonHandler::AddToStack(plain);
    ScreenOpener& second = OpenWindow();
    ScreenOpener& third = OpenWindow();

    PressBack();
    Step(1);
    EXPECT_FALSE(third.Object().IsActive());
    EXPECT_TRUE(Windows().CoversBottomBar());
    PressBack(Key::Escape);
    Step(1);
    EXPECT_FALSE(second.Object().IsActive());
    EXPECT_FALSE(Windows().CoversBottomBar());
    PressBack();
    EXPECT_FALSE(plain.IsActive()) << "without an opener it goes at once";
    PressBack(Key::Escape);
    EXPECT_FALSE(FrameLoop::IsQuitting()) << "a desktop's window has a button for that";
    PressBack();
    EXPECT_TRUE(FrameLoop::IsQuitting());
}

TEST_F(WindowsTest, WindowThatMayNotBeClosedKeepsThoseUnderIt) {
    ScreenOpener& lower = OpenWindow();
    ScreenOpener& locked = OpenWindow();
    OpenWindow(PopupWindow);
    locked.canBeClosed = false;
    int calls = 0;
    Windows().BackAll([&] { ++calls; });
    EXPECT_EQ(calls, 1);
    Step(1);
    PressBack();
    Step(1);
    EXPECT_EQ(Windows().windowStack.Count(), 2u);
    EXPECT_TRUE(lower.Object().IsActive() && locked.Object().IsActive());
}

TEST_F(WindowsTest, TimeOnAScreenIsReported) {
    const auto reported = [this](const char* event = "time_Window") {
        return std::count_if(Messages().begin(), Messages().end(),
                             [event](const std::string& message) { return message.find(event) != std::string::npos; });
    };
    EXPECT_EQ(reported("time_StockView"), 1) << "the last screen of the run before";
    ScreenOpener& window = *Open(Window).Get<ScreenOpener>();
    Step(0.2);
    window.GetBack();
    Step(0.2);
    EXPECT_EQ(reported(), 0) << "a glance does not count";
    window.Activate(true);
    Step(3);
    EXPECT_EQ(Preferences::GetString("ScreenName"), "Window");
    window.GetBack();
    Step(1);
    EXPECT_EQ(reported(), 1);
}

}  // namespace
