#include "business/framework/BusinessKind.h"
#include "business/framework/IBusiness.h"
#include "business/framework/IStagedBusiness.h"
#include "clicker/ClickerHandler.h"
#include "core/PrefsService.h"
#include "tests/shop/ShopTest.h"

namespace Korvane::Tessivar::Game {
namespace {

class ShopOffersTest : public ShopTest {
protected:
    static double SmallPack() { return Shop().Offers().MoneyOffer(1); }
    static int Bundle() { return Shop().Bundles().CurrentBundle(); }
    void PassHours(double hours) {
        Step(hours * 3600);
        Step(1);
    }
    /// The offer as it would be without a past.
    static double FreshOffer() {
        ShopOffers::Reset();
        ShopOffers offers;
        offers.Load();
        return offers.MoneyOffer(1);
    }
    static void ReachLastClickerLevel() {
        Economy().SetBalance(1e15);
        while (!Economy().ClickerHandler->IsMaxLevel())
            Economy().ClickerHandler->UpgradeLevel();
    }
};

TEST_F(ShopOffersTest, TheMoneyFollowsTheClickerAndShrinksOnlyByAWipe) {
    EXPECT_DOUBLE_EQ(SmallPack(), 19470);
    EXPECT_DOUBLE_EQ(Shop().Offers().MoneyOffer(2), 111952.5);
    EXPECT_DOUBLE_EQ(Shop().Offers().MoneyOffer(3), 262845);
    EXPECT_DOUBLE_EQ(Shop().GoodsOf(Product("Bundle4")).money, 111952.5 * 0.9);
    EXPECT_EQ(Shop().Offers().PackFor(Shop().Offers().MoneyOffer(2)), 2);
    EXPECT_EQ(Shop().Offers().PackFor(1e9), 3);

    Economy().SetBalance(1000);
    Economy().ClickerHandler->UpgradeLevel();
    EXPECT_DOUBLE_EQ(SmallPack(), 4.1 * 400 * 6.49 * 3);

    ReachLastClickerLevel();
    const double largest = SmallPack();
    Economy().SetBalance(0);
    Reopen();
    EXPECT_NEAR(SmallPack(), largest, 0.01);

    ASSERT_TRUE(Economy().ClearAllData(true));
    EXPECT_DOUBLE_EQ(SmallPack(), 19470);
}

TEST_F(ShopOffersTest, WhoStoppedTappingIsOfferedWhatHisFortuneAndTheNextStageAskFor) {
    EXPECT_EQ(Settings::OfferSizes->Items.size(), 192u);
    const std::pair<double, double> cases[] = {{-5, 19470},
                                               {500000, 19470},
                                               {684997.77, 0.65 * 273999.11},
                                               {1e6, 0.65 * 273999.11},
                                               {2e14, 0.65 * 1131215577367.19}};
    for (const auto& [fortune, money] : cases) {
        Economy().SetBalance(fortune);
        EXPECT_DOUBLE_EQ(FreshOffer(), money) << fortune;
    }

    Economy().SetBalance(1e6);
    const auto shop = std::dynamic_pointer_cast<IStagedBusiness>(BusinessKind::Open(BusinessType::Shop, 2, "Maple"));
    EXPECT_DOUBLE_EQ(FreshOffer(), 0.65 * 273999.11 + 0.35 * shop->GetNecessaryInvestments());
    ASSERT_TRUE(shop->StartUpgrade());
    EXPECT_DOUBLE_EQ(FreshOffer(), 0.65 * 273999.11 + 0.35 * shop->GetNextLevelInvestments());

    ReachLastClickerLevel();
    Economy().SetBalance(0);
    EXPECT_DOUBLE_EQ(FreshOffer(), Economy().ClickerHandler->GetMoneyPerClick() * 400 * 6.49 * 3);
}

TEST_F(ShopOffersTest, AFortuneMakesTheFirstBundleLargerAndAPurchaseTheNextOfferAtOnce) {
    Economy().SetBalance(9e8);
    Shop().RecalculateOffers();
    EXPECT_GT(SmallPack(), 5'500'000);
    EXPECT_DOUBLE_EQ(Shop().GoodsOf(Product("Bundle1")).money, 2 * SmallPack());

    ASSERT_TRUE(Economy().ClearAllData(true));
    ASSERT_DOUBLE_EQ(SmallPack(), 19470);
    Buy("Bundle1");
    const double offered = SmallPack();
    EXPECT_GT(offered, 19470);
    EXPECT_DOUBLE_EQ(offered, FreshOffer());

    // The goods are there, though the store has not confirmed it.
    Platform::TestStore::SetBehaviour(Platform::StoreRequest::Confirm, Platform::Behaviour::Fail);
    Buy("Bundle4");
    EXPECT_GT(SmallPack(), offered);
}

TEST_F(ShopOffersTest, ATicketAmountThatCannotBeReadTakesItsDefaultAtItsPlace) {
    ExpectLog("Invalid value 'many'");
    ExpectLog("Invalid value ''");
    WriteData("remote_config.json", R"({"ticket_pack_amount": "10, many, 100", "ticket_bundle_amount": "8"})");
    Reopen();
    const std::pair<const char*, int> cases[] = {
        {"adTicketsSmall", 10}, {"adTicketsMedium", 25}, {"AdTicketsBig", 100}, {"Bundle1", 8}, {"Bundle4", 14}};
    for (const auto& [key, tickets] : cases)
        EXPECT_EQ(Shop().GoodsOf(Product(key)).tickets, tickets) << key;
}

TEST_F(ShopOffersTest, BundlesTakeTurnsAndSkipWhatIsOwned) {
    EXPECT_EQ(Bundle(), 1);
    EXPECT_EQ(Shop().GoodsOf(Product("Bundle1")).money, 5'500'000);
    PassHours(47);
    Reopen();
    Settle();
    EXPECT_EQ(Bundle(), 1);
    PassHours(1);
    EXPECT_EQ(Bundle(), 4);
    EXPECT_DOUBLE_EQ(Shop().GoodsOf(Product("Bundle1")).money, 2 * SmallPack());

    PassHours(38);
    Buy("Bundle4");
    EXPECT_EQ(Bundle(), 2);
    EXPECT_NEAR(Shop().Bundles().GetBundleTime().TotalHours(), 10, 0.01);
    for (const int next : {5, 3, 6, 1, 2}) {
        PassHours(48);
        EXPECT_EQ(Bundle(), next);
    }
}

TEST_F(ShopOffersTest, TheRotationOutlivesAReplacedSaveAndAClockThatWasSetBack) {
    PassHours(48);
    PassHours(8);
    auto& prefs = Prefs();
    prefs.SetIntValue("iap_bundle_save", 5);
    prefs.SetStringValue("iap_bundle_time", "01/01/2020 10:00:00");
    prefs.SetStringValue("iap_bundle_bought", R"([{"id":2,"money":5}])");
    LoadedGame::Reload();
    Reopen();
    Settle();
    EXPECT_EQ(Bundle(), 4);
    EXPECT_NEAR(Shop().Bundles().GetBundleTime().TotalHours(), 40, 0.01);
    EXPECT_TRUE(Shop().Bundles().IsOwned(2));

    Clock::Set(Clock::UtcNow().AddDays(-30));
    Wait(2);
    EXPECT_NEAR(Shop().Bundles().GetBundleTime().TotalHours(), 48, 0.01);
}

}  // namespace
}  // namespace Korvane::Tessivar::Game
