/*
 * Holds what shops and factories share: a profit that grows by a fixed factor with each stage,
 * rows for new businesses, and the figures for upgrades and mergers. The constructor looks up the
 * values for the row's size once and brings the row into line with them. Later calculations use
 * _values without a check, relying on the constructor to throw when there are none.
 */
#include "business/shop_factory/StagedBusiness.h"

#include <cmath>
#include <stdexcept>

#include "business/mergers/ConditionContainer.h"
#include "daily/DailyEvents.h"

namespace Korvane::Tessivar::Game {

StagedBusiness::StagedBusiness(const Terms& terms, DataTable saved, std::string skipPlacement)
    : StagedBusinessOf(terms, std::move(saved), std::move(skipPlacement)), _values(Row().Values()) {
    if (!_values) throw std::out_of_range("there is no such size");
    DataTable& row = RepairRow();
    // Matters for a factory of unknown size, for which Values() gave the last entry.
    row.Size = _values->Size;
    // Must come before the profit, which is worked out from the stage: 100 with a factor of 1.5 is
    // 225 at stage 3.
    RepairStage();
    // The designers may have changed the values since the row was written.
    row.Profit = _values->Profit * std::pow(_values->ProfitGrowFactor, row.Stage - 1);
}

// `variant` is an index into the same list that Variants() follows, and `at` throws if it is out
// of range. The profit stays 0 here, as the constructor works it out.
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
    // The next stage multiplies the income, so the gain is the factor less one: 200 with 1.5
    // brings 100 more.
    return GetIncome(false) * (_values->ProfitGrowFactor - 1);
}

void StagedBusiness::EnterStage(DataTable& row) {
    // One more step of the constructor's formula, so the profit is the same after loading.
    row.Profit *= _values->ProfitGrowFactor;
    ReportStage(EventName(), FormatInvariant("{0}{1}", EventName(), EventSize()));
    // Captures only the answer, not the business, so the callback does not depend on the object
    // still being there.
    AfterCommit([isShop = GetBusinessType() == BusinessType::Shop] {
        (isShop ? DailyEvents::OnShopUpgraded : DailyEvents::OnFactoryUpgraded).Raise();
    });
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
            // No value means that a shop or factory has no figure for this condition.
            return std::nullopt;
    }
}

}  // namespace Korvane::Tessivar::Game
