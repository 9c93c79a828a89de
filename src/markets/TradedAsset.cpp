/*
 * Turns a saved row into a walking price with a holding and writes changes back to the table it
 * came from. `UpdateDB` saves the history and the last change, `SaveHolding` the lots and their
 * cost, and neither touches the columns of the other.
 */
#include "markets/TradedAsset.h"

#include <algorithm>
#include <stdexcept>

#include "engine/time/Clock.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

// Sold lots are forced into the range from 0 to `LotsCount` and then rounded to the decimals of a
// lot: 12 sold out of 10 load as 10.
TradedAsset::TradedAsset(const AssetDataTable& row, const char* table, std::string image, int lotDecimals,
                         double bandShare)
    : PriceWalk(Settings::stockParams.Shared(), row.DeclaredPrice, bandShare, row.LastPrices),
      Id(row.Id),
      Title(row.Title),
      Image(std::move(image)),
      LotDecimals(lotDecimals),
      LotsCount(row.LotsCount),
      SoldLotsCount(RoundedTo(lotDecimals, std::max(0.0, std::min(row.SoldLotsCount, row.LotsCount)))),
      MoneySpentOnIt(row.MoneySpentOnIt),
      _table(table) {
    // Negating the whole condition also refuses NaN, which fails every comparison.
    if (!(DeclaredPrice > 0 && LotsCount > 0)) throw std::runtime_error(Title + " has no price or no lots");
    LastDiff = row.LastDiff;
    LastDiffPercent = row.LastDiffPercent;
    LastUpdateTime = row.LastUpdateTime;
}

void TradedAsset::UpdateDB() {
    // An asset without a row has nothing to update and lives in memory only.
    if (Id < 0) return;
    const LocalTime local = Clock::ToLocal(LastUpdateTime);
    Database().ExecuteCommand("UPDATE " + _table +
                                  " SET LAST_UPDATE_HOUR = ?, LAST_UPDATE_MINUTE = ?, LAST_UPDATE_MILLIS = ?, "
                                  "LAST_DIFF = ?, LAST_DIFF_PERCENT = ?, LAST_PRICES = ? WHERE ID = ?",
                              local.Hour(), local.Minute(), LocalMillis(LastUpdateTime), Fraction(LastDiff),
                              Fraction(LastDiffPercent), HistoryText(), Id);
}

// Exactly one row must be hit, so an `Id` that is not in the table counts as a failure.
bool TradedAsset::SaveHolding() const {
    return Database().ExecuteCommand(
               "UPDATE " + _table + " SET SOLD_LOTS_COUNT = ?, MONEY_SPENT_ON_IT = ? WHERE ID = ?",
               Fraction(SoldLotsCount), Fraction(MoneySpentOnIt), Id) == 1;
}

}  // namespace Korvane::Tessivar::Game
