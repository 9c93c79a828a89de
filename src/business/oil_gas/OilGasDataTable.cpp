/*
 * Maps the row of an oil and gas company to its columns and derives the length of a contract and
 * the hourly profit from the stage. Writing Stage directly leaves Profit as it was until SetStage
 * is called.
 */
#include "business/oil_gas/OilGasDataTable.h"

#include <algorithm>
#include <cmath>

namespace Korvane::Tessivar::Game {

void Describe(DataBase::Columns<OilGasDataTable>& columns) {
    using Row = OilGasDataTable;
    DescribeBusiness(columns, "OIL_GAS_COMPANIES_TABLE");
    DescribeBooster(columns);
    DescribeRegularTax(columns);
    DescribeUpgrade(columns);
    columns("STAGE", &Row::Stage);
    columns("PROFIT", &Row::Profit);
    columns("OIL_PRODUCTION", &Row::Oil, &Row::Supply::Production);
    columns("GAS_PRODUCTION", &Row::Gas, &Row::Supply::Production);
    columns("NEXT_STAGE_OIL", &Row::Oil, &Row::Supply::Target);
    columns("NEXT_STAGE_GAS", &Row::Gas, &Row::Supply::Target);
    // The column and the field differ in name: UPDATE_TIME holds LastIncomeTime.
    columns.UtcTicks("UPDATE_TIME", &Row::LastIncomeTime);
}

TimeSpan OilGasDataTable::UpgradeDuration() const {
    // With 30 minutes at first and 10 more for each stage, a company at stage 3 needs 60. The
    // stage is clamped here as well, for a row that has not been through SetStage.
    const OilGasValues& values = *Settings::OilGasValuesContainer;
    return TimeSpan::FromMinutes(values.UpdateTimeMinutes +
                                 values.AddingTimeMinutes * std::clamp(Stage, 0, values.MaxStage()));
}

void OilGasDataTable::SetStage(int stage) {
    const OilGasValues& values = *Settings::OilGasValuesContainer;
    Stage = std::clamp(stage, 0, values.MaxStage());
    // Worked out from the starting profit and not from the previous one, so repeated calls change
    // nothing. A profit of 1,000 and a factor of 1.2 give 1,440 at stage 2. It uses the stage
    // after clamping.
    Profit = values.Profit * std::pow(values.ProfitFactor, Stage);
}

}  // namespace Korvane::Tessivar::Game
