/*
 * Plays the clicker through its handler and its screen, with the economy and the save database
 * behind them. The tests put a state in place through the saved row, the preferences or a balance,
 * then act by calls or by taps on named elements. What comes of it is read back from the handler,
 * from the money and tickets of the economy and, for the level, from the database too. A changed
 * row or preference has to be in place before the reload, clearing or reopening that is to pick it
 * up.
 */
#include <limits>

#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "core/RemoteConfigService.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Box.h"
#include "save/DatabaseService.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane;
using namespace Korvane::Tessivar::Game;
using Services::RemoteConfigService;
using Tessivar::DataBase::DatabaseService;

namespace {

class ClickerHandlerTest : public GameTest {
public:
    static ClickerHandler& Clicker() { return *Economy().ClickerHandler; }
    static DatabaseService& Save() { return Database(); }
    // Asks the database and not the handler, so a level that was raised in memory but never
    // written is noticed.
    static int SavedLevel() { return Save().ExecuteScalar<int>("SELECT LEVEL FROM CLICKER_TABLE"); }
};

TEST_F(ClickerHandlerTest, LevelFollowsWhatATapHasPaid) {
    struct Case {
        double pay;
        int savedLevel;
        int level;
        double money;
    };
    const double last = 13950.62;
    // The pay decides over the saved level: 4.1 is the income of level 2, so a saved 90 falls back
    // to 2. A pay between two incomes goes up to the next, as 5 becomes 6.72 at level 3. Only
    // above the last income does the saved level stand, as 200 does with nine times the last pay.
    for (const Case& each :
         {Case{2.5, 1, 1, 2.5}, Case{11.03, 1, 4, 11.03}, Case{4.1, 2, 2, 4.1}, Case{4.1, 90, 2, 4.1},
          Case{5, 1, 3, 6.72}, Case{last, 21, 21, last}, Case{last, 2147483647, 21, last},
          Case{last * 9, 200, 200, last * 9}, Case{2.5, -3, 1, 2.5}}) {
        SCOPED_TRACE(each.pay);
        Save().ExecuteCommand("UPDATE CLICKER_TABLE SET PAY_PER_CLICK = ?, LEVEL = ?", each.pay, each.savedLevel);
        Clicker().ReloadClickerInfo();
        EXPECT_EQ(Clicker().CurrentLevel(), each.level);
        EXPECT_EQ(SavedLevel(), each.level < 1 ? 1 : each.level);
        EXPECT_DOUBLE_EQ(Clicker().GetMoneyPerClick(), each.money);
    }
}

TEST_F(ClickerHandlerTest, LevelsAreBoughtOnlyWithMoneyAndUpToTheLast) {
    // One cent short: the purchase below leaves 4000 of 5000, so the step to level 2 costs 1000.
    Economy().SetBalance(999.99);
    Clicker().UpgradeLevel();
    EXPECT_EQ(Clicker().CurrentLevel(), 1);
    Economy().SetBalance(5000);
    EXPECT_EQ(Clicker().GetAvailableLevels(), 2);
    Clicker().UpgradeLevel();
    EXPECT_EQ(Economy().Balance, 4000);
    EXPECT_EQ(SavedLevel(), 2);

    Economy().SetBalance(1e12);
    // From level 2 the last one is 19 purchases away; the other 11 calls must neither raise the
    // level nor fail.
    for (int i = 0; i < 30; ++i)
        Clicker().UpgradeLevel();
    EXPECT_EQ(Clicker().CurrentLevel(), 21);
    EXPECT_TRUE(Clicker().IsMaxLevel());
    // The highest double stands for a price that no ordinary balance can reach.
    EXPECT_EQ(Clicker().UpgradeLevelPrice(), std::numeric_limits<double>::max());
    Wait(0.1);
    // At the last level the button can no longer be tapped, and the helper reports that by
    // throwing.
    EXPECT_ANY_THROW(Tap("upgrade"));
    EXPECT_EQ(Text("highestLevel"), "Level 21 · Max");
    // No empty band stays where the next level was.
    EXPECT_NEAR(Reveal("highestLevel").GetBox().ScreenRect().Bottom(), Reveal("bottomPanel").GetBox().ScreenRect().y,
                48);

    // The operators open more levels than there are prices.
    Preferences::SetInt(RemoteConfigService::ClickerMaxLevel, 80);
    Preferences::SetString(RemoteConfigService::ClickerIncomeValues, "1,2,3,4");
    Preferences::SetString(RemoteConfigService::ClickerUpdateLevelValues, "10,20");
    EXPECT_TRUE(Economy().ClearAllData(true));
    Economy().SetBalance(1000);
    EXPECT_EQ(Clicker().CurrentLevel(), 1);
    // Four incomes and two prices are set for 80 levels. The two prices are the limit here, since
    // 1000 would pay 10 and 20 many times over.
    EXPECT_EQ(Clicker().GetAvailableLevels(), 2);

    Preferences::SetString(RemoteConfigService::ClickerIncomeValues, "1,two,3");
    ExpectLog("clicker_income_values");
    Clicker().ReloadClickerInfo();
    // One unreadable entry makes the whole list void: the pay is the usual 2.5, not the 1 that the
    // list starts with.
    EXPECT_DOUBLE_EQ(Clicker().GetMoneyPerClick(), 2.5);
}

TEST_F(ClickerHandlerTest, ATicketIsTakenOnlyForABooster) {
    std::vector<double> earned;
    Clicker().Clicked.Subscribe([&](double money) { earned.push_back(money); });
    Clicker().BoosterOffer().Take();
    Wait(0.1);
    EXPECT_FALSE(Clicker().BoosterActive());

    Economy().SetTicketBalance(2);
    Clicker().BoosterOffer().Take();
    // The second call comes right after the first, before any time has passed, and must not cost
    // the other ticket.
    Clicker().BoosterOffer().Take();
    Wait(0.1);
    EXPECT_EQ(Economy().TicketsBalance, 1);
    Tap("clickArea");
    ASSERT_EQ(earned.size(), 1u);
    EXPECT_DOUBLE_EQ(earned[0], 2.5 * 6.49);
    // The two waits enclose the end of the booster: it still runs after some 28 seconds and is
    // over two seconds later.
    Wait(28);
    EXPECT_TRUE(Clicker().BoosterActive());
    Wait(2);
    EXPECT_FALSE(Clicker().BoosterActive());
}

TEST_F(ClickerHandlerTest, DevelopersControlsNeedAnUnlockedDevice) {
    EXPECT_ANY_THROW(Type("developerBalance", "5"));
    Preferences::SetInt("hidden_debug_unlock_v1", 1);
    // The unlocking is read when the screen is built, so the field that could not be typed into
    // before appears after reopening.
    Reopen();
    Type("developerBalance", "1234.5");
    Tap("confirmBalance");
    EXPECT_EQ(Economy().Balance, 1234.5);
    Tap("openCheatPanel");
    Wait(1);
    Tap("CheatPanelView/plusTicket");
    EXPECT_EQ(Economy().TicketsBalance, 1);
}

}  // namespace
