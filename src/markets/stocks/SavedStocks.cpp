// The stocks as the save file keeps them.
#include "core/BalanceCounter.h"
#include "engine/time/Clock.h"
#include "markets/stocks/StockInfo.h"
#include "markets/stocks/StockManager.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/PlayerDataTables.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

// Fills the table from the catalogue only while it holds no row at all, so a company that joins
// the catalogue later gets no row here. Sold lots, last price and money spent start at 0.
void AddStocksToDB(Connection& connection) {
    if (connection.Finds("SELECT 1 FROM STOCKS_TABLE")) return;
    for (const auto& stock : Settings::stockValueContainer->GetStockInfoList()) {
        connection.Run(
            "INSERT INTO STOCKS_TABLE (TITLE, LOTS_COUNT, SOLD_LOTS_COUNT, DECLARED_PRICE, LAST_PRICE, "
            "DIVIDEND_PERCENT, LAST_UPDATE_HOUR, LAST_UPDATE_MINUTE, LAST_UPDATE_MILLIS, MONEY_SPENT_ON_IT, LAST_DIFF, "
            "LAST_DIFF_PERCENT, IMAGE_NAME, LAST_PRICES) VALUES (?, ?, 0, ?, 0, ?, 0, 0, 0, 0, 0, 0, ?, '')",
            stock->Title, stock->LotsCount, Fraction(stock->DeclaredPrice), Fraction(stock->DividendPercent),
            stock->Image);
    }
}

// Rebuilds the market from the player row and the stock rows. The order by ID matters: the seeded
// shuffles in StockCategories repeat their result only if the list comes in the same order.
void ReadStockFromDB(DatabaseService& database) {
    const PlayerDataTable player = LoadedGame::PlayerRow();
    TaxBooks taxes;
    taxes.Debt = player.StockTaxToPay;
    taxes.LastPayment = player.StockTaxUpdate;
    taxes.Penalty = player.StocksTaxPenalty;
    taxes.BecameSimple = player.StockTaxSystemTransitionTime;
    // 1 stands for the regular system; any other stored number is read as the simple one, also the
    // 0 that ClearStocks writes.
    taxes.System = player.StocksTaxSystemType == 1 ? TaxSystem::Regular : TaxSystem::Simple;
    BalanceCounter::Instance->GetStockManager().InitializeStocks(
        BuildEach(database.Query<StocksDataTable>("SELECT * FROM STOCKS_TABLE ORDER BY ID"),
                  [](const auto& row) { return std::make_shared<Stock>(row); }),
        player.StockCategoryUpdate, taxes);
}

// Does nothing while there is no BalanceCounter.
void Release() {
    if (BalanceCounter::Instance) BalanceCounter::Instance->GetStockManager().Release();
}

// Takes the holdings and the tax from the player but leaves the prices and the growth potentials
// as they are. ?1 is bound once and used twice, so the last tax payment and the change of system
// get the same moment.
void ClearStocks(DatabaseService& database) {
    database.ExecuteCommand("UPDATE STOCKS_TABLE SET SOLD_LOTS_COUNT = 0, MONEY_SPENT_ON_IT = 0");
    database.ExecuteCommand(
        "UPDATE PLAYER_TABLE SET STOCKS_TAX_UPDATE = ?1, STOCKS_TAX_TO_PAY = 0, STOCKS_TAX_SYSTEM_TYPE = 0, "
        "STOCKS_TAX_PENALTY = 0, COLUMN_STOCKS_TAX_SYSTEM_TRANSITION_TIME = ?1",
        UnixMillis(Clock::UtcNow()));
}

const SavedFeature::Registered saved({.name = "stocks",
                                      .keptTables = {StocksDataTable::Table},
                                      .keyColumn = "IMAGE_NAME",
                                      .seed = AddStocksToDB,
                                      .load = ReadStockFromDB,
                                      .release = Release,
                                      .wipe = ClearStocks});

}  // namespace

}  // namespace Korvane::Tessivar::Game
