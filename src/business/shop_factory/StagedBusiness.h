#pragma once

#include "business/framework/StagedBusinessOf.h"
#include "business/shop_factory/ShopsFactoriesDataTable.h"

namespace Korvane::Tessivar::Game {

/// A business that earns a fixed profit and grows by stages: each is paid for, takes its time, and raises the profit.
class StagedBusiness : public StagedBusinessOf<ShopsFactoriesDataTable> {
public:
    const StagedBusinessValues& Values() const { return *_values; }
    int GetMaxStage() const final { return _values->MaxStage; }
    double GetNecessaryInvestments() const final { return GetCapitalization() * _values->AffiliateFactor; }
    double GetNextLevelInvestments() const final;
    /// What the next stage adds to an hour's income.
    double GetExpectedGrowth() const;
    bool OpenNewPoints() { return StartUpgrade(); }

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
    void EnterStage(DataTable& row) override;
    std::optional<double> ValueFor(MergeConditionType type) const override;

    std::shared_ptr<const StagedBusinessValues> _values;
};

}  // namespace Korvane::Tessivar::Game
