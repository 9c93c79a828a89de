#include "markets/stocks/SavedStocks.h"

#include "engine/time/Clock.h"
#include "markets/PriceHistory.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void AddStocksToDB(Connection& connection) {
    for (const auto& entry : Settings::stockValueContainer->GetStockInfoList()) {
        const Stock stock(*entry);
        connection.Run(
            "INSERT INTO STOCKS_TABLE (TITLE, LOTS_COUNT, SOLD_LOTS_COUNT, DECLARED_PRICE, LAST_PRICE, "
            "DIVIDEND_PERCENT, LAST_UPDATE_HOUR, LAST_UPDATE_MINUTE, LAST_UPDATE_MILLIS, MONEY_SPENT_ON_IT, LAST_DIFF, "
            "LAST_DIFF_PERCENT, IMAGE_NAME, LAST_PRICES) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
            stock.Title, stock.LotsCount, stock.SoldLotsCount, Fraction(stock.DeclaredPrice), Fraction(stock.LastPrice),
            Fraction(stock.DividendPercent), stock.LastUpdateHour, stock.LastUpdateMinute, stock.LastUpdateMillis,
            Fraction(stock.MoneySpentOnIt), Fraction(stock.LastDiff), Fraction(stock.LastDiffPercent), stock.Image,
            PriceHistory(stock.LastPriceStack));
    }
}

void Release() {
    SavedStocks::Stocks.clear();
}

void ClearStocks(DatabaseService& database) {
    database.ExecuteCommand("UPDATE STOCKS_TABLE SET SOLD_LOTS_COUNT = 0, MONEY_SPENT_ON_IT = 0");
    database.ExecuteCommand(
        "UPDATE PLAYER_TABLE SET STOCKS_TAX_UPDATE = ?1, STOCKS_TAX_TO_PAY = 0, STOCKS_TAX_SYSTEM_TYPE = 0, "
        "STOCKS_TAX_PENALTY = 0, COLUMN_STOCKS_TAX_SYSTEM_TRANSITION_TIME = ?1",
        UnixMillis(Clock::UtcNow()));
}

const SavedFeature::Registered saved(
    {.name = "stocks", .keptTables = {"STOCKS_TABLE"}, .seed = AddStocksToDB, .release = Release, .wipe = ClearStocks});

}  // namespace

void SavedStocks::UpdatePotentialGrowth(DatabaseService& database, const Records<Stock>& growthPotentialStocks,
                                        UtcTime categoryUpdateTime) {
    database.RunInTransaction([&] {
        for (const auto& stock : growthPotentialStocks) {
            database.ExecuteCommand("UPDATE STOCKS_TABLE SET GROWTH_POTENTIAL = ? WHERE ID = ?",
                                    Fraction(stock->GrowthPotentialPercent()), stock->Id);
        }
        database.ExecuteCommand("UPDATE PLAYER_TABLE SET STOCK_CATEGORY_UPDATE = ?", LocalTicks(categoryUpdateTime));
    });
}

}  // namespace Korvane::Tessivar::Game
