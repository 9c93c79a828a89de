/*
 * Builds a club with a running championship, a match history, two contracts and, if possible, a
 * transfer, so that a window opened without a club has something to show. Times are set relative
 * to one reading of the clock, and teams and contracts come from the settings, which must be
 * loaded and hold at least one of each.
 */
#include "business/sport/screens/FootballScreen.h"

#include "business/sport/SavedPlayers.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

using namespace FootballParameters;

std::shared_ptr<FootballBusiness> MakePreparedClub() {
    FootballClubsDataTable row = FootballBusiness::NewRow(0);
    const SportClubData& sport = Settings::SportClubValueContainer->GetSportClubData(row.ClubType);
    const UtcTime now = Clock::UtcNow();
    row.Title = "Old Harbour Wanderers";
    row.LocalTrophies = {12, 3, 1};
    row.MajorTrophies = {0, 1, 2};

    row.IsChampionshipActive = true;
    row.ChampionshipType = SUPER_ID;
    row.MatchEndTime = now + MATCH_DURATION;
    row.EnemiesId = {sport.Teams.back()->Id};
    row.Results = {WIN};
    row.Stages = {MATCH_FOR_THIRD};
    // The stage number doubles as enemy id and its parity as result: stage 3 gives enemy 3 and
    // result 1. Teams with these ids must exist, since the match views look them up.
    for (int stage = 0; stage < STAGE_COUNT; ++stage)
        row.MatchHistory.push_back(
            {.EnemyId = stage, .ResultId = stage % 2, .ChampId = MAJOR_ID, .StageId = stage, .MyClubRating = 100});

    row.AddRunningContract({sport.AdContracts.front(), now.AddHours(1)});
    // One contract ends in an hour, this one after its whole term.
    row.AddRunningContract({sport.AdContracts.back(), now.AddHours(sport.AdContracts.back()->Hours(true))});
    // With an empty market the club simply has no transfer, as front() needs a player.
    if (const auto market = SavedPlayers::OwnedBy(FootballPlayer::InPool, row.ClubType); !market.empty()) {
        row.IsTransferActive = true;
        row.TransferPlayerId = market.front().Id;
        row.TransferEndTime = now + TRANSFER_TIME;
    }
    return std::make_shared<FootballBusiness>(std::move(row));
}

}  // namespace Korvane::Tessivar::Game
