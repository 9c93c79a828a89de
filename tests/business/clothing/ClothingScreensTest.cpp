/*
 * Drives the clothing brand's screens as a player would, tapping elements by their path and
 * reading their texts, and compares the result with the business beneath. A test buys a brand,
 * opens its screen and usually goes from the trends through the four choices to the budget and the
 * launch, or starts from a saved amount of experience. A restart loads the business anew from the
 * database, so the screen has to be opened again after it.
 */
#include <gmock/gmock.h>

#include "business/clothing/screens/ClothingBrandView.h"
#include "engine/ui/InputField.h"
#include "possessions/Items.h"
#include "tests/business/BusinessScreenTest.h"
#include "tests/business/clothing/ClothingBrands.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class ClothingScreensTest : public BusinessScreenTest {
public:
    ClothingScreensTest() { Economy().SetBalance(1e9); }

    void OpenBrand() {
        ScreenManager::Instance->GetScreen<ClothingBrandView>().Open(OwnedClothingBrand());
        Wait(2);
    }
    void TapAll(std::initializer_list<const char*> ids) {
        for (const char* id : ids)
            Press(id);
    }
    void OpenFirstTrend() { TapAll({"openTrends", "slot1/available", "launchBlock/buy"}); }
    void TypeBudget(const char* text) {
        Reveal("inputField").Get<InputField>()->SetText("");
        Type("inputField", text);
    }
    void SetCareer(const char* change) {
        // The row is changed beneath the running game, which reads it only when it loads; without
        // the restart the screens would still show the old career.
        Database().ExecuteCommand(change);
        KillAndReopen();
    }
};

TEST_F(ClothingScreensTest, StagesGiveWayToTheFashionLine) {
    const auto brand = OwnClothingBrand(4);
    OpenBrand();
    EXPECT_TRUE(IsShown("collectionsTeaser"));
    EXPECT_FALSE(IsShown("openTrends"));
    Tap("nextStage/invest");
    Wait(63);
    EXPECT_EQ(Text("collectionsNumber"), "× 0");
    EXPECT_EQ(Text("level/progressText"), "0/150");
    EXPECT_EQ(brand->GetNotifyInfo(), (NotifyInfo{true, 1, false})) << "no longer new, but an offer is affordable";
}

TEST_F(ClothingScreensTest, CollectionIsDesignedWithTheExpertAndLaunched) {
    const auto brand = OwnClothingBrand();
    Economy().SetTicketBalance(2);
    OpenBrand();
    OpenFirstTrend();
    TapAll({"style/retro", "style/expert", "material/exclusive", "pricing/low"});
    EXPECT_EQ(Economy().TicketsBalance, 1);
    EXPECT_FALSE(IsShown("style/expert"));
    EXPECT_FALSE(CanTap("style/retro"));
    EXPECT_FALSE(CanTap("nextButton"));
    TapAll({"audience/middle", "nextButton"});
    EXPECT_FALSE(CanTap("launchButton")) << "no budget is named yet";

    // Two billion cover the 1,000,000,001, so that this one fails by the highest budget alone.
    // 9,999,999,999 breaks both limits, and the lack of money is what the player is told.
    Economy().SetBalance(2e9);
    const std::pair<const char*, const char*> refusals[] = {{"7", "Below the lowest budget"},
                                                            {"1000000001", "Above the highest budget"},
                                                            {"9999999999", "Not enough money"}};
    for (const auto& [typed, warning] : refusals) {
        TypeBudget(typed);
        EXPECT_EQ(Text("warning"), warning);
        EXPECT_FALSE(CanTap("launchButton"));
    }
    TypeBudget("much");
    EXPECT_EQ(Reveal("inputField").Get<InputField>()->Number(), brand->GetOffer(1)->BudgetMin) << "left empty";
    TypeBudget("10000000");
    TapAll({"launchButton"});
    ASSERT_EQ(brand->GetCollections().size(), 1u);
    // The four shares make 0.044, or 440,000 an hour. Over 48 hours that is 21.12 million; less 9
    // % tax and the budget of 10 million, about 9.2 million are left as profit.
    EXPECT_NEAR(brand->GetCollectionsIncome(), 1e7 * (0.023 + 0.011 - 0.005 + 0.015), 0.01);
    EXPECT_EQ(Text("style/selectedText"), "Glam");
    EXPECT_EQ(Text("pricing/bestText"), "High");
    EXPECT_THAT(Text("profit"), HasSubstr("9.2")) << "48 hours bring 21.1 million, of which 9 % are tax";

    NoInterstitials();
    TapAll({"done", "openCollections"});
    EXPECT_EQ(Interstitials("InterstitialBusBrandStartCollection"), 1);
    EXPECT_EQ(Text("collections[0]/nameText"), "Polar Lights");
    // A moment of the collection's 48 hours, and below of the slot's 8, has gone by since the
    // launch.
    EXPECT_EQ(Text("collections[0]/timeText"), "47 h 59 min");
    Back();
    TapAll({"openTrends"});
    EXPECT_THAT(Text("slot1/timeLeft"), testing::StartsWith("7 h 59 min"));
}

