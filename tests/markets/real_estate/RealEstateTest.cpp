/*
 * Runs purchases, upgrades, sales, gifts and wipes of buildings against the real estate manager
 * and checks ownership, money, events and what survives a reopening. Most tests use the first
 * building of the list, fetched anew at each use, so that after a reopening or a wipe they see the
 * current object. Balances are often set to the exact price, so that a refusal can only have
 * another cause.
 */
#include "save/GameData.h"
#include "tests/support/MarketsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::ElementsAre, testing::SizeIs;

namespace {

class RealEstateTest : public MarketsTest {
protected:
    /// It costs 2,500; its upgrades 150, 225, 350, 450 and 625.
    static RealEstate::Building Flat() { return Estate().GetItems().front(); }
    // The ASSERT inside ends only this helper when it fails; the calling test goes on.
    static void BuyFlat(double moneyLeft) {
        Economy().SetBalance(2500 + moneyLeft);
        ASSERT_TRUE(Estate().TryBuy(Flat()));
    }
};

TEST_F(RealEstateTest, EachDealIsMadeOnceAndOnlyWhenItIsPossible) {
    Economy().SetBalance(2499.99);
    EXPECT_FALSE(Estate().TryBuy(Flat()));
    EXPECT_FALSE(Estate().BuyUpgrade(Flat(), 0));
    EXPECT_FALSE(Estate().SellItem(Flat()));

    BuyFlat(10'000);
    EXPECT_FALSE(Estate().TryBuy(Flat()));
    EXPECT_TRUE(Estate().BuyUpgrade(Flat(), 1));
    EXPECT_FALSE(Estate().BuyUpgrade(Flat(), 1));
    // Slots run from 0 to 4, so 5 is past the end.
    EXPECT_FALSE(Estate().BuyUpgrade(Flat(), 5));
    EXPECT_EQ(Economy().Balance, 10'000 - 225);
    // The upgrade turns money into value: 9,775 in cash plus a building worth 2,725.
    EXPECT_EQ(Economy().GetFortune(), 12'500);

    // Starts at -1 to show whether the listener ran at all. Zero means that the building had
    // already left the owned ones when the payment was announced.
    int ownedWhenPaid = -1;
    Subscriber listener;
    Economy().OnBalanceChanged.Subscribe(&listener, [&] { ownedWhenPaid = Estate().GetOwnedBuildingCount(); });
    EXPECT_TRUE(Estate().SellItem(Flat()));
    EXPECT_FALSE(Estate().SellItem(Flat()));
    EXPECT_EQ(ownedWhenPaid, 0);
    // The sale pays about 88 % of the value with its upgrade: 2,725 gives about 2,398.
    EXPECT_DOUBLE_EQ(Economy().Balance, 10'000 - 225 + 2725 * 0.8799999952316284);
    for (const char* event : {"real_estate_bought", "real_estate_improved", "real_estate_sell"})
        EXPECT_EQ(Events(event), 1) << event;
}

TEST_F(RealEstateTest, UpgradesStayWithASoldBuildingAndGoWithAWipe) {
    // 1,800 is the exact sum of the five upgrades, and with them the flat is worth 4,300.
    BuyFlat(1800);
    for (std::size_t slot = 0; slot < 5; ++slot)
        EXPECT_TRUE(Estate().BuyUpgrade(Flat(), slot));
    EXPECT_EQ(Events("real_estate_fully_improved"), 1);
    Estate().SellItem(Flat());
    Reopen();
    EXPECT_EQ(Estate().SellingBuildings().front()->GetMarketValue(), 4300);

    const RealEstate::Building old = Flat();
    ASSERT_TRUE(Economy().ClearAllData(false));
    EXPECT_EQ(Flat()->GetMarketValue(), 2500);
    Economy().SetBalance(10'000);
    // The object from before the wipe is no longer part of the market. The balance would cover it,
    // so the refusal must come from that, and no money may be taken.
    EXPECT_FALSE(Estate().TryBuy(old));
    EXPECT_EQ(Economy().Balance, 10'000);
}

TEST_F(RealEstateTest, UpgradesThatMoneyPaysForAreCountedCheapestFirst) {
    BuyFlat(0);
    // The running sums are 150, 375, 725, 1,175 and 1,800, so 374 pays for one upgrade and 724 for
    // two.
    for (const auto& [money, count] : {std::pair{0, 0}, {374, 1}, {375, 2}, {724, 2}, {1800, 5}, {9999, 5}})
        EXPECT_EQ(Estate().GetTotalUpgradesCanBeBought(money), count) << money;
}

TEST_F(RealEstateTest, BuildingsOfTheNewYearAreSoldInTheirSeasonAndKeptAfterIt) {
    const int allYear = Estate().AllBuildingsNum();
    const auto festive =
        *std::ranges::find(Estate().GetItems(), AssociatedEventType::NewYear, &RealEstateBuildingInfo::EventType);
    Economy().SetBalance(festive->GetMarketValue());
    // The money suffices; only the season is missing.
    EXPECT_FALSE(Estate().TryBuy(festive));

    GameData::NewYearActivated = true;
    EXPECT_EQ(Estate().AllBuildingsNum(), allYear + 5);
    EXPECT_TRUE(Estate().TryBuy(festive));
    GameData::NewYearActivated = false;
    EXPECT_THAT(Estate().OwnedBuildings(), ElementsAre(festive));
    // Of the five seasonal buildings only the owned one is still counted.
    EXPECT_EQ(Estate().AllBuildingsNum(), allYear + 1);
}

TEST_F(RealEstateTest, GiftsOutliveARestartAndAreNotForSaleOnceSold) {
    const std::size_t forSale = Estate().SellingBuildings().size();
    const auto& catalogue = Settings::RealEstateBuildingsContainer->Items;
    EXPECT_FALSE(Estate().AddGift("re_nowhere"));
    ASSERT_TRUE(Estate().AddGift("re_157"));
    ASSERT_TRUE(Estate().GrantImproved(catalogue[RealEstateValuesContainer::BundlePosition]->ImageName));
    // Gifts can change the tax system too, without any purchase.
    EXPECT_EQ(Estate().CurrentTaxSystem(), TaxSystem::Regular);
    Reopen();
    EXPECT_EQ(Estate().GetOwnedBuildingCount(), 2);
    // The building granted as improved has no upgrades left, so all five belong to the other gift.
    EXPECT_EQ(Estate().GetTotalUpgradesCanBeBought(1e18), 5);
    for (const auto& building : Estate().OwnedBuildings())
        EXPECT_TRUE(Estate().SellItem(building));
    EXPECT_THAT(Estate().SellingBuildings(), SizeIs(forSale));
}

TEST_F(RealEstateTest, APurchaseThatIsUndoneLeavesBuildingTaxSystemAndMoneyAsTheyWere) {
    const RealEstate::Building tower = Estate().SellingBuildings().back();
    Economy().SetBalance(tower->GetMarketValue());
    // Returning false rolls the purchase back. The objects in memory must follow the tables, and
    // the event must not be sent.
    Database().TryRunInTransaction([&] {
        EXPECT_TRUE(Estate().TryBuy(tower));
        return false;
    });
    EXPECT_FALSE(tower->IsOwned);
    EXPECT_EQ(Estate().CurrentTaxSystem(), TaxSystem::Simple);
    EXPECT_EQ(Economy().Balance, tower->GetMarketValue());
    EXPECT_EQ(Events("real_estate_bought"), 0);
}

TEST_F(RealEstateTest, AnEmptyTableIsFilledAgainAtOnce) {
    const int all = Estate().AllBuildingsNum();
    Database().ExecuteCommand("DELETE FROM REAL_ESTATE_TABLE");
    Reopen();
    EXPECT_EQ(Estate().AllBuildingsNum(), all);
}

}  // namespace
