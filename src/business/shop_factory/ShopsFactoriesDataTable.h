#pragma once

#include "business/framework/BusinessRow.h"
#include "business/shop_factory/StagedBusinessValues.h"

namespace Korvane::Tessivar::Game {

// What the column TYPE holds.
inline constexpr int SHOP_ID = 0;
inline constexpr int FACTORY_ID = 1;

/// A shop or factory.
struct ShopsFactoriesDataTable : BusinessRow {
    enum class Kind { Shop = SHOP_ID, Factory = FACTORY_ID };

    Kind Type = Kind::Shop;
    BusinessSize Size = BusinessSize::Small;
    int Stage = 1;
    /// An hour's income, without boosters and before tax.
    double Profit = 0;
    // Nothing reads these two.
    double UpdateCost = 0;
    double UpdateTime = 0;

    /// The designers' values of its size; null for a shop of a size that there is not.
    std::shared_ptr<const StagedBusinessValues> Values() const;
    TimeSpan UpgradeDuration() const;

    static const StagedBusinessSizes& Sizes(Kind kind);
};
void Describe(DataBase::Columns<ShopsFactoriesDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
