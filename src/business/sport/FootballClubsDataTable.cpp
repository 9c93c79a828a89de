#include "business/sport/FootballClubsDataTable.h"

#include <algorithm>

namespace Korvane::Tessivar::Game {

namespace {
using Row = FootballClubsDataTable;
}  // namespace

void Describe(DataBase::Columns<Row>& columns) {
    DescribeBusiness(columns, "FOOTBALL_CLUBS_TABLE");
    DescribeBooster(columns);
    columns("CLUB_TYPE", &Row::ClubType);
    columns.List("RECENT_RESULTS", &Row::RecentResults);
    columns.List("LOCAL_TROPHIES", &Row::LocalTrophies);
    columns.List("MINOR_TROPHIES", &Row::MinorTrophies);
    columns.List("MAJOR_TROPHIES", &Row::MajorTrophies);
    columns.List("SUPER_TROPHIES", &Row::SuperTrophies);
    columns("IS_CHAMPIONSHIP_ACTIVE", &Row::IsChampionshipActive);
    columns("CHAMPIONSHIP_TYPE", &Row::ChampionshipType);
    columns.LocalTicks("MATCH_TIME_LEFT", &Row::MatchEndTime).OrTimeLeft();
    columns.List("ENEMIES_ID", &Row::EnemiesId);
    columns.List("RESULTS_ID", &Row::Results);
    columns.List("STAGES", &Row::Stages);
    columns("PLACE", &Row::Place);
    columns("POINTS_EARNED", &Row::PointsEarned);
    columns("MONEY_EARNED", &Row::MoneyEarned);
    columns("IS_TRANSFER_ACTIVE", &Row::IsTransferActive);
    columns.LocalTicks("TRANSFER_TIME_LEFT", &Row::TransferEndTime).OrTimeLeft();
    columns("TRANSFER_PLAYER_ID", &Row::TransferPlayerId);
}

std::vector<int> Row::* FootballClubsDataTable::TrophiesOf(int league) {
    constexpr std::array Members{&Row::LocalTrophies, &Row::MinorTrophies, &Row::MajorTrophies, &Row::SuperTrophies};
    return Members.at(static_cast<std::size_t>(league));
}

FootballMatchResult FootballClubsDataTable::MatchAhead(std::size_t index) const {
    return {EnemiesId.at(index), Results.at(index), ChampionshipType, Stages.at(index), Rating, Id};
}

void FootballClubsDataTable::AddRunningContract(RunningContract contract) {
    RunningContracts.push_back(std::move(contract));
    std::ranges::sort(RunningContracts, {}, [](const RunningContract& running) { return running.Terms->Id; });
}

}  // namespace Korvane::Tessivar::Game
