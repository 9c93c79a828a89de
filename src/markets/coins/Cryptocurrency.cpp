/*
 * Maps the rows of the coin table to fields, builds coins from them and words the player's
 * holding.
 */
#include "markets/coins/Cryptocurrency.h"

#include "core/StringFormatter.h"
#include "markets/coins/CryptocurrencyInfo.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr int Decimals = 4;

std::string LogoOf(const std::string& title) {
    for (const auto& entry : Settings::cryptocurrencyValueContainer->GetCryptocurrencyInfoList()) {
        if (entry->Title == title) return entry->Image;
    }
    // A saved coin whose title has left the catalogue still loads, with an empty picture name.
    return {};
}

}  // namespace

void Describe(DataBase::Columns<CryptoDataTable>& columns) {
    using Row = CryptoDataTable;
    columns.Table(Row::Table);
    Row::DescribeAsset(columns);
    columns("SHORT_TITLE", &Row::ShortTitle);
    columns.Fraction("VOLATILITY", &Row::Volatility);
}

// The base class takes volatility as a fraction, so 5 percent is passed as 0.05, while the member
// keeps 5.
Cryptocurrency::Cryptocurrency(const CryptoDataTable& row)
    : TradedAsset(row, CryptoDataTable::Table, LogoOf(row.Title), Decimals, row.Volatility / 100),
      ShortTitle(row.ShortTitle),
      Volatility(row.Volatility) {}

std::string Cryptocurrency::HoldingText() const {
    // Two decimals would show 0.0042 as 0.00, so holdings up to and including 1 keep four.
    return StringFormatter::FormatNumber(SoldLotsCount, SoldLotsCount > 1 ? 2 : Decimals) + " " + ShortTitle;
}

}  // namespace Korvane::Tessivar::Game
