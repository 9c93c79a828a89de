#include "app/GameDriver.h"
#include "core/BalanceCounter.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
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
    EXPECT_DOUBLE_EQ(BalanceCounter::Instance->Balance, balance);
}

TEST_F(GameDriverTest, KilledGameKeepsWhatWasSafe) {
    BalanceCounter::Instance->AddToBalance(1234.5);
    Wait(15);
    const double balance = BalanceCounter::Instance->Balance;
    Preferences::SetInt("safe", 1);
    FrameLoop::Pause(true);
    Preferences::SetInt("lost", 1);
    KillAndReopen(TimeSpan::FromHours(1));
    EXPECT_DOUBLE_EQ(BalanceCounter::Instance->Balance, balance);
    EXPECT_TRUE(Preferences::HasKey("safe"));
    EXPECT_FALSE(Preferences::HasKey("lost"));
}

TEST_F(GameDriverTest, SaysWhyAPlayerCannotDoSomething) {
    EXPECT_THROW(Tap("noSuchButton"), DriverError);
    GameDriver driver({});
    EXPECT_THROW(driver.Run("jump high"), DriverError);
    EXPECT_THROW(driver.Run("wait long"), DriverError);
}

}  // namespace
