#pragma once

#include <cstdint>

#include "business/framework/BusinessRow.h"

namespace Korvane::Tessivar::Game {

/// One of the two interest rates of a bank, in percent.
struct BankRate {
    double least;
    double most;
    /// What a new bank starts with.
    double usual;
    /// Where the bank earns most.
    double best;
};

/// A bank. The defaults are those of a new one, but for the capitalization.
struct BanksDataTable : BusinessRow {
    // Twin in tools/simulate.py: bank().
    static constexpr int MaxStage = 40;
    static constexpr BankRate DepositRate{.least = 6.3, .most = 8.5, .usual = 7.04, .best = 6.8};
    static constexpr BankRate CreditRate{.least = 7.4, .most = 10.8, .usual = 8.85, .best = 9.9};
    static constexpr double DefaultCapitalization = 10'000'000;
    static constexpr double DefaultUpdateCost = 1'850'000;
    static constexpr double DefaultBaseProfit = 298'512.44;
    static constexpr std::int64_t DefaultVaultCapacity = 15'000'000;
    // What a stage multiplies by: the price of the next one, the vault, the target of the base profit.
    static constexpr double AffiliateGrowFactor = 1.24;
    static constexpr double VaultGrowFactor = 1.36;
    static constexpr double BaseProfitGrowFactor = 1.205;
    // What a payday multiplies by: the deposits, the base profit.
    static constexpr double DepositGrowFactor = 1.11;
    static constexpr double ProfitGrowFactor = 1.07;
    /// The share of the deposits that is lent at the highest credit rate.
    static constexpr double MinMoneyInCreditFactor = 0.7;
    /// From payday to payday.
    static constexpr TimeSpan Period = TimeSpan::FromMinutes(20);

    int Stage = 1;
    /// The price and the minutes of the next upgrade.
    double UpdateCost = DefaultUpdateCost;
    double UpdateTime = 30;
    /// An hour's profit at the usual rates, and at those that are set. New and very old rows have 0: the model fills it
    /// in.
    double BaseProfit = 0;
    double Profit = 0;
    double DepositPercent = DepositRate.usual;
    double CreditPercent = CreditRate.usual;
    /// The depositors' money, and the part of it that is lent.
    double TotalMoney = 10'000'000;
    double MoneyInCredits = 0;
    std::int64_t VaultCapacity = DefaultVaultCapacity;
    // Of the last payday.
    double LastDepositIncome = 0;
    double LastCreditIncome = 0;
    double LastDepositPayment = 0;
    /// When that was. It has no column: the bank keeps it among the preferences of the save.
    UtcTime LastIncomeTime;

    TimeSpan UpgradeDuration() const;
    /// 1 at the usual rates; negative far from the best ones.
    double ProfitMultiplier() const;
    double MoneyInCreditsFactor() const;
    /// What the base profit grows to at this stage.
    double TargetBaseProfit() const;
    // The interest of one period.
    double CreditInterest() const { return MoneyInCredits * CreditPercent / 100; }
    double DepositInterest() const { return TotalMoney * DepositPercent / 100; }

    void ChangeProfit() { Profit = BaseProfit * ProfitMultiplier(); }
    /// Deposits and profit grow. It pays nothing: that is up to the income step.
    void PayDay();
    /// Early versions counted the stages differently: finds the stage that the capitalization has paid for.
    void RebuildStage();

    static std::int64_t ExpandedVault(std::int64_t capacity);
    static std::int64_t GetExpectedVaultCapacity(int stage);
};
void Describe(DataBase::Columns<BanksDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
