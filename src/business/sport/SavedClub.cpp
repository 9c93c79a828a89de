#include "business/sport/SavedClub.h"

#include <algorithm>

#include "business/sport/SavedPlayers.h"
#include "business/sport/SportClubValueContainer.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "save/Limits.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

using namespace FootballParameters;

namespace {

void Warn(const FootballClubsDataTable& club, std::string_view what) {
    Log::Warning(FormatInvariant("Sport club {0}: {1}", club.Id, what));
}

bool IsKnown(const FootballMatchResult& match, const SportClubData& sport) {
    const auto isBelow = [](int index, auto count) { return index >= 0 && index < count; };
    return isBelow(match.EnemyId, std::ssize(sport.Teams)) && isBelow(match.ChampId, +LEAGUE_COUNT) &&
           isBelow(match.StageId, +STAGE_COUNT);
}

void RepairLists(FootballClubsDataTable& club) {
    club.RecentResults.resize(RESULTS_STACK_SIZE, START_RATING);
    for (int& points : club.RecentResults)
        DataBase::KeepCountSound(points);
    for (int league = 0; league < LEAGUE_COUNT; ++league) {
        club.Trophies(league).resize(TROPHY_COUNT);
        for (int& trophies : club.Trophies(league))
            DataBase::KeepCountSound(trophies);
    }
}

void RepairChampionship(FootballClubsDataTable& club, const SportClubData& sport) {
    club.MoneyEarned = std::max(0, club.MoneyEarned);
    if (club.Place < PLACE_1 || club.Place >= PLACE_COUNT) club.Place = PLACE_9_16;
    if (!club.IsChampionshipActive) return;
    const std::size_t count = club.EnemiesId.size();
    bool canBePlayed = count > 0 && club.Results.size() == count && club.Stages.size() == count;
    for (std::size_t i = 0; canBePlayed && i < count; ++i)
        canBePlayed = IsKnown(club.MatchAhead(i), sport);
    if (canBePlayed) return;
    Warn(club, "its championship cannot be played on");
    club.IsChampionshipActive = false;
    club.MoneyEarned = 0;
    club.EnemiesId = club.Results = club.Stages = {};
}

void RepairTransfer(FootballClubsDataTable& club) {
    if (!club.IsTransferActive) return;
    const std::optional<FootballPlayer> player = SavedPlayers::Find(club.TransferPlayerId);
    if (player && player->OwnerId == FootballPlayer::InTransfer) return;
    Warn(club, "the player of its transfer is missing");
    club.IsTransferActive = false;
    club.TransferPlayerId = FootballClubsDataTable::NoPlayer;
}

void ReadContracts(FootballClubsDataTable& club, const SportClubData& sport) {
    for (const auto& saved : DataBase::SavedRow<FootballAdContractsDataTable>::Read("OWNER_ID = ?", club.Id)) {
        const auto terms = sport.FindAdContract(saved.Title);
        if (terms &&
            !std::ranges::count(club.RunningContracts, terms, &FootballClubsDataTable::RunningContract::Terms)) {
            club.AddRunningContract({terms, saved.ExpireTime, saved.Id});
        } else {
            Warn(club, FormatInvariant("the contract of row {0} is unknown or runs already", saved.Id));
        }
    }
}

void ReadHistory(FootballClubsDataTable& club, const SportClubData& sport, DataBase::DatabaseService& database) {
    const auto latest = database.Query<FootballMatchResult>(
        "SELECT * FROM FOOTBALL_MATCH_RESULTS_TABLE WHERE OWNER_ID = ? ORDER BY rowid DESC LIMIT ?", club.Id,
        static_cast<int>(MATCH_HISTORY_STACK_SIZE));
    std::copy_if(latest.rbegin(), latest.rend(), std::back_inserter(club.MatchHistory),
                 [&](const FootballMatchResult& match) { return IsKnown(match, sport); });
    if (club.MatchHistory.size() < latest.size()) Warn(club, "unknown matches are left out of its history");
}

}  // namespace

FootballClubsDataTable ReadSavedClub(FootballClubsDataTable row, DataBase::DatabaseService& database) {
    const SportClubData& sport = Settings::SportClubValueContainer->GetSportClubData(row.ClubType);
    RepairLists(row);
    RepairChampionship(row, sport);
    RepairTransfer(row);
    ReadContracts(row, sport);
    ReadHistory(row, sport, database);
    return row;
}

}  // namespace Korvane::Tessivar::Game
