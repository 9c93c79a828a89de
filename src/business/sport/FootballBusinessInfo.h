#pragma once

#include <array>
#include <memory>
#include <vector>

#include "business/sport/FootballAdContract.h"
#include "business/sport/FootballMatchResult.h"
#include "business/sport/FootballPlayer.h"
#include "business/sport/FootballTeam.h"
#include "business/sport/SportClubType.h"
#include "core/config/Catalogue.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

/// The record of one sport club. The designers' opening record of each sport holds its sport and opening price.
// TODO(business): make this a `BusinessRow`, which brings id, name and opening time, and describe its columns.
class FootballBusinessInfo {
public:
    /// Places won, one championship type each: first, second and third.
    using Trophies = std::array<int, 3>;

    /// Money invested.
    double Capitalization = 40'000'000;
    double Profit = 0;
    double AllTimeIncome = 0;
    std::vector<std::shared_ptr<FootballTeam>> Teams;
    Trophies LocalTrophies{};
    Trophies MinorTrophies{};
    Trophies MajorTrophies{};
    Trophies SuperTrophies{};
    SportClubType ClubType{};
    int Rating = 60;
    /// Points of the last five championships, oldest first.
    std::vector<int> RecentResults = {60, 60, 60, 60, 60};
    bool IsChampionshipActive = false;
    bool IsTransferActive = false;
    int NextMatchNotifier = 1;
    UtcTime MatchEndTime;
    /// Opponents, results and stages of the matches still to play, the next one first.
    std::vector<int> EnemiesId;
    std::vector<int> Results;
    std::vector<int> Stages;
    /// What the running championship will end with.
    int Place = 0;
    int PointsEarned = 0;
    int MoneyEarned = 0;
    int ChampionshipType = 0;
    /// The last 100 matches, oldest first.
    std::vector<FootballMatchResult> MatchHistory;
    std::vector<std::shared_ptr<FootballPlayer>> Players;
    /// The sport's contracts, each with its own state.
    std::vector<std::shared_ptr<FootballAdContract>> Contracts;
    bool IsBoosted = false;
    bool IsUpdating = false;
    bool IsBoosterActive = false;
    UtcTime UpgradeStartTime;
    UtcTime BoosterStartTime;
    UtcTime TransferEndTime;
    std::shared_ptr<FootballPlayer> TransferPlayer;

    friend void Describe(Fields<FootballBusinessInfo>& fields);
};

}  // namespace Korvane::Tessivar::Game
