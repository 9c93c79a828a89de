/*
 * Checks the tax rules on the economy itself, without screens: the simple tax below the threshold,
 * then tax periods of 72 hours, suspension, penalties and payment by money or ticket. A test buys
 * a house or writes shares into the database, lets time pass through Away and compares balance and
 * debt with sums worked out by hand. BuyHouse leaves a balance of zero, so what is there later is
 * what has been earned. Shares written by HoldShares count only from the next start, so an Away
 * has to follow.
 */
#include "markets/taxes/TaxesManager.h"
#include "save/GameData.h"
#include "tests/support/MarketsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::IsEmpty, testing::SizeIs;

namespace {

constexpr double Value = 20'000'000;
// Rent for one hour: 20,000,000 * 0.0158 = 316,000. Slack is one second of it, about 88.
constexpr double Rent = Value * 0.0158;
/// What the few seconds of a start earn.
constexpr double Slack = Rent / 3600;

class TaxesManagerTest : public MarketsTest {
protected:
    TaxesManagerTest() { BalanceCounter::SetTaxSystemActiveState(true); }

    static Taxes::TaxesManager& Office() { return Economy().GetTaxesManager(); }
    // Looked up anew at each call, so that no test holds on to a building across a Reopen.
    static RealEstate::Building House() {
        return *std::ranges::find(Estate().GetItems(), 1, &RealEstateBuildingInfo::Id);
    }
    static void BuyHouse(double price = Value) {
        // The price goes into the database first and ReloadInfo brings it into the running
        // economy. In the other order TryBuy would still see the old price.
        Database().ExecuteCommand("UPDATE REAL_ESTATE_TABLE SET PRICE = ? WHERE ID = 1", price);
        Economy().ReloadInfo();
        Economy().SetBalance(price);
        ASSERT_TRUE(Estate().TryBuy(House()));
    }
    /// Shares for about 100 million, as the next start finds them.
    static void HoldShares() {
        Database().ExecuteCommand(
            "UPDATE STOCKS_TABLE SET LOTS_COUNT = 1000000, SOLD_LOTS_COUNT = 1000000, DECLARED_PRICE = 100, "
            "LAST_PRICES = '100' WHERE ID = 1");
    }
    void Away(double hours) { Reopen(TimeSpan::FromHours(hours)); }
    /// Looks in twice a day, so that all of the time is paid.
    void AwayForDays(int days) {
        for (int visit = 0; visit < 2 * days; ++visit)
            Away(12);
    }
    static double HoursLeft(const ITaxObject& payer) { return payer.PaymentTimeLeft().TotalHours(); }
};

TEST_F(TaxesManagerTest, AtTheThresholdTheSimpleTaxComesOffTheRentAndOneUpgradeMoreEndsThat) {
    // Exactly 10 million still counts as below the threshold. Four days bring 158,000 * 96 =
    // 15,168,000, of which 5 percent is withheld at once, leaving 14,409,600 and no debt.
    BuyHouse(10'000'000);
    AwayForDays(4);
    EXPECT_NEAR(Economy().Balance, 158'000 * 96 * 0.95, Slack);
    EXPECT_NEAR(Economy().TotalRentIncome, Economy().Balance, 0.05);
    EXPECT_THAT(Office().TaxItems(), IsEmpty());
    EXPECT_FALSE(Office().IsCentralBankOpen());

    // The upgrade raises the value above the threshold. The 72 hours start now and not at the
    // purchase four days ago.
    ASSERT_TRUE(Estate().BuyUpgrade(House(), 0));
    EXPECT_EQ(Estate().CurrentTaxSystem(), TaxSystem::Regular);
    EXPECT_NEAR(HoursLeft(Estate()), 72, 0.01);
    EXPECT_TRUE(Office().IsCentralBankOpen());
    EXPECT_FALSE(GameData::TaxesTutorialCompleted);
}

TEST_F(TaxesManagerTest, RentIsPaidInFullUntilTheDeadlineAndComesBackWithThePayment) {
    BuyHouse();
    AwayForDays(2);
    // The full 316,000 * 48 = 15,168,000 arrives, and the 9 percent, 1,365,120, is only owed until
    // PayTax takes it.
    EXPECT_NEAR(Economy().Balance, Rent * 48, Slack);
    EXPECT_NEAR(Office().GetTotalTaxPayment(), Rent * 48 * 0.09, Slack);
    ASSERT_TRUE(Office().PayTax(Office().TaxItems().front()));
    EXPECT_NEAR(Economy().Balance, Rent * 48 * 0.91, Slack);

    // Late: the last minute before the deadline earns nothing, nor does anything after it.
    Economy().SetBalance(0);
    // These 11 hours and the next day leave 37 of the 72 hours, which is not yet low. Two hours
    // more leave 35, which is, so the limit lies between them.
    Away(11);
    AwayForDays(1);
    EXPECT_EQ(Office().GetTotalLowTimeLeftTaxes(), 0);
    Away(2);
    EXPECT_EQ(Office().GetTotalLowTimeLeftTaxes(), 1);
    AwayForDays(4);
    // Time is counted from the payment above, and 133 hours have passed since. Only 71 hours and
    // 59 minutes of them earn rent, about 22,746,733.
    const double earned = Rent * (72 - 1.0 / 60);
    EXPECT_EQ(Estate().Status(), BusinessStatus::Stopped);
    EXPECT_NEAR(Economy().Balance, earned, Slack);
    EXPECT_NEAR(Estate().Tax()->GetTaxAmount(), earned * 0.09, Slack);
    EXPECT_EQ(Estate().Penalty(), Value * 0.36);

    // One coin short: the payment is refused as a whole and the penalty stays as it was. The 101
    // added next cover that coin and leave 100, which the balance after ten hours has to contain.
    Economy().SetBalance(Estate().AmountDue() - 1);
    EXPECT_FALSE(Office().PayTax(Office().TaxItems().front()));
    EXPECT_EQ(Estate().Penalty(), Value * 0.36);
    Economy().AddToBalance(101);
    ASSERT_TRUE(Office().PayTax(Office().TaxItems().front()));
    EXPECT_EQ(Estate().Status(), BusinessStatus::Active);
    Away(10);
    EXPECT_NEAR(Economy().Balance, 100 + Rent * 10, Slack);
    EXPECT_NEAR(Estate().AmountDue(), Rent * 10 * 0.09, Slack);
}

TEST_F(TaxesManagerTest, TheTickStopsAnInvestmentAMinuteBeforeItsDeadline) {
    BuyHouse();
    // Starts 70 seconds before the deadline, so 10 before the suspension. Five steps must not
    // reach it even with the seconds of the start, and ten more must pass it. The event may be
    // sent only once, although the ticks go on.
    Reopen(TimeSpan::FromHours(72) - TimeSpan::FromSeconds(70));
    for (int second = 0; second < 5; ++second)
        Step(1);
    EXPECT_EQ(Estate().Status(), BusinessStatus::Active);
    for (int second = 0; second < 10; ++second)
        Step(1);
    EXPECT_EQ(Estate().Status(), BusinessStatus::Stopped);
    EXPECT_EQ(Events("AssetSuspended"), 1);
}

TEST_F(TaxesManagerTest, BelowTheThresholdTheDebtStaysAndItsClockStandsStill) {
    BuyHouse();
    // The debt is read and not calculated, because a single absence of 50 hours need not be paid
    // in full.
    Away(50);
    const double debt = Estate().AmountDue();
    ASSERT_TRUE(Estate().SellItem(House()));
    Away(500);
    EXPECT_THAT(Office().TaxItems(), SizeIs(1));
    EXPECT_NEAR(Office().GetTotalTaxPayment(), debt, 0.01);

    Economy().SetBalance(Value);
    // Back above the threshold, the old period goes on: 72 - 50 = 22 hours, whatever the 500 hours
    // in between.
    ASSERT_TRUE(Estate().TryBuy(House()));
    EXPECT_NEAR(HoursLeft(Estate()), 22, 0.01);
}

TEST_F(TaxesManagerTest, SharesThatPassTheirThresholdWhileTheGameIsClosedOpenTheTaxOfficeWithItsTutorial) {
    HoldShares();
    Away(3);
    EXPECT_TRUE(Office().IsCentralBankOpen());
    EXPECT_FALSE(GameData::TaxesTutorialCompleted);
    EXPECT_NEAR(Economy().Balance, Stocks().Profit() * 3, Stocks().Profit() / 3600);
    EXPECT_NEAR(Stocks().AmountDue(), Economy().Balance * 0.09, 0.01);

    // Taken before the absence, as the penalty is 20 percent of the value from about that time and
    // not of today's price. A move of more than 50,000 would shift it by over 10,000, ten times
    // the tolerance, so the two cannot be confused.
    const double valueLeft = Stocks().GetStockTotalPrice();
    Away(72);
    EXPECT_TRUE(Stocks().IsBuyingSuspended());
    const double penalty = Stocks().Penalty();
    // The file keeps the price in cents.
    EXPECT_NEAR(penalty, valueLeft * 0.2, 1000);
    EXPECT_GT(std::abs(Stocks().GetStockTotalPrice() - valueLeft), 50'000) << "the prices have moved since";

    const Market::Asset shares = Stocks().Owned().front();
    // Without shares there is nothing to suspend, but the penalty already set must stay.
    ASSERT_TRUE(Stocks().Sell(shares, shares->SoldLotsCount));
    EXPECT_FALSE(Stocks().IsBuyingSuspended());
    Away(1);
    EXPECT_NEAR(Stocks().Penalty(), penalty, 0.01);
}

TEST_F(TaxesManagerTest, ATicketPaysEverythingInOneCommitAndThenThereIsAPause) {
    BuyHouse();
    HoldShares();
    Away(10);
    Economy().SetTicketBalance(3);
    // The grant does the paying. If it refuses, UseTickets must return false and keep the ticket,
    // as the unchanged 3 below shows.
    const auto payAll = [] { return Economy().UseTickets(1, "Test", Taxes::TaxesManager::PayAllOffer().grant); };
    const double total = Estate().AmountDue() + Stocks().AmountDue();
    Economy().SetBalance(total - 1);
    EXPECT_FALSE(payAll());
    EXPECT_EQ(Economy().TicketsBalance, 3);

    Economy().SetBalance(total + 5);
    EXPECT_TRUE(payAll());
    EXPECT_EQ(Events("TaxPayAuto"), 1);
    // Reads everything back from storage: the payment and the used ticket must both have been
    // saved. Rent and dividends of the start are why the tolerance is ten times Slack.
    Reopen();
    EXPECT_NEAR(Economy().Balance, 5, Slack * 10);
    EXPECT_NEAR(Office().GetTotalTaxPayment(), 0, Slack);
    EXPECT_EQ(Economy().TicketsBalance, 2);

    // After 29 minutes it is refused and after 31 allowed, so the pause is about half an hour and
    // survives a restart. Income since the payment is far more than the 9 percent due on it, so
    // money is not the reason.
    Reopen(TimeSpan::FromMinutes(29));
    EXPECT_FALSE(payAll());
    Reopen(TimeSpan::FromMinutes(2));
    EXPECT_TRUE(payAll());
}

TEST_F(TaxesManagerTest, TheTimeWithoutTaxesDoesNotCountTowardsTheDeadline) {
    BuyHouse();
    Away(10);
    WriteData("remote_config.json", R"({"feature_taxes": false})");
    Reopen();
    BalanceCounter::SetTaxSystemActiveState(false);
    Away(200);
    EXPECT_EQ(Office().GetTotalTaxPayment(), 0);

    WriteData("remote_config.json", R"({"feature_taxes": true})");
    Reopen();
    // Only the 10 hours before the switch count: 72 - 10 = 62 hours left, and tax on 10 hours of
    // rent.
    EXPECT_NEAR(HoursLeft(Estate()), 62, 0.01);
    EXPECT_NEAR(Estate().AmountDue(), Rent * 10 * 0.09, Slack);
}

TEST_F(TaxesManagerTest, AWipeForgivesEverything) {
    BuyHouse();
    // Long enough for a suspension, so that the wipe has a debt, a penalty and a stopped status to
    // remove.
    Away(100);
    ASSERT_TRUE(Economy().ClearAllData(false));
    EXPECT_THAT(Office().TaxItems(), IsEmpty());
    EXPECT_EQ(Estate().Status(), BusinessStatus::Active);
}

}  // namespace
