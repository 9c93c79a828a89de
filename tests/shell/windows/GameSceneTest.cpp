/*
 * Plays through the main scene: tabs, windows above them, the back button and popups that ask,
 * tell or wait. GameTest supplies the running game; the tests act as a player would, let time pass
 * with Wait, and check visible screens, the window stack, preferences and logged calls. Waits
 * matter after opening or closing, as many checks hold only once time has passed. Much is reached
 * through static instances.
 */
#include "core/BalanceCounter.h"
#include "core/settings/ReleaseNotesContainer.h"
#include "engine/device/Device.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/ScrollView.h"
#include "save/GameData.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/ClearProgressView.h"
#include "shell/windows/ErrorWindowHandler.h"
#include "shell/windows/GameScene.h"
#include "shell/windows/InternetPopupHandler.h"
#include "shell/windows/QuestionPopup.h"
#include "shell/windows/ReleaseNotePopupView.h"
#include "tests/support/GameTest.h"

using namespace Korvane;
using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class GameSceneTest : public GameTest {
public:
    static ScreenManager& Screens() { return *ScreenManager::Instance; }
    static bool ShowsTab(GameTab tab) { return GameScene::Instance->TabScreen(tab).IsShown(); }
    static bool HasBottomBar() { return Screens().BottomPanel().IsShown(); }
};

// Exists only as a type, so that OpenScreen can be asked for a screen the scene does not have. Its
// methods have nothing to do.
class UnknownScreen : public View, public IScreen<int> {
public:
    void Open(const int& /*parameters*/) override {}
    void Close() override {}
};

// The next start reported the last closed window a second time.
TEST_F(GameSceneTest, TheScreenThatIsKeptForTheNextStartIsTheOneInFront) {
    // Reads the preference afresh on each call, so it always tells the present value.
    const auto kept = [] { return Preferences::GetString("ScreenName"); };
    const std::string earnings = GameScene::Instance->TabScreen(GameTab::Earnings).Name();
    EXPECT_EQ(kept(), earnings);
    Open("ClearProgressView");
    Wait(1);
    EXPECT_EQ(kept(), "ClearProgressView");
    Back();
    EXPECT_EQ(kept(), earnings);
    Tap("profile");
    const std::string profile = GameScene::Instance->TabScreen(GameTab::Profile).Name();
    EXPECT_EQ(kept(), profile);
    // The time belongs to the screen in front and starts anew with it, although more than a second
    // has passed since the scene began.
    EXPECT_LT(Preferences::GetFloat("ScreenTime"), 1);
    Wait(1);
    Reopen();
    // One report per screen in the whole test, counted after the game has been started again: the
    // window closed long before is not told a second time.
    for (const std::string& screen : {std::string("ClearProgressView"), profile})
        EXPECT_THAT(Calls("firebase", "time_" + screen), testing::SizeIs(1)) << screen;
}

TEST_F(GameSceneTest, TabsWindowsAndTheWayBack) {
    EXPECT_TRUE(ShowsTab(GameTab::Earnings));
    Tap("profile");
    EXPECT_TRUE(ShowsTab(GameTab::Profile));
    EXPECT_FALSE(ShowsTab(GameTab::Earnings));

    // A window covers the bottom bar and gives it back.
    Open("ClearProgressView");
    EXPECT_FALSE(HasBottomBar());
    Tap("back");
    Wait(1);
    EXPECT_TRUE(HasBottomBar());
    EXPECT_TRUE(ShowsTab(GameTab::Profile));

    // The open tab closes what lies over it, and only that.
    Screens().Show<ErrorWindowHandler>();
    Screens().Show<ClearProgressView>();
    Wait(1);
    // The tab is already selected; choosing it again closes both windows. The one entry left on
    // the stack is the profile tab itself.
    GameScene::Instance->SelectTab(GameTab::Profile);
    Wait(1);
    EXPECT_TRUE(ShowsTab(GameTab::Profile));
    EXPECT_EQ(BackButtonHandler::Instance->windowStack.Count(), 1u);
    EXPECT_TRUE(HasBottomBar());

    // From another tab the way back leads to Earnings, and from Earnings out of the game.
    Back();
    EXPECT_TRUE(ShowsTab(GameTab::Earnings));
    EXPECT_TRUE(GameScene::Instance->TabToggle(GameTab::Earnings).IsOn());
    Back();
    EXPECT_TRUE(FrameLoop::IsQuitting());

    ExpectLog("Screen of type UnknownScreen not found!");
    Screens().OpenScreen<UnknownScreen>(1);
}

