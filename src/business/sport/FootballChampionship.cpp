#include "business/sport/FootballChampionship.h"

#include <algorithm>
#include <cmath>

#include "business/sport/FootballParameters.h"
#include "engine/base/Random.h"
#include "engine/text/Format.h"
#include "shell/developer/CheatsConfig.h"

namespace Korvane::Tessivar::Game {

using namespace FootballParameters;

FootballChampionship::FootballChampionship(const ChampionshipData& data)
    : PrizeFund(data.PrizeFund),
      MinRating(data.MinRating),
      MaxRating(data.MaxRating),
      Title(data.Title),
      TitleKey(data.TitleKey),
      ImageIndex(data.ImageIndex),
      ChampionshipType(data.Id) {}

bool FootballChampionship::GenerateData(const std::vector<std::shared_ptr<FootballTeam>>& teams, int fcRating) {
    std::vector<const FootballTeam*> field;
    for (const auto& team : teams) {
        if (team->Rating >= MinRating && team->Rating <= MaxRating) field.push_back(team.get());
    }
    if (field.size() < MostMatches) return false;
    Random::Shuffle(field);

    EnemiesID = Results = Stages = {};
    const auto wins = [&](Stage stage) {
        const FootballTeam& enemy = *field[EnemiesID.size()];
        EnemiesID.push_back(enemy.Id);
        Stages.push_back(stage);
        return Results.emplace_back(GetMatchResult(fcRating, enemy.Rating)) == WIN;
    };
    int groupWins = 0;
    for (int match = 0; match < 3; ++match)
        groupWins += wins(GROUP_STAGE);

    if (groupWins < 2) {
        Place = PLACE_9_16;
    } else if (!wins(QUARTERFINAL)) {
        Place = PLACE_5_8;
    } else if (wins(SEMIFINAL)) {
        Place = wins(FINAL) ? PLACE_1 : PLACE_2;
    } else {
        Place = wins(MATCH_FOR_THIRD) ? PLACE_3 : PLACE_4;
    }
    PointsEarned = GetPoints(Place);
    MoneyEarned = GetPrize(Place);
    return true;
}

int FootballChampionship::GetPoints(int place) const {
    if (place == PLACE_9_16) return ChampionshipType == LOCAL_ID ? START_RATING : MinRating;
    if (place == PLACE_5_8) return ChampionshipType == SUPER_ID ? 91 : MaxRating - 7;
    return MaxRating - place;
}

double FootballChampionship::GetPrize(int place) const {
    // The sixteen clubs share the whole fund.
    constexpr std::array<int, PLACE_COUNT> Divisors{2, 4, 8, 16, 128, 256};
    return PrizeFund / Divisors.at(static_cast<std::size_t>(place));
}

std::string FootballChampionship::GetStringResult() const {
    constexpr std::array<const char*, PLACE_COUNT> Places{"1", "2", "3", "4", "5 - 8", "9 - 16"};
    std::string matches;
    for (std::size_t i = 0; i < Results.size(); ++i)
        matches += FormatInvariant("{0} against team {1}, ", Results[i] == WIN ? "WIN" : "LOSE", EnemiesID[i]);
    return FormatInvariant("{0}: {1}place {2}, points {3}, prize {4}", Title, matches,
                           Places.at(static_cast<std::size_t>(Place)), PointsEarned, MoneyEarned);
}

double FootballChampionship::GetChanceToWin(int myRating, int enemyRating) {
    // The higher the level, the more a point of difference counts.
    const int level = std::max(myRating, enemyRating);
    const auto [factor, exponent] = level < 70   ? std::pair(5, 0.3)
                                    : level < 90 ? std::pair(7, 0.4)
                                                 : std::pair(12, 0.7);
    const double difference = static_cast<double>(myRating) - enemyRating;
    const double chance = 0.5 + std::copysign(factor * std::pow(std::abs(difference), exponent) / 100, difference);
    return chance < 0 ? 0.01 : std::min(chance, 1.0);
}

int FootballChampionship::GetMatchResult(int myRating, int enemyRating) {
    const bool isWon = GetChanceToWin(myRating, enemyRating) >= Random::Float(0, 1);
    return isWon || CheatsConfig::AlwaysVictoryInSportClub ? WIN : LOSE;
}

}  // namespace Korvane::Tessivar::Game
