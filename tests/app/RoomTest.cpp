#include <utility>

#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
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

// The booster is offered once its advert has come, and pushed the payday away.
TEST_F(LittleRoomTest, FitsAgainWhenThePageGrows) {
    SceneObject& bank = ScreenManager::Instance->Open("BankBusinessView");
    for (int second = 0; second < 20; ++second) {
        Wait(1);
        ExpectFits(bank);
    }
}

TEST_F(LittleRoomTest, EarningPageLeavesTheTabsAboveTheBanner) {
    for (const auto& [seconds, end] : {std::pair(1, 1920.0f), std::pair(45, 1750.0f)}) {
        Wait(seconds);
        const SceneObject& page = GameScene::Instance->TabScreen(GameTab::Earnings);
        EXPECT_LE(page.FindBox()->MeasureHeight(Screen::Width), page.FindBox()->Height());
        EXPECT_GE(Reveal("clickIcon").GetBox().Height(), 240);
        EXPECT_EQ(Reveal("bottomPanel").GetBox().ScreenRect().Bottom(), end);
    }
}

/// The large phone, with its status bar and the line for gestures.
class MuchRoomTest : public GameTest {
protected:
    MuchRoomTest() : GameTest(1080, 2400, "en-US", {132, 63}) {}
};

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
