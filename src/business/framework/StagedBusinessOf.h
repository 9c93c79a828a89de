#pragma once

#include <algorithm>

#include "business/framework/IStagedBusiness.h"
#include "business/framework/RegularTaxBusiness.h"
#include "business/framework/UpgradingBusiness.h"
#include "core/BalanceCounter.h"

namespace Korvane::Tessivar::Game {

/// Base of the kinds that grow by stages. It buys and counts the stages, adds their price to the capitalization, and
/// gives the badge and the status lines. The row has `int Stage`; the kind names the last stage and the prices, calls
/// `RepairStage` in its constructor, and says what else a stage brings:
///
///     void EnterStage(BanksDataTable& row) override {
///         row.VaultCapacity *= VaultGrowFactor;
///         ReportStage("bank");
///     }
///
/// `NextStageView` is the foot of its screen.
template <class RowType>
class StagedBusinessOf : public UpgradingBusiness<RowType, RegularTaxBusiness>, public IStagedBusiness {
    using Base = UpgradingBusiness<RowType, RegularTaxBusiness>;

public:
    int GetCurrentStage() const final { return this->Row().Stage; }
    bool StartUpgrade() final { return !IsMaxStage() && this->BeginUpgrade(GetNecessaryInvestments()); }
    Wait& Upgrade() final { return Base::Upgrade(); }
    const Wait& Upgrade() const { return Base::Upgrade(); }

    NotifyInfo GetNotifyInfo() const override {
        const bool canGrow = !this->IsUpdating() && !IsMaxStage() && this->IsNextStageWorthIt();
        if (!canGrow || BalanceCounter::Instance->Balance < GetNecessaryInvestments()) return {};
        return {true, 1, false};
    }

protected:
    using Base::Base;
    using Indication = DefaultBusiness::Indication;

    /// Part of the change that completes a stage; `Stage` and `Capitalization` are the new ones.
    virtual void EnterStage(RowType& row) = 0;

    /// Brings the stage of a saved row into the range that there is.
    void RepairStage() {
        RowType& row = this->RepairRow();
        row.Stage = std::clamp(row.Stage, 1, GetMaxStage());
        row.IsUpdating = row.IsUpdating && !IsMaxStage();
    }
    /// "NAME_new_stage_reached" for each name, then "NAME_max_stage_reached" at the last stage.
    void ReportStage(const auto&... names) {
        (this->Report(std::string(names) + "_new_stage_reached"), ...);
        if (IsMaxStage()) (this->Report(std::string(names) + "_max_stage_reached"), ...);
    }

    std::vector<Indication> Indications() const override {
        return {Indication::OutOf(BusinessIndicationType::Stage, GetCurrentStage(), GetMaxStage()),
                Indication::TimeLeft(Upgrade())};
    }

private:
    double UpgradePrice() const final { return GetNecessaryInvestments(); }
    void CompleteUpgrade(RowType& row) final {
        ++row.Stage;
        EnterStage(row);
        this->AfterCommit([] { BalanceCounter::Instance->OnBusinessUpgraded.Raise(); });
    }
};

}  // namespace Korvane::Tessivar::Game
