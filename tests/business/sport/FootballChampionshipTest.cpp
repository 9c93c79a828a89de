#include <gmock/gmock.h>
#include <set>

#include "business/sport/FootballChampionship.h"
#include "business/sport/FootballPlayer.h"
#include "engine/base/Random.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::ElementsAre;

namespace {

std::vector<std::shared_ptr<FootballTeam>> Teams(std::initializer_list<int> ratings) {
    std::vector<std::shared_ptr<FootballTeam>> teams;
    for (const int rating : ratings)
        teams.push_back(std::make_shared<FootballTeam>(FootballTeam{static_cast<int>(teams.size()), "Team", rating}));
    return teams;
}

FootballChampionship League(int id, int minRating, int maxRating) {
    ChampionshipData data;
    data.Id = id;
    data.PrizeFund = 256'000;
    data.MinRating = minRating;
    data.MaxRating = maxRating;
    return FootballChampionship(data);
}

TEST(FootballChampionshipTest, ChanceFollowsTheDifferenceAndTheLevel) {
    const std::tuple<int, int, double> cases[] = {{70, 70, 0.5},  {60, 50, 0.600}, {69, 70, 0.43}, {75, 85, 0.324},
                                                  {90, 89, 0.62}, {95, 90, 0.870}, {100, 40, 1},   {40, 100, 0.01}};
    for (const auto& [mine, enemy, chance] : cases)
        EXPECT_NEAR(FootballChampionship::GetChanceToWin(mine, enemy), chance, 0.0005) << mine << " against " << enemy;
}

TEST(FootballChampionshipTest, PlacePointsAndPrizeFollowFromTheMatches) {
    struct Case {
        int id, min, max;
        std::array<int, 6> points;
    };
    const Case leagues[] = {{0, 0, 70, {70, 69, 68, 67, 63, 60}},
                            {1, 70, 80, {80, 79, 78, 77, 73, 70}},
                            {3, 90, 100, {100, 99, 98, 97, 91, 90}}};
    const std::array prizes{128'000, 64'000, 32'000, 16'000, 2'000, 1'000};
    // By place: the stages, and the results after the group.
    const std::vector<int> stages[] = {{0, 0, 0, 1, 2, 3}, {0, 0, 0, 1, 2, 3}, {0, 0, 0, 1, 2, 4},
                                       {0, 0, 0, 1, 2, 4}, {0, 0, 0, 1},       {0, 0, 0}};
    const std::vector<int> knockouts[] = {{1, 1, 1}, {1, 1, 0}, {1, 0, 1}, {1, 0, 0}, {0}, {}};
    Random::Seed(7);
    for (const auto& [id, min, max, points] : leagues) {
        // Both ends of the band belong to it; the first and the last team do not.
        const auto teams = Teams({min - 1, min, max, max, max, max, max, max + 1});
        std::set<int> places;
        for (int draw = 0; draw < 300; ++draw) {
            FootballChampionship drawn = League(id, min, max);
            ASSERT_TRUE(drawn.GenerateData(teams, max));
            SCOPED_TRACE(drawn.GetStringResult());
            const auto place = static_cast<std::size_t>(drawn.Place);
            places.insert(drawn.Place);
            ASSERT_EQ(drawn.Stages, stages[place]);
            ASSERT_EQ(drawn.Results[0] + drawn.Results[1] + drawn.Results[2] < 2, place == 5);
            ASSERT_EQ(std::vector(drawn.Results.begin() + 3, drawn.Results.end()), knockouts[place]);
            ASSERT_EQ(drawn.PointsEarned, points[place]);
            ASSERT_EQ(drawn.MoneyEarned, prizes[place]);
            const std::set enemies(drawn.EnemiesID.begin(), drawn.EnemiesID.end());
            ASSERT_EQ(enemies.size(), drawn.Stages.size());
            ASSERT_FALSE(enemies.contains(0) || enemies.contains(7));
        }
        EXPECT_EQ(places.size(), 6u);
    }
}

TEST(FootballPlayerTest, EqualsKeepTheirOrderInEverySort) {
    const std::vector<FootballPlayer> players = {
        {1, -2, "A", "fr", 20, 70}, {2, -2, "B", "fr", 20, 85}, {3, -2, "C", "fr", 5, 70}};
    const auto names = [&](PlayerOrder order) {
        std::string all;
        for (const FootballPlayer& player : SortPlayers(players, order))
            all += player.Name;
        return all;
    };
    using enum PlayerOrder;
    EXPECT_THAT((std::array{names(BestFirst), names(WorstFirst), names(DearestFirst), names(CheapestFirst)}),
                ElementsAre("BAC", "ACB", "ABC", "CAB"));
}

}  // namespace
