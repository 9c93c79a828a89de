#pragma once

#include <array>
#include <memory>
#include <vector>

#include "business/framework/BusinessRow.h"
#include "business/sport/FootballAdContract.h"
#include "business/sport/FootballMatchResult.h"
#include "business/sport/FootballParameters.h"

namespace Korvane::Tessivar::Game {

/// A sport club.
struct FootballClubsDataTable : BusinessRow {
    static constexpr int NoPlayer = -1;

    struct RunningContract {
        std::shared_ptr<const FootballAdContract> Terms;
        UtcTime ExpireTime;
        /// Of its own row.
        int Id = 0;
    };

    SportClubType ClubType = SportClubType::Football;
    /// Points of the last championships, oldest first.
    std::vector<int> RecentResults =
        std::vector<int>(FootballParameters::RESULTS_STACK_SIZE, FootballParameters::START_RATING);
    /// How many first, second and third places.
    std::vector<int> LocalTrophies{0, 0, 0};
    std::vector<int> MinorTrophies{0, 0, 0};
    std::vector<int> MajorTrophies{0, 0, 0};
    std::vector<int> SuperTrophies{0, 0, 0};

    bool IsChampionshipActive = false;
    int ChampionshipType = 0;
    UtcTime MatchEndTime;
    /// Opponents, results and stages of the matches still to play, the running one first.
    std::vector<int> EnemiesId;
    std::vector<int> Results;
    std::vector<int> Stages;
    /// What the running championship will end with, or the last one did.
    int Place = 0;
    int PointsEarned = 0;
    int MoneyEarned = 0;

    bool IsTransferActive = false;
    UtcTime TransferEndTime;
    int TransferPlayerId = NoPlayer;

    // These have no column: they follow from other rows.
    int Rating = FootballParameters::START_RATING;
    /// In the order of the catalogue.
    std::vector<RunningContract> RunningContracts;
    /// The last matches, oldest first.
    std::vector<FootballMatchResult> MatchHistory;

    std::string DefaultNameKey() const { return std::string(Sport::Of(ClubType).DefaultNameKey); }
    /// Throws std::out_of_range for a league that there is not.
    std::vector<int>& Trophies(int league) { return this->*TrophiesOf(league); }
    const std::vector<int>& Trophies(int league) const { return this->*TrophiesOf(league); }
    /// One of those still to play, as it will enter the history.
    FootballMatchResult MatchAhead(std::size_t index) const;
    void AddRunningContract(RunningContract contract);

private:
    static std::vector<int> FootballClubsDataTable::* TrophiesOf(int league);
};
void Describe(DataBase::Columns<FootballClubsDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
