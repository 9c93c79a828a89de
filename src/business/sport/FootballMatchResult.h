#pragma once

namespace Korvane::Tessivar::Game {

/// A match that a sport club has played.
class FootballMatchResult {
public:
    /// The opponent's position in the sport's list of teams.
    int EnemyId = 0;
    /// 1 win, 0 loss.
    int ResultId = 0;
    /// Championship type 0 to 3 and match stage 0 to 4.
    int ChampId = 0;
    int StageId = 0;
    /// The club's rating at that time.
    int MyClubRating = 0;
    int OwnerID = 0;
    // TODO(business): the club's model, which the match history sets for its rows.
};

}  // namespace Korvane::Tessivar::Game
