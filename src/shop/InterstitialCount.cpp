#include "shop/InterstitialCount.h"

#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

std::int64_t InterstitialCount::GetInterstitialShownCount(DatabaseService& database) {
    return database.ExecuteScalar<std::int64_t>("SELECT INTERSTITIAL_SHOWN_COUNT FROM PLAYER_TABLE");
}

void InterstitialCount::UpdateInterstitialShownCount(DatabaseService& database, std::int64_t count) {
    database.ExecuteCommand("UPDATE PLAYER_TABLE SET INTERSTITIAL_SHOWN_COUNT = ?", count);
}

}  // namespace Korvane::Tessivar::Game
