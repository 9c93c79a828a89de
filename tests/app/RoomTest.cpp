/*
 * Opens pages of the running game on phones of several sizes and measures whether what matters can
 * be seen. Some tests name a few pages and compare the boxes of their contents with the room there
 * is. The parameterised one walks the object tree of nearly every screen, once for each pair of
 * phone and language, and collects the buttons that a player would miss. Pages need time to lay
 * themselves out after they open, so waits or steps come before each measurement, and each page is
 * left again before the next one opens.
 */
#include <algorithm>
#include <iterator>
#include <tuple>
#include <utility>

#include "engine/device/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/List.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "save/Connection.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/RewardButtonView.h"
#include "shell/phone/BannerController.h"
#include "shell/widgets/FittingPage.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/GameScene.h"
#include "shell/windows/ScreenManager.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

/// The small phone, with its status bar and three buttons.
class LittleRoomTest : public GameTest {
protected:
    LittleRoomTest() : GameTest(720, 1280, "de-DE", {48, 96}) {}

    // Measures the first scroll view under the screen, and a screen without one can't be passed,
    // as the result of the search is dereferenced at once. Content no taller than its view means
    // that nothing has to be scrolled.
    static void ExpectFits(const SceneObject& screen) {
        const ScrollView& page = *screen.GetInChildren<ScrollView>();
        EXPECT_LE(page.Content().GetBox().Height(), page.GetBox().Height());
    }
};

// The pictures kept their room, and the last facts lay hidden behind the foot.
TEST_F(LittleRoomTest, PicturesGiveWayToFacts) {
    for (const char* name : {"OilGasBusinessView", "NewWellsView", "CarInfoView", "ITBusinessView", "FleetBusinessView",
                             "CarDealerBusinessView"}) {
        SCOPED_TRACE(name);
        SceneObject& screen = ScreenManager::Instance->Open(name);
        Wait(1);
        ExpectFits(screen);
        BackButtonHandler::Instance->BackAll();
        Wait(1);
    }
}

// The text lay across it as soon as support offered itself.
TEST_F(LittleRoomTest, AFailedStartLeavesTheNameOfTheGameFree) {
    // The game's own connection is closed first, because the next line writes to the same file
    // through a second one. That one is a temporary and is gone at the end of its statement,
    // before the game opens again and finds tables with version 0.
    Database().CloseConnection();
    Korvane::Tessivar::DataBase::Connection(Device::DataFolder() + "/main.db").Run("PRAGMA user_version = 0");
    AllowLog("it holds tables but no version");
    Reopen();
    Wait(25);
    // Looks the object up at each call, since the tap on startAnew changes the page between the
    // measurements. A smaller y is higher on the screen.
    const auto top = [this](const char* id) { return Reveal(id).GetBox().ScreenRect().y; };
    EXPECT_LT(top("problemRoom[]"), top("problem"));
    Tap("startAnew");
    EXPECT_LT(top("problemRoom[]"), top("question"));
}

// The booster is offered once its advert has come, and pushed the payday away.
TEST_F(LittleRoomTest, FitsAgainWhenThePageGrows) {
    SceneObject& bank = ScreenManager::Instance->Open("BankBusinessView");
    // Measures after each of twenty seconds and not just at the end, so that a page which
    // overflows only for a moment while the offer arrives fails too.
    for (int second = 0; second < 20; ++second) {
        Wait(1);
        ExpectFits(bank);
    }
}

TEST_F(LittleRoomTest, EarningPageLeavesTheTabsAboveTheBanner) {
    // The waits add up: the second measurement comes 46 seconds after the first wait began. By
    // then the bottom panel has moved up by 170, from 1920 to 1750, and the earnings page must
    // still fit with its icon at least 240 high.
    for (const auto& [seconds, end] : {std::pair(1, 1920.0f), std::pair(45, 1750.0f)}) {
        Wait(seconds);
        const SceneObject& page = GameScene::Instance->TabScreen(GameTab::Earnings);
        EXPECT_LE(page.FindBox()->MeasureHeight(Screen::Width), page.FindBox()->Height());
        EXPECT_GE(Reveal("clickIcon").GetBox().Height(), 240);
        EXPECT_EQ(Reveal("bottomPanel").GetBox().ScreenRect().Bottom(), end);
    }
}

// The name becomes part of the name of the test, so it may hold only letters, digits and
// underscores.
struct Room {
    const char* name;
    int width;
    int height;
    GameTest::Bars bars;
    bool hasBanner;
};

/// What a player doesn't know of when a page opens: buttons behind its end and, where it scrolls, offers out of sight
/// while nothing that is cut in two tells him that the page goes on. On a page that fits its phone each button counts.
class Unseen {
public:
    std::vector<std::string> buttons;

    /// `end` is where the phone's bar or the banner begins.
    Unseen(const SceneObject& screen, float end) { Visit(screen, end); }

private:
    /// Less is no hint.
    static constexpr float Sliver = 6;

    // What one scrolling page gathers during its walk. Its buttons are judged only after the walk,
    // because the control that is cut in two may come later in the tree than the buttons it
    // excuses.
    struct Scrolled {
        float end = 0;
        bool fits = false;
        bool isCut = false;
        std::vector<std::string> buttons;
    };