// The ticket was lost with the back key.
TEST_F(ClothingScreensTest, WhatTheExpertChoseStaysWithItsOffer) {
    const auto brand = OwnClothingBrand();
    Economy().SetTicketBalance(1);
    OpenBrand();
    OpenFirstTrend();
    ClothingCollectionInfo next = brand->GetOffer(1).value();
    // The same offer under another id. What the expert chose is kept for the id, so it must not
    // pass to the offer that follows in the slot.
    ++next.Id;
    TapAll({"style/expert", "material/exclusive"});
    KillAndReopen();
    OpenBrand();
    OpenFirstTrend();
    EXPECT_FALSE(IsShown("style/expert") || CanTap("style/retro"));
    EXPECT_TRUE(CanTap("material/budget"));
    EXPECT_FALSE(ClothingBrandCollection(next).IsSelectedBest(CollectionParameters::Style)) << "the slot's next offer";
}

TEST_F(ClothingScreensTest, RefusedLaunchShowsNoResult) {
    const auto brand = OwnClothingBrand();
    OpenBrand();
    OpenFirstTrend();
    TapAll({"style/glam", "material/premium", "pricing/high", "audience/middle", "nextButton", "max"});
    // A launch from the same slot goes through while the screen still shows its budget page, so
    // the one tapped there is refused by the business.
    ClothingBrandCollection other(brand->GetOffer(1).value());
    for (const CollectionParameters parameter : AllCollectionParameters)
        other.SelectRight(parameter);
    ASSERT_TRUE(brand->StartCollection(other));
    TapAll({"launchButton"});
    EXPECT_FALSE(IsShown("verdict"));
    EXPECT_EQ(brand->GetCollections().size(), 1u);
}

TEST_F(ClothingScreensTest, RewardOfALaunchWaitsForItsResult) {
    OwnClothingBrand();
    // Not yet enough for level 4; the experience of the launch carries it over. The reward is then
    // due while the result is still on screen.
    SetCareer("UPDATE CLOTHING_BRAND_LEVEL_TABLE SET EXPERIENCE = 925");
    OpenBrand();
    OpenFirstTrend();
    TapAll({"style/glam", "material/premium", "pricing/high", "audience/middle", "nextButton", "max", "launchButton"});
    Wait(2);
    EXPECT_EQ(Text("verdict"), "A perfect collection");
    EXPECT_FALSE(IsShown("collect"));
    TapAll({"done"});
    Wait(2);
    EXPECT_EQ(Text("levelText"), "Level 4");
}

TEST_F(ClothingScreensTest, RewardsComeOneAfterAnotherAndTheBackKeyLosesNone) {
    OwnClothingBrand();
    SetCareer("UPDATE CLOTHING_BRAND_LEVEL_TABLE SET EXPERIENCE = 99999");
    OpenBrand();
    for (const int level : {4, 7, 10, 15, 25}) {
        EXPECT_EQ(Text("levelText"), "Level " + std::to_string(level));
        // The back key leaves a reward due. The car of level 7 then comes along when level 10 is
        // collected, but nothing follows level 25, so its aircraft waits until the brand is opened
        // again.
        if (level == 7 || level == 25)
            Back();
        else
            Tap("collect");
        Wait(3);
    }
    EXPECT_FALSE(IsShown("collect"));
    EXPECT_EQ(Items::Instance().GetOwnedCars().size(), 2u);
    EXPECT_THAT(Items::Instance().GetOwnedAircrafts(), IsEmpty());

    Reopen();
    OpenBrand();
    EXPECT_EQ(Text("rewardText"), "Glamour King");
    TapAll({"collect", "openProfile", "openLevels"});
    EXPECT_EQ(Items::Instance().GetOwnedAircrafts().size(), 1u);
    EXPECT_EQ(Text("levels[24]/levelHeader"), "Fashion Itself");
}

}  // namespace
