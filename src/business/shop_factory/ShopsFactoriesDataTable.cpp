/*
 * Ties the fields of a shop or factory to the columns of their common table and looks up the
 * designers' values for it. The type selects the list, the size the entry in it, and the stage the
 * building time.
 */
#include "business/shop_factory/ShopsFactoriesDataTable.h"

namespace Korvane::Tessivar::Game {

void Describe(DataBase::Columns<ShopsFactoriesDataTable>& columns) {
    using Row = ShopsFactoriesDataTable;
    DescribeBusiness(columns, "SHOPS_FACTORIES_TABLE");
    DescribeBooster(columns);
    DescribeRegularTax(columns);
    DescribeUpgrade(columns);
    columns("TYPE", &Row::Type);
    // LEVEL holds the size; the stage reached is in STAGE.
    columns("LEVEL", &Row::Size);
    columns("STAGE", &Row::Stage);
    columns("PROFIT", &Row::Profit);
    columns("UPDATE_COST", &Row::UpdateCost);
    columns("UPDATE_TIME", &Row::UpdateTime);
}

const StagedBusinessSizes& ShopsFactoriesDataTable::Sizes(Kind kind) {
    return kind == Kind::Shop ? Settings::ShopContainer->shopBusinessesInfo
                              : Settings::FactoryContainer->factoryBusinessesInfo;
}

std::shared_ptr<const StagedBusinessValues> ShopsFactoriesDataTable::Values() const {
    for (const auto& values : Sizes(Type)) {
        if (values->Size == Size) return values;
    }
    // Every factory but the small one is large.
    return Type == Kind::Factory ? Sizes(Type).back() : nullptr;
}

TimeSpan ShopsFactoriesDataTable::UpgradeDuration() const {
    const auto values = Values();
    // Stages count from 1 and the list from 0, so stage 1 reads entry 0, the wait for stage 2. The
    // last stage has no wait. The list needs an entry for each stage below MaxStage, as the index
    // is not checked.
    if (!values || Stage < 1 || Stage >= values->MaxStage) return {};
    return TimeSpan::FromMinutes(values->StageUpdateMinutes[static_cast<std::size_t>(Stage - 1)]);
}

}  // namespace Korvane::Tessivar::Game
