#include "markets/coins/SavedCoins.h"

#include "markets/PriceHistory.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void AddCryptocurrencyToDB(Connection& connection) {
    for (const auto& entry : Settings::cryptocurrencyValueContainer->GetCryptocurrencyInfoList()) {
        const Cryptocurrency coin(*entry);
        connection.Run(
            "INSERT INTO CRYPTO_TABLE (TITLE, SHORT_TITLE, LOTS_COUNT, SOLD_LOTS_COUNT, DECLARED_PRICE, LAST_PRICE, "
            "VOLATILITY, LAST_UPDATE_HOUR, LAST_UPDATE_MINUTE, LAST_UPDATE_MILLIS, MONEY_SPENT_ON_IT, LAST_DIFF, "
            "LAST_DIFF_PERCENT, IMAGE_NAME, LAST_PRICES) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
            coin.Title, coin.ShortTitle, Fraction(coin.LotsCount), Fraction(coin.SoldLotsCount),
            Fraction(coin.DeclaredPrice), Fraction(coin.LastPrice), Fraction(coin.Volatility), coin.LastUpdateHour,
            coin.LastUpdateMinute, coin.LastUpdateMillis, Fraction(coin.MoneySpentOnIt), Fraction(coin.LastDiff),
            Fraction(coin.LastDiffPercent), coin.Image, PriceHistory(coin.LastPriceStack));
    }
}

void Release() {
    SavedCoins::Cryptocurrencys.clear();
}

void ClearCrypto(DatabaseService& database) {
    database.ExecuteCommand("UPDATE CRYPTO_TABLE SET SOLD_LOTS_COUNT = 0, MONEY_SPENT_ON_IT = 0");
}

const SavedFeature::Registered saved({.name = "coins",
                                      .keptTables = {"CRYPTO_TABLE"},
                                      .seed = AddCryptocurrencyToDB,
                                      .release = Release,
                                      .wipe = ClearCrypto});

}  // namespace

}  // namespace Korvane::Tessivar::Game
