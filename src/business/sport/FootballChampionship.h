#pragma once

#include <string>
#include <vector>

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
    FootballChampionship() = default;
    explicit FootballChampionship(const ChampionshipData& data);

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
};

}  // namespace Korvane::Tessivar::Game
