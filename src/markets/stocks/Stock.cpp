/*
 * Turns a row of the stock table into a live stock, with the dividend and the growth potential
 * from the row but the logo from the catalogue, looked up by title.
 */
#include "markets/stocks/Stock.h"

#include "markets/stocks/StockInfo.h"

namespace Korvane::Tessivar::Game {
namespace {

std::string LogoOf(const std::string& title) {
    for (const auto& entry : Settings::stockValueContainer->GetStockInfoList()) {
        if (entry->Title == title) return entry->Image;
    }
    // A saved title that the catalogue lacks gives a stock with an empty picture name.
    return {};
}

}  // namespace

void Describe(DataBase::Columns<StocksDataTable>& columns) {
    using Row = StocksDataTable;
    columns.Table(Row::Table);
    Row::DescribeAsset(columns);
    columns.Fraction("DIVIDEND_PERCENT", &Row::DividendPercent);
    columns.Fraction("GROWTH_POTENTIAL", &Row::GrowthPotential);
}

Stock::Stock(const StocksDataTable& row)
    : TradedAsset(row, StocksDataTable::Table, LogoOf(row.Title), 0, Settings::stockParams->Bounds),
      DividendPercent(row.DividendPercent),
      GrowthPotentialPercent(row.GrowthPotential) {}

}  // namespace Korvane::Tessivar::Game
