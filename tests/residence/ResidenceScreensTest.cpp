/*
 * Plays through the residence screens as a player would: it taps named controls, then checks the
 * texts, the visible parts and the balance. The fixture provides money, tickets for skips and a
 * start on the items screen. MoveIn buys a house, rewrites its saved rows with SQL and reloads, so
 * a test can begin in a late state without playing up to it. Go continues from the screen reached
 * before, so the order of the steps and of the GoBack calls matters.
 */
#include <gmock/gmock.h>

#include "business/framework/BusinessKind.h"
#include "business/framework/IBusiness.h"
#include "core/BalanceCounter.h"
#include "engine/ui/Button.h"
#include "platform/adverts/TestAdverts.h"
#include "residence/Residence.h"
#include "residence/ResidenceRewards.h"
#include "shell/developer/CheatsConfig.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::HasSubstr;
using enum ResourceType;

namespace {

class ResidenceScreensTest : public GameTest {
public:
    ResidenceScreensTest() {
        NoInterstitials();
        Economy().SetBalance(1e14);
        Economy().SetTicketBalance(5);
        Go({"items"});
    }

    // Looks the residence up anew, because a reload replaces it. One must be owned, as the result
    // of Owned() is dereferenced unchecked.
    static PreciousResource& Of(ResourceType type) { return Residence::Owned()->ResidenceVault().Of(type); }

