/*
 * Checks a bank by its sums and then by its screens. Every 20 minutes is a payday, at which
 * deposits grow by 11 percent up to the vault's capacity and profit by 7 percent up to the limit
 * of the stage, while upgrades raise both limits. The first fixture moves the clock over absences
 * and restarts and writes old or damaged rows into the table, which take effect once the game
 * reloads. The second sets rates and claims the compensation by taps.
 */
#include <cmath>

#include "business/bank/BankBusiness.h"
#include "business/screens/BusinessScreen.h"
#include "core/StringFormatter.h"
#include "engine/ui/Label.h"
#include "shell/windows/ScreenManager.h"
#include "tests/business/BusinessScreenTest.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

// Hourly profit at stage 1 with the rates a new bank starts with and no booster. The other profits
// are given as multiples of it.
constexpr double PerHour = 298'512.44;

std::shared_ptr<BankBusiness> OpenBank() {
    return std::dynamic_pointer_cast<BankBusiness>(BusinessKind::Open(BusinessType::Bank, 0, "Meridian"));
}

std::shared_ptr<BankBusiness> OnlyBank() {
    // Looked up at each call, so that after a reload or restart a test sees the bank that is now
    // in the list.
    return std::dynamic_pointer_cast<BankBusiness>(BalanceCounter::Instance->GetBusinessList().at(0));
}

/// A bank as the first versions saved it, with 8 of 10 million lent.
void InsertOldBank(double capitalization, double creditPercent = 8.85) {
    // Writes the row only. The caller must reload the game before the bank appears in its list.
    Database().ExecuteCommand(
        "INSERT INTO BANKS_TABLE (TITLE, STAGE, UPDATE_COST, UPDATE_TIME, CAPITALIZATION, CREDIT_PERCENT, "
        "DEPOSIT_PERCENT, TOTAL_MONEY, MONEY_IN_CREDITS, VAULT_CAPACITY) "
        "VALUES ('Old', 1, 1850000, 30, ?, ?, 7.04, 10000000, 8000000, 15000000)",
        capitalization, creditPercent);
}

class BankBusinessTest : public EconomyTest {
public:
    BankBusinessTest() {
        Start();
        Economy().SetBalance(1e12);
    }
};

TEST_F(BankBusinessTest, RatesDecideBetweenGainAndLoss) {
    const auto bank = OpenBank();
    EXPECT_EQ(Events("bank_opened"), 1);
    EXPECT_NEAR(bank->Row().MoneyInCredits, 8'720'588.24, 0.01);
    EXPECT_FALSE(bank->IsCompensationDue());
    bank->StartBoosterTimer();

    // The booster doubles gains and leaves losses alone, hence 2 * 2.29 but plain -1.91. Rates of
    // 100 and 0 give the same result as 8.5 and 7.4, as they are brought back to these limits.
    const struct {
        double deposits;
        double credits;
        double factor;
    } cases[] = {{7.045, 8.85, 2}, {6.8, 9.9, 2 * 2.29}, {8.5, 7.4, -1.91}, {100, 0, -1.91}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.deposits);
        ASSERT_TRUE(bank->SetValues(each.deposits, each.credits));
        EXPECT_NEAR(bank->GetIncome(false), each.factor * PerHour, 0.01);
        // The next stage brings 20.5 percent more, so the expected growth is that share of the
        // present income, and negative with a loss.
        EXPECT_NEAR(bank->GetExpectedGrowth(), 0.205 * each.factor * PerHour, 0.01);
        EXPECT_EQ(bank->GetNotifyInfo().ShouldNotify, each.factor > 0);
        const double debt = bank->Tax()->GetTaxAmount();
        EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(1), true), each.factor * PerHour, 0.01);
        // Tax grows by 9 percent of a gain. A loss adds none and takes none back.
        EXPECT_NEAR(bank->Tax()->GetTaxAmount() - debt, std::max(0.0, 0.09 * each.factor * PerHour), 0.01);
    }
    EXPECT_FALSE(bank->SetValues(NAN, 9));
    // One event for each accepted pair of rates, none for the refused NAN.
    EXPECT_EQ(Events("bank_configuration_changed"), 4);
}

