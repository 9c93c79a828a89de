/*
 * Checks what reloading, wiping and restarting leave of a saved game. ReloadInfo replaces the
 * business objects by new ones, and ClearAllData empties the game in memory and in the database
 * or, if the database refuses, changes nothing. The tests keep pointers to replaced objects to see
 * that nothing drives them any more.
 */
#include "core/PrefsService.h"
#include "core/economy/OwnedBusinesses.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "save/GameData.h"
#include "tests/support/EconomyTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;

namespace {

class LoadedGameTest : public EconomyTest {
public:
    LoadedGameTest() { Start(); }
};

TEST_F(LoadedGameTest, ReloadLetsTheOldBusinessesGo) {
    const auto old = Open(100);
    Open(100);
    Economy().Owned().Stop(old);
    Economy().ReloadInfo();
    EXPECT_TRUE(Economy().stoppedBusinesses.empty());
    ASSERT_EQ(Economy().GetBusinessList().size(), 2);
    EXPECT_EQ(Economy().GetBusinessList().front()->Info().Id(), old->Info().Id()) << "the oldest comes first";

    int changes = 0;
    Economy().OnBusinessesUpdated.Subscribe([&] { ++changes; });
    // The list now holds another object with the same id. The old one can still raise its event,
    // but the economy must no longer be listening.
    old->OnBusinessInfoChanged.Raise();
    EXPECT_EQ(changes, 0);
    const int ticks = old->ticks;
    Step(1);
    EXPECT_EQ(old->ticks, ticks);
}

TEST_F(LoadedGameTest, TotalIsAtLeastWhatTheBusinessesEarned) {
    savedBusinesses.push_back({1, 0, 0, 5000});
    Economy().ReloadInfo();
    EXPECT_EQ(Economy().TotalBusinessIncome, 5000);
    EXPECT_EQ(Events("stats_business_income_repaired"), 1);
    // The first reload has raised the total to 5,000, so the second finds nothing to repair and
    // sends no further event.
    Economy().ReloadInfo();
    EXPECT_EQ(Events("stats_business_income_repaired"), 1);
}

TEST_F(LoadedGameTest, WipeKeepsTicketsOnlyIfAsked) {
    for (const bool resetTicket : {false, true}) {
        const auto business = Open(100);
        Economy().SetBalance(777);
        Economy().SetTicketBalance(9);
        Economy().AddClickIncome(5);
        Prefs().SetIntValue("player_forbes_place", 3);
        int cleared = 0;
        const auto id = Economy().OnDatabaseCleared.Subscribe([&] { ++cleared; });
        EXPECT_TRUE(Economy().ClearAllData(resetTicket));
        Economy().OnDatabaseCleared.Unsubscribe(id);
        EXPECT_EQ(cleared, 1);
        EXPECT_TRUE(Economy().GetBusinessList().empty());
        const int ticks = business->ticks;
        savedBusinesses.clear();

        // A wiped business that was still being driven would tick in this time.
        Step(15);
        EXPECT_EQ(business->ticks, ticks);
        Kill();
        Start();
        EXPECT_EQ(Economy().Balance, 0);
        EXPECT_EQ(Economy().TotalClickerIncome, 0);
        EXPECT_EQ(Economy().TicketsBalance, resetTicket ? 0 : 9);
        // With the entry missing, the fallback 0 would come back, so 201 has to be a real value.
        EXPECT_EQ(Prefs().GetIntValue("player_forbes_place", 0), 201);
    }
}

TEST_F(LoadedGameTest, RefusedWipeChangesNothing) {
    Open(100);
    Economy().SetBalance(777);
    // With the connection closed the wipe cannot be written, so memory must stay as it was too.
    Database().CloseConnection();
    ExpectLog("could not be wiped");
    EXPECT_FALSE(Economy().ClearAllData(true));
    EXPECT_EQ(Economy().Balance, 777);
    EXPECT_EQ(Economy().GetBusinessList().size(), 1);
}

}  // namespace
