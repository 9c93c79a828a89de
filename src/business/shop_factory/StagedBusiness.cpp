#include "business/shop_factory/StagedBusiness.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "business/mergers/ConditionContainer.h"
#include "core/BalanceCounter.h"

namespace Korvane::Tessivar::Game {

StagedBusiness::StagedBusiness(const Terms& terms, DataTable saved, std::string skipPlacement)
    : UpgradingBusiness(terms, std::move(saved), std::move(skipPlacement)), _values(Row().Values()) {
    if (!_values) throw std::out_of_range("there is no such size");
    DataTable& row = RepairRow();
    row.Size = _values->Size;
    row.Stage = std::clamp(row.Stage, 1, _values->MaxStage);
    row.IsUpdating = row.IsUpdating && !IsMaxStage();
    // The designers may have changed the values since the row was written.
    row.Profit = _values->Profit * std::pow(_values->ProfitGrowFactor, row.Stage - 1);
}

ShopsFactoriesDataTable StagedBusiness::NewRow(DataTable::Kind kind, int variant) {
    const StagedBusinessValues& values = *DataTable::Sizes(kind).at(static_cast<std::size_t>(variant));
    DataTable row;
    row.Type = kind;
    row.Size = values.Size;
    row.Capitalization = values.Capitalization;
    return row;
}

std::vector<BusinessKind::Variant> StagedBusiness::Variants(DataTable::Kind kind) {
    std::vector<BusinessKind::Variant> variants;
    for (const auto& values : DataTable::Sizes(kind))
        variants.push_back({values->BusinessLevelString, values->Picture, values->Capitalization});
    return variants;
}

double StagedBusiness::GetNextLevelInvestments() const {
    return (GetCapitalization() + GetNecessaryInvestments()) * _values->AffiliateFactor;
}

double StagedBusiness::GetExpectedGrowth() const {
    const double profit = WithOwnBooster(Row().Profit);
    return profit * _values->ProfitGrowFactor - profit;
}

void StagedBusiness::CompleteUpgrade(DataTable& row) {
    ++row.Stage;
    row.Capitalization += GetNecessaryInvestments();
    row.Profit *= _values->ProfitGrowFactor;

    const auto report = [this](std::string_view stage) {
        Report(FormatInvariant("{0}_{1}_stage_reached", EventName(), stage));
        Report(FormatInvariant("{0}{1}_{2}_stage_reached", EventName(), EventSize(), stage));
    };
    report("new");
    if (IsMaxStage()) report("max");
    // TODO(daily): tell the daily tasks that a business of this kind was upgraded.
    AfterCommit([] { BalanceCounter::Instance->OnBusinessUpgraded.Raise(); });
}

std::optional<double> StagedBusiness::ValueFor(MergeConditionType type) const {
    switch (type) {
        case MergeConditionType::BusinessStage:
            return Row().Stage;
        case MergeConditionType::MinimumProfit:
            return WithOwnBooster(Row().Profit);
        case MergeConditionType::BusinessSize:
            return static_cast<double>(Row().Size);
        default:
            return std::nullopt;
    }
}

std::vector<DefaultBusiness::Indication> StagedBusiness::Indications() const {
    return {Indication::OutOf(BusinessIndicationType::Stage, GetCurrentStage(), GetMaxStage()),
            Indication::TimeLeft(Upgrade())};
}

NotifyInfo StagedBusiness::GetNotifyInfo() const {
    const bool canGrow = !IsUpdating() && !IsMaxStage();
    if (!canGrow || BalanceCounter::Instance->Balance < GetNecessaryInvestments()) return {};
    return {true, 1, false};
}

}  // namespace Korvane::Tessivar::Game
