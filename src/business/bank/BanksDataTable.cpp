/*
 * Holds the arithmetic of a bank: what its rates are worth, what a payday changes and how its
 * vault and target profit grow by stage. PayDay is the step that moves a row forward; it uses the
 * multiplier, the lent share and the target computed by the other methods. The growth of deposits
 * and profit is capped, so repeated paydays settle at the limits of the stage.
 */
#include "business/bank/BanksDataTable.h"

#include <algorithm>
#include <cmath>

namespace Korvane::Tessivar::Game {
namespace {

/// At the best rates.
constexpr double BestProfitMultiplier = 2.29;
// Beyond anything that a sound row holds.
constexpr double MostUpgradeMinutes = 7 * 24 * 60;
constexpr double LargestVault = 1e18;

}  // namespace

void Describe(DataBase::Columns<BanksDataTable>& columns) {
    using Row = BanksDataTable;
    DescribeBusiness(columns, "BANKS_TABLE");
    DescribeBooster(columns);
    DescribeRegularTax(columns);
    DescribeUpgrade(columns);
    columns("STAGE", &Row::Stage);
    columns("UPDATE_COST", &Row::UpdateCost);
    columns("UPDATE_TIME", &Row::UpdateTime);
    columns("BASE_PROFIT", &Row::BaseProfit);
    columns("PROFIT", &Row::Profit);
    columns("DEPOSIT_PERCENT", &Row::DepositPercent);
    columns("CREDIT_PERCENT", &Row::CreditPercent);
    columns("TOTAL_MONEY", &Row::TotalMoney);
    columns("MONEY_IN_CREDITS", &Row::MoneyInCredits);
    columns("VAULT_CAPACITY", &Row::VaultCapacity);
    columns("LAST_DEPOSIT_INCOME", &Row::LastDepositIncome);
    columns("LAST_CREDIT_INCOME", &Row::LastCreditIncome);
    columns("LAST_DEPOSIT_PAYMENT", &Row::LastDepositPayment);
}

// A negative time counts as 0, and a longer one than 10,080 minutes as seven days.
TimeSpan BanksDataTable::UpgradeDuration() const {
    return TimeSpan::FromMinutes(std::clamp(UpdateTime, 0.0, MostUpgradeMinutes));
}

// Each percentage point away from a best rate costs 1. The usual rates give 2.29 - 0.24 - 1.05 =
// 1; deposits at 8.5 with credits at 7.4 give 2.29 - 1.7 - 2.5 = -1.91, a loss.
double BanksDataTable::ProfitMultiplier() const {
    return BestProfitMultiplier - std::abs(DepositRate.best - DepositPercent) -
           std::abs(CreditRate.best - CreditPercent);
}

// Falls in a straight line from 1 at the lowest credit rate to 0.7 at the highest; halfway, at
// 9.1, it is 0.85.
double BanksDataTable::MoneyInCreditsFactor() const {
    return (CreditPercent - CreditRate.least) * (MinMoneyInCreditFactor - 1) / (CreditRate.most - CreditRate.least) + 1;
}

double BanksDataTable::TargetBaseProfit() const {
    return DefaultBaseProfit * std::pow(BaseProfitGrowFactor, Stage - 1);
}

void BanksDataTable::PayDay() {
    // Both interests are taken before the balances change, so they belong to the period that has
    // just ended.
    LastCreditIncome = CreditInterest();
    LastDepositPayment = DepositInterest();

    const auto capacity = static_cast<double>(VaultCapacity);
    const double growth = TotalMoney * DepositGrowFactor - TotalMoney;
    // The exact comparison works because the cap below stores the capacity itself once the vault
    // is full.
    LastDepositIncome = TotalMoney == capacity ? 0 : growth;
    TotalMoney = std::min(TotalMoney + growth, capacity);
    MoneyInCredits = TotalMoney * MoneyInCreditsFactor();

    // Growth stops at the target: a base profit above it is brought down, and one of 0 stays 0.
    BaseProfit = std::min(BaseProfit * ProfitGrowFactor, TargetBaseProfit());
    ChangeProfit();
}

void BanksDataTable::RebuildStage() {
    double paid = DefaultCapitalization;
    int upgrades = 0;
    // Adds up upgrade prices until they cover the capitalization. For 12 million the sum goes from
    // 10 to 11.85 to 14.144 million, which is two upgrades and stage 4, and the capitalization
    // becomes 14.144 million.
    for (; upgrades + 1 < MaxStage && paid < Capitalization; ++upgrades)
        paid += DefaultUpdateCost * std::pow(AffiliateGrowFactor, upgrades);
    Capitalization = paid;
    // Whoever had upgraded at all gets one stage on top.
    Stage = upgrades == 0 ? 1 : std::min(upgrades + 2, MaxStage);
}

// The limit of 1e18 lies below the largest 64-bit integer, so the cast back cannot overflow.
// Fractions are cut off.
std::int64_t BanksDataTable::ExpandedVault(std::int64_t capacity) {
    return static_cast<std::int64_t>(std::min(VaultGrowFactor * static_cast<double>(capacity), LargestVault));
}

// Repeats the single step instead of using a power, so that the fractions are cut at each stage
// just as in ExpandedVault. Stage 1 or less gives the default vault, stage 2 gives 20.4 million.
std::int64_t BanksDataTable::GetExpectedVaultCapacity(int stage) {
    std::int64_t capacity = DefaultVaultCapacity;
    for (int reached = 1; reached < stage; ++reached)
        capacity = ExpandedVault(capacity);
    return capacity;
}

}  // namespace Korvane::Tessivar::Game
