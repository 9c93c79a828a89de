/*
 * Plays one long run with the game closed again and again: a shop is raised stage by stage to its
 * last, then a large factory runs into its tax deadline, is paid off and sold. Every absence goes
 * through saving, restarting and loading, and the amount it brought is compared with a sum built
 * from the hourly rates. Each part continues from the balance, clock and debt the former one left,
 * so the steps depend on their order.
 */
#include <cmath>

#include "business/framework/BusinessKind.h"
#include "business/shop_factory/FactoryBusiness.h"
#include "business/shop_factory/ShopBusiness.h"
#include "business/shop_factory/StagedBusinessValues.h"
#include "engine/time/Clock.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

/// What the save file keeps of an amount.
constexpr double Cent = 0.01;

// Only() gives null unless exactly one business of the wanted class is in the list. It is asked
// anew after every restart, so that what is tested belongs to the game just loaded.
class WeekTest : public EconomyTest {
public:
    template <class Business>
    std::shared_ptr<Business> Only() const {
        const auto businesses = Economy().GetBusinessList();
        return businesses.size() == 1 ? std::dynamic_pointer_cast<Business>(businesses.front()) : nullptr;
    }

    /// Closes the game, comes back after the time and returns what the absence brought. The starting takes a few
    /// frames, for which `perHour` is paid.
    double EarnedWhileAway(TimeSpan away) {
        // Books the income up to now first; otherwise the time before the closing would be counted
        // as part of the absence.
        Economy().AddIncome(true);
        const double before = Economy().Balance;
        Restart();
        Clock::Advance(away);
        Start();
        return Economy().Balance - before;
    }
};

// Open a shop, raise it to its last stage with the game closed in between; open a large factory, let its tax run out,
// pay it and sell the factory.
TEST_F(WeekTest, EveryAmountFollowsFromTheCatalogue) {
    BalanceCounter::SetTaxSystemActiveState(true);
    Start();
    // Exactly the price of the small shop: the larger one is refused and the small one leaves a
    // balance of 0.
    Economy().AddToBalance(4899);
    ASSERT_FALSE(BusinessKind::Open(BusinessType::Shop, 1, "Too dear"));
    ASSERT_TRUE(BusinessKind::Open(BusinessType::Shop, 0, "Maple & Co."));
    EXPECT_EQ(Economy().Balance, 0);
    EXPECT_FALSE(Only<ShopBusiness>()->OpenNewPoints()) << "there is no money left";

    // A copy, so the values stay valid while the game is restarted in the loop.
    const StagedBusinessValues values = *Settings::ShopContainer->shopBusinessesInfo.front();
    double invested = 4899;
    double perHour = 102.06;
    for (int stage = 1; stage < values.MaxStage; ++stage) {
        SCOPED_TRACE(stage);
        const double price = invested * values.AffiliateFactor;
        // Tops the balance up to exactly the price of the next stage, whatever the last absence
        // brought.
        Economy().AddToBalance(price - Economy().Balance);
        ASSERT_TRUE(Only<ShopBusiness>()->OpenNewPoints());
        EXPECT_NEAR(Economy().Balance, 0, Cent);
        EXPECT_FALSE(Only<ShopBusiness>()->OpenNewPoints()) << "one stage at a time";

        const double hours = values.StageUpdateMinutes[static_cast<std::size_t>(stage - 1)] / 60;
        // Twenty hours stay below the 24 that are paid at most, so the whole absence counts.
        const double earned = EarnedWhileAway(TimeSpan::FromHours(20));
        const double next = perHour * values.ProfitGrowFactor;
        // The shop's 5 percent tax is already taken off. In the first stage 5 minutes run at
        // 102.06 and 19 hours 55 minutes at 137.78, which gives about 2615.
        EXPECT_NEAR(earned, 0.95 * (perHour * hours + next * (20 - hours)), 0.001 * next);
        invested += price;
        perHour = next;
        ASSERT_TRUE(Only<ShopBusiness>());
        EXPECT_EQ(Only<ShopBusiness>()->GetCurrentStage(), stage + 1);
        EXPECT_EQ(Only<ShopBusiness>()->GetName(), "Maple & Co.");
        EXPECT_NEAR(Only<ShopBusiness>()->GetCapitalization(), invested, 0.1);
        EXPECT_NEAR(Only<ShopBusiness>()->GetIncome(false), perHour, 1e-6);
    }
    EXPECT_TRUE(Only<ShopBusiness>()->IsMaxStage());
    EXPECT_EQ(Events("shop_max_stage_reached"), 1);
    Economy().CloseBusiness(Only<ShopBusiness>());

    Economy().SetBalance(500000);
    ASSERT_TRUE(BusinessKind::Open(BusinessType::Factory, 1, ""));
    EXPECT_EQ(Only<FactoryBusiness>()->GetName(), "Factory");
    for (int day = 0; day < 2; ++day)
        EXPECT_NEAR(EarnedWhileAway(TimeSpan::FromHours(24)), 13000 * 24, 1) << "nothing is taken off";
    // After two days the debt is 9 percent of 624,000, or 56,160. The next absence ends at hour
    // 80, yet it pays hours 48 to 72 in full; counting 24 hours back from hour 80 would leave just
    // 16 paid.
    EXPECT_NEAR(Only<FactoryBusiness>()->Tax()->GetTaxAmount(), 0.09 * 13000 * 48, 5);

    // The deadline of 72 hours passes within this absence: the 24 hours paid are the last before it.
    EXPECT_NEAR(EarnedWhileAway(TimeSpan::FromHours(32)), 13000 * 24, 5);
    Step(2);
    EXPECT_EQ(Only<FactoryBusiness>()->Status(), BusinessStatus::Stopped);
    EXPECT_EQ(Events("AssetSuspended"), 1);
    EXPECT_EQ(Only<FactoryBusiness>()->GetIncome(true), 0);
    EXPECT_NEAR(EarnedWhileAway(TimeSpan::FromHours(5)), 0, Cent);

    const double debt = Only<FactoryBusiness>()->Tax()->GetTaxAmount();
    // The debt stands at 84,240, the tax of 72 hours, and has not grown in the hours the factory
    // stood still.
    EXPECT_NEAR(debt, 0.09 * 13000 * 72, 5);
    Economy().SpendFromBalance(debt);
    Only<FactoryBusiness>()->ResetTax();
    Only<FactoryBusiness>()->Activate();
    EXPECT_NEAR(EarnedWhileAway(TimeSpan::FromHours(5)), 13000 * 5, 5);

    // Held beyond the closing, because the last check calls the factory when it is no longer in
    // the list.
    const auto factory = Only<FactoryBusiness>();
    Economy().CloseBusiness(factory);
    EXPECT_TRUE(Economy().GetBusinessList().empty());
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT COUNT(*) FROM SHOPS_FACTORIES_TABLE"), 0);
    EXPECT_FALSE(factory->OpenNewPoints()) << "a closed business takes no money";
}

}  // namespace
