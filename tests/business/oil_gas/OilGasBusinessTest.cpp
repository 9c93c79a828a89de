/*
 * Takes an oil and gas company through its contracts, which need wells of both types and raise the
 * hourly profit. Wells are bought first, StartUpgrade then begins the next contract, and its
 * waiting time ends by the clock, by tickets or by Complete. The tests check the prices, the
 * limits on buying, the income over a long absence, the loading of odd rows and the whole way to
 * the last contract.
 */
#include <cmath>

#include "business/oil_gas/OilGasBusiness.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using enum WellsType;

namespace {

// Hourly profit before any contract. Each contract multiplies it by 1.109, so the first one makes
// it 23,898,950.
constexpr double FirstProfit = 2.155e7;

class OilGasBusinessTest : public EconomyTest {
public:
    OilGasBusinessTest() {
        BalanceCounter::SetTaxSystemActiveState(true);
        Start();
        Economy().SetBalance(1e10);
        BusinessKind::Open(BusinessType::OilGas, 0, "Northern Shelf");
    }

    static std::shared_ptr<OilGasBusiness> Company() {
        return std::dynamic_pointer_cast<OilGasBusiness>(Economy().GetBusinessList().at(0));
    }
    static void BuyMissingWells() {
        // Buys just what the next contract lacks. Where nothing is missing the purchase of zero
        // wells is refused, so the result is not looked at.
        for (const WellsType type : WellsTypes)
            Company()->BuyWells(type, Company()->MissingWells(type));
    }
};

TEST_F(OilGasBusinessTest, WellsAreWholeAndPaidFor) {
    const auto company = Company();
    const double nan = std::numeric_limits<double>::quiet_NaN();
    // Part of a well, none at all, a negative count and NaN are refused, as are 48 wells. The
    // 8.5e9 left after the founding price of 1.5e9 pays for 47 at 1.8e8 each.
    for (const double count : {0.0, -1.0, 0.5, 1.5, 48.0, 1e308, nan})
        EXPECT_FALSE(company->BuyWells(OilWells, count)) << count;
    EXPECT_EQ(company->GetMaxWellBuyCount(OilWells), 47);
    // One oil well at 1.8e8 and one gas well at 6.4e7 are missing for the next contract. The
    // future cost below counts 13 oil wells and one gas well.
    EXPECT_EQ(company->NextStageCurrentCost(), 2.44e8);
    EXPECT_EQ(company->NextStageFutureCost(), 13 * 1.8e8 + 6.4e7);

    ASSERT_TRUE(company->BuyWells(OilWells, 10));
    EXPECT_EQ(Economy().Balance, 1e10 - 1.5e9 - 1.8e9);
    // Ten wells add 11,840 to the production, 1,184 each.
    EXPECT_EQ(company->Row().Oil.Production, 142650 + 11840);
    EXPECT_EQ(company->GetCapitalization(), 1.5e9 + 1.8e9);
    EXPECT_EQ(Events("oil_gas_wells_bought"), 1);

    EXPECT_EQ(company->NextStageCurrentCost(), 6.4e7) << "spare oil buys no gas";
    EXPECT_FALSE(company->StartUpgrade());
    // The notice needs more than the cost: exactly 6.4e7 is not enough, one dollar more is.
    Economy().SetBalance(6.4e7);
    EXPECT_FALSE(company->GetNotifyInfo().ShouldNotify);
    Economy().AddToBalance(1);
    EXPECT_EQ(company->GetNotifyInfo(), (NotifyInfo{true, 1, false}));
    company->BuyWells(GasWells, 1);
    // In debt the count must be zero and not negative, yet the contract can still start because
    // its wells are already there.
    Economy().SetBalance(-5);
    EXPECT_EQ(company->GetMaxWellBuyCount(GasWells), 0);
    EXPECT_TRUE(company->StartUpgrade()) << "a contract costs nothing";
    EXPECT_FALSE(company->StartUpgrade());
}

TEST_F(OilGasBusinessTest, NoMoreWellsAreSoldThanTheContractsAheadCanUse) {
    // So much money that only the use for the wells, not their price, limits the count.
    Economy().SetBalance(1e17);
    for (const WellsType type : WellsTypes) {
        const double useful = Company()->UsefulWells(type);
        EXPECT_EQ(Company()->GetMaxWellBuyCount(type), useful);
        EXPECT_FALSE(Company()->BuyWells(type, useful + 1));
        EXPECT_TRUE(Company()->BuyWells(type, useful));
        EXPECT_FALSE(Company()->BuyWells(type, 1));
    }
    // The useful number of wells must also be sufficient: all 62 contracts start without another
    // purchase.
    for (int stage = 0; stage < 62; ++stage) {
        ASSERT_TRUE(Company()->StartUpgrade()) << stage;
        Company()->Upgrade().Complete();
    }
}

TEST_F(OilGasBusinessTest, ContractAndBoosterEndWithinAnAbsence) {
    BuyMissingWells();
    Economy().AddIncome(true);
    const double balance = Economy().Balance;
    const double debt = Company()->Tax()->GetTaxAmount();
    Company()->StartUpgrade();
    Company()->StartBoosterTimer();
    Clock::Advance(TimeSpan::FromHours(10));
    Economy().AddIncome(true);

    // Four minutes at the first profit; the booster doubles six hours.
    const double boosted = 2 * 4.0 / 60;
    // Ten hours with six of them doubled count as 16. The four minutes of the contract fall within
    // the booster and give 0.133 hours at the first profit; the other 15.867 are at the raised
    // one.
    EXPECT_NEAR(Economy().Balance - balance, FirstProfit * boosted + 23'898'950 * (16 - boosted), 1);
    // The tax debt is expected at 9 % of the first profit for all 16 counted hours, which is
    // 31,032,000.
    EXPECT_NEAR(Company()->Tax()->GetTaxAmount() - debt, 0.09 * FirstProfit * 16, 1);
    EXPECT_NEAR(Company()->GetIncome(false), 23'898'950, 1e-6);
    EXPECT_NEAR(Company()->Row().Oil.Target, 157'968.195, 1e-6);
    EXPECT_NEAR(Company()->Row().Gas.Target, 25'549.5852, 1e-6);
}

TEST_F(OilGasBusinessTest, OldAndDamagedRowsLoad) {
    Economy().AddIncome(true);
    // The stored profit of 5 must be ignored and worked out again from stage 1. The time left is
    // in milliseconds, so 60000 reads as one minute.
    Database().ExecuteCommand(
        "UPDATE OIL_GAS_COMPANIES_TABLE SET STAGE = 1, PROFIT = 5, IS_UPDATING = 1, TIME_LEFT = 60000");
    Economy().ReloadInfo();
    EXPECT_NEAR(Company()->GetRemainingTime().TotalSeconds(), 60, 0.1);
    EXPECT_NEAR(Company()->GetIncome(false), 23'898'950, 1e-6);

    Database().ExecuteCommand("UPDATE OIL_GAS_COMPANIES_TABLE SET STAGE = 2000000000");
    Economy().ReloadInfo();
    // A stage beyond the end is brought back to the last one, where no contract can be running.
    EXPECT_EQ(Company()->GetCurrentStage(), 62);
    EXPECT_FALSE(Company()->IsUpdating());
}

TEST_F(OilGasBusinessTest, ReachesItsLastContract) {
    Economy().SetBalance(1e14);
    Economy().SetTicketBalance(100);
    std::vector<std::string> customers;
    for (int stage = 0; stage < 62; ++stage) {
        SCOPED_TRACE(stage);
        // Read before the contract starts, so the index in the list is the stage at which the
        // customer was offered.
        customers.push_back(Company()->GetNextCustomer());
        BuyMissingWells();
        ASSERT_TRUE(Company()->StartUpgrade());
        const TimeSpan wait = Company()->GetRemainingTime();
        // The wait grows by eight minutes with each stage: 4 at first, 12 next and 492 for the
        // last.
        EXPECT_EQ(wait.TotalMinutes(), 4 + 8 * stage);
        Company()->ResetTax();
        // The three ways of ending a wait take turns. Every tenth stage passes while the game is
        // closed, the other even ones are skipped with tickets, and the odd ones run out while it
        // is open.
        if (stage % 10 == 0) {
            Restart();
            Clock::Advance(wait);
            Start();
        } else if (stage % 2 == 0) {
            Company()->SkipExpandTimeForTickets();
        } else {
            Clock::Advance(wait);
            Step(1);
        }
        ASSERT_EQ(Company()->GetCurrentStage(), stage + 1);
    }
    EXPECT_EQ(customers.front(), "Western Globe Oil");
    EXPECT_EQ(customers[27], "ChinaEnergy");
    EXPECT_EQ(customers.back(), "XonMobyll");
    EXPECT_EQ(Company()->GetNextCustomer(), "");
    // All 62 raises of 1.109 are compounded on the first profit.
    EXPECT_NEAR(Company()->GetIncome(false), FirstProfit * std::pow(1.109, 62), 1);
    EXPECT_NEAR(Company()->GetCapitalization(), 40e12, 1e12);
    EXPECT_EQ(Events("oil_gas_max_stage_reached"), 1);
    // After the last contract there is nothing left to pay for, buy, start or announce.
    EXPECT_EQ(Company()->NextStageCurrentCost(), 0);
    EXPECT_FALSE(Company()->BuyWells(OilWells, 1));
    EXPECT_FALSE(Company()->StartUpgrade() || Company()->GetNotifyInfo().ShouldNotify);
}

}  // namespace
