#include "app/GameDriver.h"
#include "core/BalanceCounter.h"
#include "engine/scene/Scenes.h"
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

TEST_F(GameDriverTest, SaysWhyAPlayerCannotDoSomething) {
    EXPECT_THROW(Tap("noSuchButton"), DriverError);
    GameDriver driver({});
    EXPECT_THROW(driver.Run("jump high"), DriverError);
    EXPECT_THROW(driver.Run("wait long"), DriverError);
}

}  // namespace