TEST_F(BankBusinessTest, UpgradeThatEndsInAnAbsenceCountsFromItsPayday) {
    const auto bank = OpenBank();
    ASSERT_TRUE(bank->StartUpgrade());
    // Paydays after 20 minutes at stage 1, then after 40 to 120 at stage 2, whose profit is 1.205 times as much.
    const double thirds = 1 + 1 + 1.07 + 1.07 * 1.07 + 1.205 + 1.205;
    // The upgrade takes 30 minutes, so the payday at 20 still has the limit of stage 1. Those at
    // 40 and 60 add 7 percent each, and at 80 the 1.07 cubed, 1.225, is cut to 1.205. The last ten
    // minutes are half a period, hence the sixth.
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromMinutes(130)), PerHour * (thirds / 3 + 1.205 / 6), 0.01);
    EXPECT_EQ(bank->GetCurrentStage(), 2);
    EXPECT_EQ(bank->Row().VaultCapacity, 20'400'000);
    EXPECT_DOUBLE_EQ(bank->GetCapitalization(), 11'850'000);
    // Six paydays in 130 minutes, which makes about 18.7 million. A seventh would give 20.76
    // million, so the one at minute 140 fills the vault to 20.4 million.
    const double deposits = 1e7 * std::pow(1.11, 6);
    EXPECT_NEAR(bank->Row().TotalMoney, deposits, 0.01);

    // The tick goes on where the absence ended.
    Step(5);
    EXPECT_NEAR(bank->Row().TotalMoney, deposits, 0.01);
    Clock::Advance(TimeSpan::FromMinutes(10));
    Step(5);
    EXPECT_EQ(bank->Row().TotalMoney, 20'400'000);
    EXPECT_GT(bank->Row().LastDepositIncome, 0);
    EarnedAfter(TimeSpan::FromMinutes(20));
    EXPECT_EQ(bank->Row().LastDepositIncome, 0) << "the vault is full";
}

// A stage was recommended again and again before the one that was paid for had brought anything.
TEST_F(BankBusinessTest, HasNoDotUntilItHasGrownIntoItsVault) {
    const auto bank = OpenBank();
    ASSERT_TRUE(bank->StartUpgrade() && bank->SkipExpandTime());
    // The stage is paid for, but the profit still stands at the old limit and needs paydays to
    // grow.
    EXPECT_FALSE(bank->GetNotifyInfo().ShouldNotify);
    EarnedAfter(TimeSpan::FromHours(1));
    Economy().ReloadInfo();
    // An hour has three paydays, enough to reach the limit. The reloaded profit may be a fraction
    // of a cent below it and must still count as grown.
    EXPECT_TRUE(OnlyBank()->GetNotifyInfo().ShouldNotify) << "the file rounds its profit to cents";
}

// Each start threw the begun period away.
TEST_F(BankBusinessTest, ShortVisitsBringEveryPayday) {
    OpenBank();
    // Room enough that the vault's limit doesn't stop the growth that is counted here.
    Database().ExecuteCommand("UPDATE BANKS_TABLE SET VAULT_CAPACITY = 1000000000");
    Economy().ReloadInfo();
    for (int visit = 1; visit <= 12; ++visit) {
        Kill();
        Clock::Advance(TimeSpan::FromMinutes(11));
        Start();
        Step(2);
        // Whole paydays since the opening, by integer division: 11 minutes give 0, 22 give 1 and
        // 132 give 6. No single visit lasts a full period, so the begun one must survive each
        // restart.
        EXPECT_NEAR(OnlyBank()->Row().TotalMoney, 1e7 * std::pow(1.11, visit * 11 / 20), 1) << visit;
    }
}

TEST_F(BankBusinessTest, GrowsToItsLastStageOverWeeks) {
    OpenBank();
    double profit = PerHour;
    double price = 1'850'000;
    double minutes = 30;
    for (int stage = 1; stage < 40; ++stage) {
        SCOPED_TRACE(stage);
        // Pays what is owed first, so that the balance read next is the start of this round.
        Economy().AddIncome(false);
        double balance = Economy().Balance;
        ASSERT_TRUE(OnlyBank()->StartUpgrade());
        EXPECT_FALSE(OnlyBank()->StartUpgrade());
        balance -= price;
        for (int minute = 20; minute <= 12 * 60; minute += 20) {
            balance += profit / 3;
            // A payday pays the profit so far and then raises it. The higher limit holds only for
            // paydays later than the end of the upgrade, which is why a payday in that very minute
            // still takes the old one.
            profit = std::min(profit * 1.07, PerHour * std::pow(1.205, minute > minutes ? stage : stage - 1));
        }
        EarnedAfter(TimeSpan::FromHours(12));
        // The file keeps cents.
        ASSERT_NEAR(Economy().Balance, balance, 1e-6 * price);
        Economy().ReloadInfo();
        price *= 1.24;
        // The last upgrade takes 30 + 38 * 15 = 600 minutes, so each ends within the 12 hours of
        // its round.
        minutes += 15;
    }
    const auto bank = OnlyBank();
    EXPECT_TRUE(bank->IsMaxStage());
    EXPECT_FALSE(bank->StartUpgrade());
    EXPECT_FALSE(bank->GetNotifyInfo().ShouldNotify);
    EXPECT_EQ(bank->Row().VaultCapacity, BanksDataTable::GetExpectedVaultCapacity(40));
    EXPECT_EQ(Events("bank_new_stage_reached"), 39);
    EXPECT_EQ(Events("bank_max_stage_reached"), 1);
}