TEST_F(GameSceneTest, AWindowBeginsAtItsTopAndKeepsItsPlaceUnderAnother) {
    Open("ITEmployeesView");
    ScrollView& scroll = *Reveal("staff").Get<ScrollView>();
    scroll.SetPosition({0, 500});
    // Covering the window and uncovering it leaves the scroll position at 500. Only closing the
    // window itself and opening it again brings it to the top.
    Open("ClearProgressView");
    Back();
    EXPECT_EQ(scroll.Position().y, 500);
    Back();
    Open("ITEmployeesView");
    EXPECT_EQ(scroll.Position().y, 0);
}

TEST_F(GameSceneTest, AMarketOpensWhereThePlayerLeftItUnlessItIsSortedAnew) {
    // Scrolls the list to 500, leaves the screen, opens it again and returns the position found.
    // The screen must already be open when this is called.
    const auto placeAfterReopening = [this](std::string_view screen, std::string_view list) {
        Reveal(list).Get<ScrollView>()->SetPosition({0, 500});
        GoBack();
        Open(screen);
        return Reveal(list).Get<ScrollView>()->Position().y;
    };
    Open("IslandsView");
    EXPECT_EQ(placeAfterReopening("IslandsView", "forSale"), 500);
    GoBack();
    Open("RealEstateMarketView");
    EXPECT_EQ(placeAfterReopening("RealEstateMarketView", "buildings"), 500);
    // Sorting changes what stands at each place, so the old position means nothing and the list
    // jumps to its top.
    Tap("dearFirst");
    Wait(1);
    EXPECT_EQ(Reveal("buildings").Get<ScrollView>()->Position().y, 0);
    EXPECT_EQ(placeAfterReopening("RealEstateMarketView", "buildings"), 0) << "the cheapest come first again";
}

TEST_F(GameSceneTest, AScrollViewIsResetByTheWindowsThatItNames) {
    // The box of 9000 gives the scroll view enough room to stand at 500. The attribute names two
    // windows, separated by a space.
    SceneObject& screen = Layouts::OpenText(R"(<screen>
        <scroll grow="1" component="ScrollResetter" set-reset-with="QuestionPopup ClearProgressView"><box height="9000"/></scroll>
    </screen>)",
                                            Screens().Object(), "Long.xml");
    screen.SetActive(true);
    Wait(1);
    ScrollView& scroll = *screen.GetInChildren<ScrollView>();
    scroll.SetPosition({0, 500});
    // This window is not among those named, so the position survives; the next one is and resets
    // it.
    Open("ErrorWindowHandler");
    EXPECT_EQ(scroll.Position().y, 500);
    Open("ClearProgressView");
    EXPECT_EQ(scroll.Position().y, 0);
}

TEST_F(GameSceneTest, AStandInTakesThePlaceOfTheTopWindowOnTheStack) {
    SceneObject& standIn =
        Layouts::OpenText(R"(<screen component="ShowStackHandler"/>)", Screens().Object(), "StandIn.xml");
    Tap("profile");
    Open("ClearProgressView");
    standIn.SetActive(true);
    EXPECT_EQ(BackButtonHandler::Instance->windowStack.Count(), 2u);
    Back();
    EXPECT_FALSE(standIn.IsActive());
    EXPECT_TRUE(ShowsTab(GameTab::Profile));
    EXPECT_EQ(BackButtonHandler::Instance->windowStack.Count(), 1u);
}

TEST_F(GameSceneTest, ProgressIsWipedOnlyAfterTheWait) {
    BalanceCounter& economy = *BalanceCounter::Instance;
    // The first round leaves the tickets' switch as it is and keeps them; the second taps it and
    // loses them. Both balances are set anew, because the round before has wiped them.
    for (const bool keepsTickets : {true, false}) {
        economy.SetBalance(5000);
        economy.SetTicketBalance(7);
        Open("ClearProgressView");
        EXPECT_EQ(Text("keepTicketsText"), "Keep my tickets (7)");
        // This tap comes too early and must change nothing. Only after the wait does the same
        // button wipe the progress.
        Tap("confirm");
        EXPECT_EQ(economy.Balance, 5000);
        Wait(10);
        if (!keepsTickets) Tap("keepTickets");
        Tap("confirm");
        Wait(1);
        EXPECT_LT(economy.Balance, 5000);
        EXPECT_EQ(economy.TicketsBalance, keepsTickets ? 7 : 0);
        EXPECT_TRUE(HasBottomBar());
    }
}

