#pragma once

#include "business/bank/BanksDataTable.h"
#include "business/framework/StagedBusinessOf.h"

namespace Korvane::Tessivar::Game {

using BankBusinessInfo = BusinessRecord<BanksDataTable>;

/// A bank gains or loses by the two rates that the player sets. Each payday its deposits grow until the vault is full,
/// and its profit until it has reached that of its stage; a stage is a larger vault.
class BankBusiness : public StagedBusinessOf<BanksDataTable> {
public:
    explicit BankBusiness(DataTable row);
    static DataTable NewRow(int variant);

    int GetMaxStage() const final { return DataTable::MaxStage; }
    double GetNecessaryInvestments() const final { return Row().UpdateCost; }
    double GetNextLevelInvestments() const final { return Row().UpdateCost * DataTable::AffiliateGrowFactor; }
    /// What the next stage brings an hour once the bank has grown into it. At bad rates it costs.
    double GetExpectedGrowth() const;
    /// Not at bad rates, nor before the bank has grown into its present vault.
    bool IsNextStageWorthIt() const override;
    // What loans bring and deposits cost from payday to payday. They differ by what the bank earns in that time.
    double GetProceedsFromCredits() const { return GetPaymentsToDepositors() + GetIncome(false) / PeriodsPerHour; }
    double GetPaymentsToDepositors() const { return Row().DepositInterest() / PeriodsPerHour; }

    /// Sets the rates, within their bounds. One that moves by a hundredth or less stays.
    bool SetValues(double deposits, double credits);

    /// A bank from the time of the old income formula is owed two days of that income, once. It may be 0.
    bool IsCompensationDue() const;
    double GetCompensation() const;
    bool ClaimCompensation();

private:
    static constexpr double PeriodsPerHour = 3;

    void Repair();
    double HourlyProfit() const override { return Row().Profit; }
    Earnings EarnInterval(const IncomeInterval& interval) override;
    void OnTick() override;
    void EnterStage(DataTable& row) override;
    bool OnOpening() override;
    std::optional<double> ValueFor(MergeConditionType type) const override;

    bool HasFlag(std::string_view name) const;
    void SetFlag(std::string_view name);
    std::string KeyOf(std::string_view name) const;
    UtcTime ReadLastPayday() const;
    /// A part of a change.
    void SaveLastPayday();

    /// Until the first income step has replayed the absence, the tick would count its paydays as well.
    bool _addedIncome = false;
};

}  // namespace Korvane::Tessivar::Game