TEST_F(BankBusinessTest, LateSkipCompletesNothingAndCostsNothing) {
    const auto bank = OpenBank();
    Economy().SetTicketBalance(2);
    ASSERT_TRUE(bank->StartUpgrade());
    // Belongs to the first upgrade. Called during the second it must return false, or the second
    // stage would come for nothing.
    const auto lateReward = bank->Upgrade().Skip();
    EXPECT_TRUE(bank->SkipExpandTimeForTickets());
    // The upgrade is already complete, so the second ticket stays.
    EXPECT_FALSE(bank->SkipExpandTimeForTickets());
    Step(1);
    ASSERT_TRUE(bank->StartUpgrade());
    EXPECT_FALSE(lateReward());
    EXPECT_EQ(bank->GetCurrentStage(), 2);
    EXPECT_EQ(Economy().TicketsBalance, 1);
}

TEST_F(BankBusinessTest, OldBankGetsItsStageOnce) {
    const struct {
        double saved;
        int stage;
        double capitalization;
    } cases[] = {{9e6, 1, 1e7}, {11e6, 3, 11'850'000}, {1e15, 40, 1e7 + 1.85e6 * (std::pow(1.24, 39) - 1) / 0.24}};
    // The stage is found from the saved capitalization. For stage 40 the expected value is the
    // starting 10 million plus 39 upgrades, the first for 1.85 million and each later one 1.24
    // times as dear, summed as a geometric series.
    for (const auto& each : cases) {
        SCOPED_TRACE(each.saved);
        // At stage 1 the saved capacity stands. A higher stage calls for a larger vault, so the
        // repair is logged.
        if (each.stage > 1) ExpectLog("vault capacity 15000000 repaired to");
        InsertOldBank(each.saved);
        Economy().ReloadInfo();
        EXPECT_EQ(OnlyBank()->GetCurrentStage(), each.stage);
        EXPECT_NEAR(OnlyBank()->GetCapitalization(), each.capitalization, 1);
        EXPECT_NEAR(OnlyBank()->GetIncome(false) / PerHour, std::pow(1.205, each.stage - 1), 1e-6);

        // The stage is no longer taken from the capitalization: -5 becomes 1 even for the bank
        // that had just been given 40.
        Database().ExecuteCommand("UPDATE BANKS_TABLE SET STAGE = -5, IS_UPDATING = 1, UPDATE_TIME = 1e300");
        Economy().ReloadInfo();
        EXPECT_EQ(OnlyBank()->GetCurrentStage(), 1);
        Economy().CloseBusiness(OnlyBank());
    }

    OpenBank();
    Database().ExecuteCommand("UPDATE BANKS_TABLE SET UPDATE_TIME = 630");
    Economy().ReloadInfo();
    ASSERT_TRUE(OnlyBank()->StartUpgrade() && OnlyBank()->SkipExpandTime());
    EXPECT_EQ(OnlyBank()->Row().UpdateTime, 200) << "the next one takes no whole night";
}

TEST_F(BankBusinessTest, DamagedRatesAndProfitStayWithinTheirLimits) {
    const std::pair<std::string, double> cases[] = {
        {"CREDIT_PERCENT = 1000", 1.15}, {"CREDIT_PERCENT = -1000", -0.45}, {"DEPOSIT_PERCENT = 1000", -0.46},
        {"DEPOSIT_PERCENT = 0", 0.74},   {"BASE_PROFIT = 1e20", 1},         {"BASE_PROFIT = -1e20", 1}};
    // Each round closes its bank, so that OnlyBank finds the damaged one in the next. Rates are
    // cut to their limits, and a profit far out of range in either direction ends as the normal
    // one.
    for (const auto& [damage, factor] : cases) {
        OpenBank();
        Database().ExecuteCommand("UPDATE BANKS_TABLE SET " + damage);
        Economy().ReloadInfo();
        EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(1)), factor * PerHour, 0.1) << damage;
        Economy().CloseBusiness(OnlyBank());
    }
}