TEST_F(GameSceneTest, QuestionGetsExactlyOneAnswer) {
    std::string answers;
    const auto ask = [&] {
        QuestionPopup::Ask(
            {.title = "Sell?", .yes = "Sell", .onYes = [&] { answers += "yes "; }, .onNo = [&] { answers += "no "; }});
        Wait(1);
    };
    ask();
    Tap("yes");
    Wait(1);
    ask();
    Tap("no");
    Wait(1);
    // The second question is asked while the first is still open, which answers the first with no.
    // Back then answers the second with no as well, so the four questions give "yes no no no ".
    ask();
    ask();
    Back();
    EXPECT_EQ(answers, "yes no no no ");
    EXPECT_FALSE(IsShown("QuestionPopup"));
}

TEST_F(GameSceneTest, ReleaseNotesTellOnceWhatIsNew) {
    auto& notes = const_cast<ReleaseNotesContainer&>(*Settings::ReleaseNotesContainer).releaseNotes;
    ASSERT_FALSE(notes.empty());
    EXPECT_EQ(notes.front().Version, Device::Version());
    // Version 5 is the newest, 4 has not been shown and 3 is marked as shown below. The popup for
    // 5 therefore joins the texts of 5 and 4, "Got it" and "Keep playing", and leaves out 3.
    notes = {{"5", "no_internet", "understood"}, {"4", "close", "play_on"}, {"3", "close", "close"}};
    GameData::SetReleaseNoteWasShown("3", true);
    auto& popup = Screens().GetScreen<ReleaseNotePopupView>();
    // A first login with an older version marks a player to whom there is something new to tell.
    Preferences::SetString("first_login_version", "3");
    EXPECT_TRUE(popup.TryOpen(notes[0]));
    Wait(1);
    EXPECT_EQ(Text("ReleaseNotePopupView/version"), "Version 5");
    EXPECT_EQ(Text("ReleaseNotePopupView/description"), "Got it\nKeep playing");
    Back();
    EXPECT_FALSE(popup.TryOpen(notes[0]));

    // The mark is taken back, so that the refusal below can come only from the first login with
    // the present version. The note is still marked as shown, and will not turn up later.
    GameData::SetReleaseNoteWasShown("5", false);
    Preferences::SetString("first_login_version", Device::Version());
    EXPECT_FALSE(popup.TryOpen(notes[0])) << "a new player knows no older version";
    EXPECT_TRUE(GameData::GetReleaseNoteWasShown("5"));
}

TEST_F(GameSceneTest, DownloadPopupFollowsTheDownload) {
    auto& service = *Services::GameServices::Get<Services::IDownloadService>();
    auto& popup = Screens().GetScreen<InternetPopupHandler>();
    // With everything downloaded the popup still stays for a moment: open after 1.4 seconds,
    // closed by 2.4.
    service.IsDownloaded = true;
    popup.ShowPopup();
    Wait(1.4);
    EXPECT_TRUE(popup.Object().IsActive()) << "the bar is seen";
    Wait(1);
    EXPECT_FALSE(popup.Object().IsActive());

    service.IsDownloaded = false;
    // The flags of the service are set by hand to play a download that runs without progress. The
    // player may close the popup meanwhile and open it again.
    service.IsDownloading = true;
    popup.ShowPopup();
    Wait(1);
    EXPECT_EQ(Text("progressText"), "0.00%");
    Tap("InternetPopupHandler/close");
    Wait(1);
    EXPECT_FALSE(popup.Object().IsActive());
    popup.ShowPopup();
    Wait(1);
    // The open popup notices the failure by itself and changes its title.
    service.IsFailed = true;
    Wait(1);
    EXPECT_EQ(Text("InternetPopupHandler/title"), "No connection");
    service.IsDownloading = false;
    Tap("retry");
    Wait(3);
    EXPECT_FALSE(popup.Object().IsActive()) << "a run that had ended begins anew";
}

}  // namespace
