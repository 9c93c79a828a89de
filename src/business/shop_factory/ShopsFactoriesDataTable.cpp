#include "business/shop_factory/ShopsFactoriesDataTable.h"

namespace Korvane::Tessivar::Game {

void Describe(DataBase::Columns<ShopsFactoriesDataTable>& columns) {
    using Row = ShopsFactoriesDataTable;
    columns.Table("SHOPS_FACTORIES_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("TYPE", &Row::Type);
    columns("STAGE", &Row::Stage);
    columns("LEVEL", &Row::Level);
    columns("UPDATE_COST", &Row::UpdateCost);
    columns("UPDATE_TIME", &Row::UpdateTime);
    columns("PROFIT", &Row::Profit);
    columns("CAPITALIZATION", &Row::Capitalization);
    columns("IS_UPDATING", &Row::IsUpdating);
    columns("TIME_LEFT", &Row::TimeLeft);
    columns("BOOSTER_TIME_LEFT", &Row::BoosterTimeLeft);
    columns("IS_BOOSTER_ACTIVE", &Row::IsBoosterActive);
    columns("ALL_TIME_EARNINGS", &Row::AllTimeEarnings);
    columns.LocalTicks("LAST_TAX_UPDATE", &Row::LastTaxUpdate);
    columns("TAX_PAID", &Row::TaxPaid);
    columns("INSURANCE_TYPE", &Row::InsuranceType);
    columns("TAX_TO_PAY", &Row::TaxToPay);
    columns.LocalTicks("OPEN_TIME", &Row::OpenTime);
}

}  // namespace Korvane::Tessivar::Game