class BankScreenTest : public BusinessScreenTest {
public:
    void ShowBank() {
        SceneObject& screen = ScreenManager::Instance->GetScreen("BankBusinessView");
        screen.Get<BusinessScreen>()->Open(OnlyBank());
        Wait(2);
    }
};

TEST_F(BankScreenTest, RatesAndVaultAreSetFromTheScreen) {
    Economy().SetBalance(12e6);
    Economy().SetTicketBalance(1);
    OpenBank();
    ShowBank();
    Press("percentsButton");
    Tap("credits/slider");
    EXPECT_EQ(Text("credits/value"), "9.10%");
    // The slider changes only what the page shows. The bank keeps its rate until the button
    // confirms it.
    EXPECT_EQ(OnlyBank()->Row().CreditPercent, 8.85);
    Press("setValuesButton");
    EXPECT_EQ(Text("creditsPercent"), "9.10%");
    EXPECT_EQ(Text("income"), StringFormatter::GetCurrencyFormatString(1.25 * PerHour));
    // Both amounts are for one payday: 7.04 percent of 10 million, divided by 3. Proceeds less
    // payments are 124,380.18, a third of the hourly income above.
    EXPECT_EQ(Text("paymentsToDepositors/value"), "− $ 234,666.67");
    EXPECT_EQ(Text("proceedsFromCredits/value"), "+ $ 359,046.85");
    Press("percentsButton");
    Press("defaultValuesButton");
    EXPECT_EQ(Text("creditsPercent"), "8.85%");

    Press("invest");
    Press("skipExpandTime");
    EXPECT_EQ(Text("maxFunds"), "/ $ 20,400,000");
}

TEST_F(BankScreenTest, ALossIsRedAndGetsNoBooster) {
    Economy().SetBalance(12e6);
    Economy().SetTicketBalance(1);
    OpenBank();
    ShowBank();
    for (const bool isLoss : {true, false}) {
        // The loss comes first and the gain second, so the page must also bring back the colour,
        // booster and dot that it had taken away.
        ASSERT_TRUE(isLoss ? OnlyBank()->SetValues(8.5, 7.4) : OnlyBank()->SetValues(6.8, 9.9));
        Wait(1);
        EXPECT_EQ(Reveal("income").Get<Label>()->GetThemeColour(), ThemeColour(isLoss ? "negative" : "text"));
        EXPECT_EQ(IsShown("incomeBlock/boosterButton"), !isLoss);
        EXPECT_EQ(IsShown("invest/notify/dot"), !isLoss);
    }
}

TEST_F(BankScreenTest, CompensationIsPaidOnceHoweverItsPopupEnds) {
    InsertOldBank(1e7);
    Economy().ReloadInfo();
    ShowBank();
    EXPECT_EQ(Text("compensationValueText"), "$ 576,000.00");
    // Ends the game while the popup is open and nothing has been claimed. The compensation must
    // still be due afterwards and not yet paid.
    KillAndReopen();
    Wait(1);
    ShowBank();

    // What the balance holds beyond the earnings of businesses, so the income that runs on
    // meanwhile doesn't blur the compensation.
    const auto gifts = [] { return Economy().Balance - Economy().TotalBusinessIncome; };
    EXPECT_NEAR(gifts(), 0, 0.1);
    // Leaving by the back button pays just like claiming. After that neither another claim nor a
    // restart may pay again.
    Back();
    Wait(3);
    EXPECT_NEAR(gifts(), 576'000, 0.1);
    EXPECT_FALSE(IsShown("claimButton"));
    EXPECT_FALSE(OnlyBank()->ClaimCompensation());
    KillAndReopen();
    EXPECT_NEAR(gifts(), 576'000, 0.1);
    EXPECT_FALSE(OnlyBank()->IsCompensationDue());
}

TEST_F(BankScreenTest, OldCreditRateIsRaisedWithACompensationOfNothing) {
    // The saved 7.2 lies below the lowest rate of 7.4. The popup appears although it pays nothing,
    // and the claim raises the rate.
    InsertOldBank(1e7, 7.2);
    Economy().ReloadInfo();
    ShowBank();
    EXPECT_EQ(Text("compensationValueText"), "$ 0.00");
    Press("claimButton");
    EXPECT_EQ(Text("creditsPercent"), "7.40%");
}

}  // namespace
