#pragma once

#include <string_view>

#include "save/Columns.h"

namespace Korvane::Tessivar::Game {

/// A match that a sport club has played.
struct FootballMatchResult {
    /// The opponent's position in the sport's list of teams.
    int EnemyId = 0;
    int ResultId = 0;
    /// League and stage, as in `FootballParameters`.
    int ChampId = 0;
    int StageId = 0;
    /// The club's rating at that time.
    int MyClubRating = 0;
    int OwnerID = 0;

    bool IsWon() const { return ResultId > 0; }
    /// Localisation keys. A stage that there is not throws std::out_of_range.
    std::string_view GetMatchResultString() const { return IsWon() ? "victory" : "loss"; }
    std::string_view GetStageKey() const;

    bool operator==(const FootballMatchResult&) const = default;
};
void Describe(DataBase::Columns<FootballMatchResult>& columns);

}  // namespace Korvane::Tessivar::Game
