#pragma once

#include "business/framework/RegularTaxBusiness.h"
#include "business/framework/UpgradingBusiness.h"
#include "business/shop_factory/ShopsFactoriesDataTable.h"

namespace Korvane::Tessivar::Game {

/// A business that earns a fixed profit and grows by stages: each is paid for, takes its time, and raises the profit.
class StagedBusiness : public UpgradingBusiness<ShopsFactoriesDataTable, RegularTaxBusiness> {
public:
    const StagedBusinessValues& Values() const { return *_values; }
    int GetCurrentStage() const { return Row().Stage; }
    int GetMaxStage() const { return _values->MaxStage; }
    bool IsMaxStage() const { return GetCurrentStage() >= GetMaxStage(); }
    /// The price of the next stage, and of the one after it.
    double GetNecessaryInvestments() const { return GetCapitalization() * _values->AffiliateFactor; }
    double GetNextLevelInvestments() const;
    /// What the next stage adds to an hour's income.
    double GetExpectedGrowth() const;
    /// Pays for the next stage and begins it. False when that is not possible now.
    bool OpenNewPoints() { return !IsMaxStage() && BeginUpgrade(GetNecessaryInvestments()); }

    NotifyInfo GetNotifyInfo() const override;

    /// The sizes as the player chooses from them.
    static std::vector<BusinessKind::Variant> Variants(DataTable::Kind kind);

protected:
    StagedBusiness(const Terms& terms, DataTable row, std::string skipPlacement);
    static DataTable NewRow(DataTable::Kind kind, int variant);

    /// The kind in event names, and the number of its size there: "shop", 2.
    virtual std::string_view EventName() const = 0;
    virtual int EventSize() const = 0;

private:
    double HourlyProfit() const override { return Row().Profit; }
    void CompleteUpgrade(DataTable& row) override;
    std::optional<double> ValueFor(MergeConditionType type) const override;
    std::vector<Indication> Indications() const override;

    std::shared_ptr<const StagedBusinessValues> _values;
};

}  // namespace Korvane::Tessivar::Game
