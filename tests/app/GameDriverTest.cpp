/*
 * Tests the means by which other tests play: reopening and killing the game, finding and tapping
 * controls by path, and the text commands of GameDriver. Some cases check what the game keeps
 * across a restart, the others what the driver does and how it refuses. GameTest starts the game,
 * so a case begins in a running one.
 */
#include "app/GameDriver.h"
#include "core/BalanceCounter.h"
#include "engine/device/Device.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/List.h"
#include "shop/IAPManager.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using Korvane::Tessivar::Game::BalanceCounter;

namespace {

class GameDriverTest : public GameTest {};

TEST_F(GameDriverTest, StartsTheGameAndKeepsItsMoney) {
    ASSERT_EQ(Scenes::Current(), 1);
    BalanceCounter::Instance->AddToBalance(1234.5);
    const double balance = BalanceCounter::Instance->Balance;
    Reopen(TimeSpan::FromHours(1));
    // There is no business here that could earn during the hour, so the balance must come back
    // exactly.
    EXPECT_DOUBLE_EQ(BalanceCounter::Instance->Balance, balance);
}

TEST_F(GameDriverTest, KilledGameKeepsWhatWasSafe) {
    BalanceCounter::Instance->AddToBalance(1234.5);
    Wait(15);
    const double balance = BalanceCounter::Instance->Balance;
    Preferences::SetInt("safe", 1);
    // The pause is what brings the preferences into safety: the key set before it survives the
    // kill, the one set after it does not.
    FrameLoop::Pause(true);
    Preferences::SetInt("lost", 1);
    KillAndReopen(TimeSpan::FromHours(1));
    EXPECT_DOUBLE_EQ(BalanceCounter::Instance->Balance, balance);
    EXPECT_TRUE(Preferences::HasKey("safe"));
    EXPECT_FALSE(Preferences::HasKey("lost"));
}

TEST_F(GameDriverTest, ScrollsToTheRowsOfAListAndDrags) {
    struct Numbers : Subscriber, ListSource {
        int GetItemCount() override { return 60; }
        void SetCell(SceneObject& cell, int index) override {
            cell.Find("number")->Get<Label>()->SetText("no. " + std::to_string(index));
            Event<>& clicked = cell.Find("take")->Get<Button>()->Clicked();
            // The list may use a cell again for another row. Without this the button would still
            // report the earlier index as well.
            clicked.Clear();
            clicked.Subscribe([this, index] { taken.push_back(index); });
        }
        std::vector<int> taken;
    } numbers;
    SceneObject& screen = Layouts::OpenText(R"(<screen><list id="rows" grow="1"><template id="row">
        <row height="200"><label id="number"/><button id="take" width="200" height="150"/></row></template></list></screen>)",
                                            Scenes::AddRoot("over all"));
    screen.SetActive(true);
    List& list = *screen.Find("rows")->Get<List>();
    list.SetSource(numbers);
    Step();

    EXPECT_EQ(Text("rows[50]/number"), "no. 50");
    // Sixty rows of 200 are far more than fit, so the driver has to scroll. A number in the
    // brackets is the row's index, other words are looked for in its text.
    Tap("rows[59]/take");
    Tap("rows[no. 23]/take");
    EXPECT_THAT(numbers.taken, testing::ElementsAre(59, 23));
    // The rows count from 0, so 59 is the last.
    EXPECT_THROW(Tap("rows[60]/take"), DriverError);

    const float before = list.Position().y;
    GameDriver({}).Run("drag rows 0 -600");
    // A drag of 600 upwards may lose up to 100 before the list follows.
    EXPECT_GT(list.Position().y, before + 500);
}

TEST_F(GameDriverTest, LeavesTheGameAndTroublesItsServices) {
    GameDriver driver({});
    const UtcTime before = Clock::UtcNow();
    driver.Run("offline; sleep 30");
    EXPECT_GE(Clock::UtcNow() - before, TimeSpan::FromHours(30));
    EXPECT_FALSE(Device::IsOnline());
    // The store has to fall silent before the start, because the new game asks it while starting.
    driver.Run("online; silence store; close; start; wait 5");
    EXPECT_TRUE(Device::IsOnline());
    EXPECT_FALSE(IAPManager::Instance->IsInitialized());
}

TEST_F(GameDriverTest, SaysWhyAPlayerCannotDoSomething) {
    EXPECT_THROW(Tap("noSuchButton"), DriverError);
    GameDriver driver({});
    EXPECT_THROW(driver.Run("jump high"), DriverError);
    // The command exists but its argument is no number, unlike the unknown word before it.
    EXPECT_THROW(driver.Run("wait long"), DriverError);
}

}  // namespace
