// The coins as the save file keeps them.
#include "core/BalanceCounter.h"
#include "markets/coins/CryptocurrencyInfo.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void AddCryptocurrencyToDB(Connection& connection) {
    // A single row is enough to skip the seeding, so a save that has coins keeps its prices and
    // holdings.
    if (connection.Finds("SELECT 1 FROM CRYPTO_TABLE")) return;
    for (const auto& coin : Settings::cryptocurrencyValueContainer->GetCryptocurrencyInfoList()) {
        // The six placeholders take title, ticker, lots, declared price, volatility and picture in
        // that order. Holdings, money spent and the last price start at 0.
        connection.Run(
            "INSERT INTO CRYPTO_TABLE (TITLE, SHORT_TITLE, LOTS_COUNT, SOLD_LOTS_COUNT, DECLARED_PRICE, LAST_PRICE, "
            "VOLATILITY, LAST_UPDATE_HOUR, LAST_UPDATE_MINUTE, LAST_UPDATE_MILLIS, MONEY_SPENT_ON_IT, LAST_DIFF, "
            "LAST_DIFF_PERCENT, IMAGE_NAME, LAST_PRICES) VALUES (?, ?, ?, 0, ?, 0, ?, 0, 0, 0, 0, 0, 0, ?, '')",
            coin->Title, coin->ShortTitle, coin->LotsCount, Fraction(coin->DeclaredPrice), Fraction(coin->Volatility),
            coin->Image);
    }
}

void ReadCryptocurrencyFromDB(DatabaseService& database) {
    // SQL promises no row order without ORDER BY, and the unsorted market list could then differ
    // between loads. InitializeCrypto also tells the listeners that the coins were replaced.
    BalanceCounter::Instance->GetCryptoManager().InitializeCrypto(
        BuildEach(database.Query<CryptoDataTable>("SELECT * FROM CRYPTO_TABLE ORDER BY ID"),
                  [](const auto& row) { return std::make_shared<Cryptocurrency>(row); }));
}

void Release() {
    // The counter may not exist when the save is released.
    if (BalanceCounter::Instance) BalanceCounter::Instance->GetCryptoManager().Release();
}

void ClearCrypto(DatabaseService& database) {
    // The rows stay, with their prices and history; just the holding and its cost go back to 0.
    // Coins already in memory are not touched here.
    database.ExecuteCommand("UPDATE CRYPTO_TABLE SET SOLD_LOTS_COUNT = 0, MONEY_SPENT_ON_IT = 0");
}

// Constructing this static object hands the functions above to the save system, which decides when
// they run.
const SavedFeature::Registered saved({.name = "coins",
                                      .keptTables = {CryptoDataTable::Table},
                                      .keyColumn = "IMAGE_NAME",
                                      .seed = AddCryptocurrencyToDB,
                                      .load = ReadCryptocurrencyFromDB,
                                      .release = Release,
                                      .wipe = ClearCrypto});

}  // namespace

}  // namespace Korvane::Tessivar::Game