    /// Opens the dearest residence after the statements have changed its rows.
    void MoveIn(std::initializer_list<const char*> statements) {
        ASSERT_TRUE(Residence::Buy(Settings::ResidenceContainer->ResidencesInfo.back()));
        for (const char* statement : statements)
            Database().ExecuteCommand(statement);
        // The statements change the database behind the loaded objects; without a reload the
        // screens would go on showing the old numbers.
        Economy().ReloadInfo();
        Wait(0.1);
        Go({"residence"});
    }
};

TEST_F(ResidenceScreensTest, TheCardLeadsFromThePurchaseOverAMoveToTheSale) {
    Go({"residence", "mansions[0]"});
    EXPECT_FALSE(IsShown("relocation"));
    Go({"foot/buy"});
    EXPECT_EQ(Text("residence/value"), "$ 500.0 million");

    Go({"residence", "buyImprovements"});
    EXPECT_TRUE(IsShown("dearerHint"));
    Go({"improvements/cell", "foot/buy", "improvements/cell"});
    EXPECT_EQ(Text("ResidenceImprovementInfoView/name"), "Swimming pool");
    EXPECT_FALSE(CanTap("foot/buy"));
    GoBack();
    GoBack();
    EXPECT_EQ(Text("purchasedImprovements"), "1 of 2 · $ 400.0 million");

    Go({"chooseResidence", "mansions[0]"});
    EXPECT_FALSE(IsShown("foot/amount")) << "there is nothing to pay for one's own house";
    EXPECT_FALSE(CanTap("noMove"));
    GoBack();
    Go({"mansions[1]"});
    // The new house costs 8 billion, plus a tenth of the 900 million put into the old one: 8,000 +
    // 90 = 8,090 million.
    EXPECT_EQ(Text("foot/amount"), "$ 8,090,000,000");
    Go({"foot/buy"});
    EXPECT_EQ(Text("cost"), "$ 8.4 billion");

    Go({"openSale"});
    // A sale brings 65 percent of the cost, improvement included: 0.65 * 8.4 billion = 5.46
    // billion.
    EXPECT_EQ(Text("foot/amount"), "$ 5,460,000,000.00");
    Go({"foot/sell"});
    EXPECT_TRUE(IsShown("residence/notPurchased"));
    EXPECT_EQ(Economy().Balance, 1e14 - 0.9e9 - 8.09e9 + 5.46e9);
}

TEST_F(ResidenceScreensTest, AHouseThatHasEverythingDoesNotUrgeToBuyMore) {
    MoveIn({"UPDATE RESIDENCE_TABLE SET IMPROVEMENT_STAGE = 14"});
    EXPECT_THAT(Text("purchasedImprovements"), testing::StartsWith("14 of 14"));
    EXPECT_FALSE(IsShown("buyImprovements"));
    Go({"soldOutImprovements"});
    EXPECT_TRUE(IsShown("ResidenceImprovementsMarketView"));
}

TEST_F(ResidenceScreensTest, ExpansionsAreSkippedByTicketOrAdvert) {
    MoveIn({});
    Go({"staff", "expand", "rewardButton"});
    EXPECT_EQ(Text("level"), "2");
    EXPECT_EQ(Economy().TicketsBalance, 4);
    GoBack();

    // Without tickets the same button has to lead to an advert; the script makes sure that one is
    // found and displayed.
    Economy().SetTicketBalance(0);
    Platform::MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    Go({"diamonds", "expand"});
    Wait(60);
    Tap("rewardButton");
    Wait(16);
    Go({"TestAdvertScreen/close"});
    EXPECT_EQ(Text("received"), "0 of 6,000,000 carats");
}

TEST_F(ResidenceScreensTest, TheShelfShowsFullBegunAndFreePlaces) {
    MoveIn({"UPDATE RESIDENCE_RESOURCE_TABLE SET CAPACITY = 1500000, AMOUNT = 700000"});
    Go({"gold"});
    EXPECT_EQ(Text("maxCapacity"), "up to 10,000,000 ingots");
    std::vector<std::string> places;
    for (const auto& place : Reveal("shelf").Children()) {
        EXPECT_LE(place->GetBox().Height(), place->GetBox().Width() + 1);
        for (const char* part : {"checked", "begun", "faint"}) {
            // A place counts by the first of its parts that shows, so it adds one entry at most.
            if (!place->Find(part)->IsShown()) continue;
            places.emplace_back(part);
            break;
        }
    }
    // A third of the capacity is 500,000. The 700,000 ingots cover one third and 200,000 of the
    // next, which matches one full, one begun and one free place.
    EXPECT_THAT(places, testing::ElementsAre("checked", "begun", "faint"));
}

TEST_F(ResidenceScreensTest, ATradeFollowsItsLimitsThePriceAndTheBalance) {
    MoveIn({});
    Go({"silver", "buy"});
    EXPECT_EQ(Text("marketDescription"), "At 5,000,000 ingots, a task unlocks more");
    EXPECT_FALSE(CanTap("form/trade"));
    Type("form/quantity", "5000000");
    Wait(0.1);
    EXPECT_EQ(Text("form/quantity"), "1000000");
    EXPECT_TRUE(CanTap("form/trade"));
    // Two and a half times the price makes the typed 1,000,000 unaffordable, and the largest trade
    // is rounded down to 2 whole ingots.
    Economy().SetBalance(Of(Silver).CurrentPrice * 2.5);
    Wait(0.1);
    EXPECT_FALSE(CanTap("form/trade"));
    Go({"form/max", "form/trade"});
    EXPECT_EQ(Text("amount"), "2 ingots");

    Go({"sell", "form/max", "form/trade"});
    EXPECT_EQ(Text("difference/text"), "+ $ 0.00 (0.00%)");
    EXPECT_FALSE(CanTap("sell"));
}

TEST_F(ResidenceScreensTest, TheTasksTakeThePlaceOfTheForm) {
    // 8 of 10 million ingots is the 80 percent mark at which the second task (index 1) takes over;
    // the high security level leaves room for the value of a full vault.
    MoveIn({"UPDATE RESIDENCE_TABLE SET SECURITY_LEVEL = 200",
            "UPDATE RESIDENCE_RESOURCE_TABLE SET CAPACITY = 1e7, AMOUNT = 8e6, CURRENT_TASK = 1"});
    Go({"gold", "buy"});
    EXPECT_FALSE(IsShown("form"));
    EXPECT_EQ(Text("task/leadTime/value"), "11 h 00 min");
    Go({"task/pay/buyButton", "rewardButton"});
    EXPECT_THAT(Text("task/description"), HasSubstr("nine cars"));
    EXPECT_FALSE(CanTap("confirm"));
    // Stands in for the nine cars. The flag is static, so it is cleared below before it can reach
    // another test.
    CheatsConfig::NoCarsForGoldVault = true;
    Wait(1.5);
    Go({"confirm"});
    CheatsConfig::NoCarsForGoldVault = false;
    EXPECT_EQ(Text("marketTitle"), "Market open up to 100%");
    Go({"form/max", "form/trade"});
    EXPECT_FALSE(CanTap("buy")) << "nothing is left to buy";
}

TEST_F(ResidenceScreensTest, RewardsAreReceivedAndPutToUse) {
    // The capacity is above the largest gold vault of 10 million, but loading holds it to that, so
    // one statement fills the three vaults.
    MoveIn({"UPDATE RESIDENCE_TABLE SET IMPROVEMENT_STAGE = 14",
            "UPDATE RESIDENCE_RESOURCE_TABLE SET CAPACITY = 4e7, AMOUNT = 4e7"});
    EXPECT_TRUE(IsShown("rewardsBadge/dot"));
    Go({"rewards", "rewards[3]", "receive"});
    EXPECT_EQ(Text("rewards[3]/detail"), "Received");
    Go({"rewards[6]", "use"});
    EXPECT_TRUE(ResidenceRewards::IsUniqueCardUsed());
    Go({"notUse"});
    EXPECT_FALSE(ResidenceRewards::IsUniqueCardUsed());
    GoBack();
    GoBack();
    EXPECT_EQ(Text("rewards/value"), "2 of 7");
    // Rewards 3 and 6 are taken already, so the dot has to stay until the last of the other five
    // is received.
    for (int reward = 0; reward < 6; ++reward) {
        if (reward == 3) continue;
        EXPECT_TRUE(IsShown("rewardsBadge/dot")) << reward;
        Go({"rewards", "rewards[" + std::to_string(reward) + "]", "receive"});
        GoBack();
    }
    EXPECT_FALSE(IsShown("rewardsBadge/dot"));
    GoBack();

    const auto shop = BusinessKind::Open(BusinessType::Shop, 0, "Maple");
    // Read before the boost, as the base for its ten percent.
    const double income = shop->GetIncome(false);
    Go({"businesses", "businessList[0]", "settings", "boostIncome"});
    EXPECT_FALSE(IsShown("boostIncome"));
    EXPECT_DOUBLE_EQ(shop->GetIncome(false), income * 1.1);
}

}  // namespace
