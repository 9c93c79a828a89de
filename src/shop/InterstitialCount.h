#pragma once

#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// How many full-screen adverts the player has seen; the offer to remove them follows it. A wipe leaves it.
struct InterstitialCount {
    static std::int64_t GetInterstitialShownCount(DataBase::DatabaseService& database);
    static void UpdateInterstitialShownCount(DataBase::DatabaseService& database, std::int64_t count);
};

}  // namespace Korvane::Tessivar::Game
