#pragma once

#include <memory>
#include <string>
#include <vector>

#include "business/sport/FootballTeam.h"
#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// A championship as the designers set it.
class ChampionshipData {
public:
    /// League number, 0 to 3.
    int Id = 0;
    double PrizeFund = 0;
    /// Ratings of the opponents drawn into it.
    int MinRating = 0;
    int MaxRating = 0;
    std::string Title;
    /// Localisation key of the title.
    std::string TitleKey;
    /// Which of the league pictures it shows.
    int ImageIndex = 0;

    friend void Describe(Fields<ChampionshipData>& fields);
};

/// A championship that a club can play. Its draw fills the lists.
class FootballChampionship {
public:
    /// A club plays three, four or six matches, each against another opponent.
    static constexpr std::size_t MostMatches = 6;

    explicit FootballChampionship(const ChampionshipData& data);

    /// Draws the whole championship for a club of that rating. False, and nothing is drawn, when too few of the teams
    /// lie within its ratings.
    bool GenerateData(const std::vector<std::shared_ptr<FootballTeam>>& teams, int fcRating);
    /// What each club of that final place gets.
    double GetPrize(int place) const;
    /// The draw, for the log.
    std::string GetStringResult() const;

    static double GetChanceToWin(int myRating, int enemyRating);
    /// Leaves a match to chance: 1 win, 0 loss.
    static int GetMatchResult(int myRating, int enemyRating);

    double PrizeFund = 0;
    /// Also the club rating needed to take part.
    int MinRating = 0;
    int MaxRating = 0;
    std::string Title;
    std::string TitleKey;
    int ImageIndex = 0;
    /// Opponents, results (1 win, 0 loss) and stages (0 to 4) of the matches in playing order.
    std::vector<int> EnemiesID;
    std::vector<int> Results;
    /// 0 first, 1 second, 2 third, 3 fourth, 4 fifth to eighth, 5 ninth to sixteenth.
    int Place = 0;
    /// What the club's recent results gain.
    int PointsEarned = 0;
    /// The prize before boosters.
    double MoneyEarned = 0;
    std::vector<int> Stages;
    /// 0 local, 1 minor, 2 major, 3 super league.
    int ChampionshipType = -1;

private:
    int GetPoints(int place) const;
};

}  // namespace Korvane::Tessivar::Game