    // Walks down until it meets a scroll view, which is then judged as a page of its own. Inactive
    // objects and lists are left out with everything below them.
    void Visit(const SceneObject& object, float end) {
        if (!object.IsActive() || object.Get<List>()) return;
        const Rect place = object.FindBox()->ScreenRect();
        if (object.Get<ScrollView>()) {
            // The page ends at whichever comes first, its own lower edge or the end of the room on
            // the phone, so a view that reaches under the banner is measured down to the banner
            // only.
            Scrolled page{.end = std::min(end, place.Bottom()), .fits = object.Get<FittingPage>() != nullptr};
            VisitScrolled(object, page);
            if (!page.isCut) std::ranges::copy(page.buttons, std::back_inserter(buttons));
            return;
        }
        // Outside a scroll view nothing can bring a button into sight, so each one counts. Half a
        // unit is allowed for rounding.
        if (object.Get<Button>() && place.Bottom() > end + 0.5f) buttons.push_back(object.Name());
        for (const auto& child : object.Children())
            Visit(*child, end);
    }

    static void VisitScrolled(const SceneObject& object, Scrolled& page) {
        if (!object.IsActive()) return;
        const Rect place = object.FindBox()->ScreenRect();
        const bool isButton = object.Get<Button>() != nullptr;
        // A page with a FittingPage should need no scrolling, so each of its buttons counts. On
        // others only purchases and rewards do, as a player expects to scroll for the rest.
        const bool counts = page.fits ? isButton : object.Get<BuyButtonView>() || object.Get<RewardButtonView>();
        if (counts && place.Bottom() > page.end + 0.5f) page.buttons.push_back(object.Name());
        // A button or label is a hint if more than 6 units of it lie on both sides of the end.
        // With the end at 1750, one from 1740 to 1760 is cut, but one from 1746 to 1800 shows only
        // 4 and is no hint.
        page.isCut = page.isCut || ((isButton || object.Get<Label>()) && place.y < page.end - Sliver &&
                                    place.Bottom() > page.end + Sliver);
        for (const auto& child : object.Children())
            VisitScrolled(*child, page);
    }
};

class EveryRoomTest : public GameTest, public testing::WithParamInterface<std::tuple<Room, const char*>> {
protected:
    // Takes the pair apart for the constructor below. GetParam returns a reference to a parameter
    // that outlives the test, which is why _room may be a reference.
    EveryRoomTest() : EveryRoomTest(std::get<Room>(GetParam()), std::get<const char*>(GetParam())) {}

    EveryRoomTest(const Room& room, const char* language)
        : GameTest(room.width, room.height, language, room.bars), _room(room) {
        Economy().SetTicketBalance(1234);
        // Must come before the wait, in which the banner would otherwise appear.
        if (!room.hasBanner) BannerController::Instance->SetAds(nullptr);
        Wait(45);
    }

    const Room& _room;
};

// Offers were gone without a trace, and buttons lay under the advert.
TEST_P(EveryRoomTest, OffersAreInSight) {
    // Counted from the top of the screen: the phone's lower bar is taken off, and the banner's
    // height too where this room has one.
    const float end =
        Screen::GetSize().height - Screen::SafeArea().bottom - (_room.hasBanner ? BannerController::Offset : 0);
    for (const std::string& name : Layouts::Screens()) {
        // Closing a business stands at the end of its settings.
        if (name == "Gallery" || name == "BusinessSettingsView") continue;
        SceneObject& screen = ScreenManager::Instance->Open(name);
        for (int i = 0; i < 3; ++i)
            Step(1);
        EXPECT_THAT(Unseen(screen, end).buttons, testing::IsEmpty()) << name;
        BackButtonHandler::Instance->BackAll();
        Step(1);
        Step(1);
    }
}

INSTANTIATE_TEST_SUITE_P(Phones, EveryRoomTest,
                         testing::Combine(testing::Values(Room{"Small", 720, 1280, {48, 96}, false},
                                                          Room{"SmallWithBanner", 720, 1280, {48, 96}, true},
                                                          Room{"Old", 1080, 1920, {72, 126}, false},
                                                          Room{"OldWithBanner", 1080, 1920, {72, 126}, true},
                                                          Room{"Middle", 1080, 2160, {72, 126}, false},
                                                          Room{"MiddleWithBanner", 1080, 2160, {72, 126}, true},
                                                          Room{"Narrow", 720, 1600, {48, 96}, false},
                                                          Room{"NarrowWithBanner", 720, 1600, {48, 96}, true}),
                                          testing::Values("de-DE", "ru-RU")),
                         [](const auto& each) {
                             // Takes the first two letters of the language, as the hyphen isn't
                             // allowed in a test name: Small with de-DE becomes Smallde.
                             return std::string(std::get<Room>(each.param).name) +
                                    std::string(std::get<const char*>(each.param), 2);
                         });

/// The large phone, with its status bar and the line for gestures.
class MuchRoomTest : public GameTest {
protected:
    MuchRoomTest() : GameTest(1080, 2400, "en-US", {132, 63}) {}
};

// With room to spare the bank shows its roomy variant instead of the tight one, and a plot of the
// factory stays near a square: one 300 wide may be 210 to 390 high.
TEST_F(MuchRoomTest, PicturesAreLargeAndPlotsNoSlabs) {
    Wait(45);
    SceneObject& bank = ScreenManager::Instance->Open("BankBusinessView");
    Wait(1);
    EXPECT_TRUE(bank.Find("roomy[]")->IsShown());
    EXPECT_FALSE(bank.Find("tight[]")->IsShown());

    SceneObject& factory = ScreenManager::Instance->Open("FactoryBusinessView");
    Wait(1);
    const Box& plot = factory.Find("mine")->GetBox();
    EXPECT_NEAR(plot.Height() / plot.Width(), 1, 0.3);
}

}  // namespace
