#include "engine/ui/ScrollView.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/ScreenManager.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

/// The small phone, with the banner.
class LittleRoomTest : public GameTest {
protected:
    LittleRoomTest() : GameTest(720, 1280, "de-DE") { Wait(45); }
};

// The pictures kept their room, and the last facts lay hidden behind the foot.
TEST_F(LittleRoomTest, PicturesGiveWayToFacts) {
    for (const char* name :
         {"OilGasBusinessView", "NewWellsView", "CarInfoView", "BankBusinessView", "ITBusinessView"}) {
        SCOPED_TRACE(name);
        SceneObject& screen = ScreenManager::Instance->Open(name);
        Wait(1);
        ASSERT_EQ(screen.GetBox().Height(), 1750);
        ScrollView& page = *screen.GetInChildren<ScrollView>();
        EXPECT_LE(page.Content().GetBox().Height(), page.GetBox().Height());
        BackButtonHandler::Instance->BackAll();
        Wait(1);
    }
}

using MuchRoomTest = GameTest;

TEST_F(MuchRoomTest, PicturesAreLargeAndPlotsNoSlabs) {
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
