#pragma once

#include "business/sport/FootballClubsDataTable.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// Completes a club's row as it was read: adds its running contracts and last matches, and mends what a damaged file or
/// a changed catalogue has left of its lists, its championship and its transfer. Throws for a sport that there is not.
FootballClubsDataTable ReadSavedClub(FootballClubsDataTable row, DataBase::DatabaseService& database);

}  // namespace Korvane::Tessivar::Game
