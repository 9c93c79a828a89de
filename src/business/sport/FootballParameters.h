#pragma once

#include <array>
#include <cstddef>
#include <string_view>

#include "business/sport/SportClubType.h"
#include "engine/base/Names.h"
#include "engine/time/TimeSpan.h"

namespace Korvane::Tessivar::Game {

/// The rules that all sports share.
namespace FootballParameters {

inline constexpr int START_RATING = 60;
/// How many championships count for the rating, and how many matches a club remembers.
inline constexpr std::size_t RESULTS_STACK_SIZE = 5;
inline constexpr std::size_t MATCH_HISTORY_STACK_SIZE = 100;
/// The weights of the best players and of the recent results in the rating.
inline constexpr double PLAYERS_IMPACT = 0.63;
inline constexpr double RESULTS_IMPACT = 0.37;

inline constexpr TimeSpan TRANSFER_TIME = TimeSpan::FromMinutes(8);
inline constexpr TimeSpan MATCH_DURATION = TimeSpan::FromMinutes(5);
/// How many times as long an extended contract runs.
inline constexpr int EXTENSION_FACTOR = 4;

// The save file holds these as lists of plain numbers.
enum League { LOCAL_ID, MINOR_ID, MAJOR_ID, SUPER_ID, LEAGUE_COUNT };
enum Result { LOSE, WIN };
enum Stage { GROUP_STAGE, QUARTERFINAL, SEMIFINAL, FINAL, MATCH_FOR_THIRD, STAGE_COUNT };
enum FinalPlace { PLACE_1, PLACE_2, PLACE_3, PLACE_4, PLACE_5_8, PLACE_9_16, PLACE_COUNT };
/// The first places bring a trophy.
inline constexpr int TROPHY_COUNT = PLACE_3 + 1;

}  // namespace FootballParameters

/// What sets a sport apart, beside its catalogue.
struct Sport {
    /// Localisation keys of the sport and of a club that plays it. The first also names its opponents' crests.
    std::string_view DefaultSportKey;
    std::string_view DefaultNameKey;
    /// So many of the best players make the rating.
    std::size_t TeamSize;
    /// In the placements of adverts and tickets, and in analytics events.
    std::string_view ClubAbbreviation;
    std::string_view ClubEventName;

    /// Throws std::out_of_range for a sport that there is not.
    static const Sport& Of(SportClubType type) {
        static constexpr std::array<Sport, SportCount> Sports{{
            {"football", "football_business", 11, "FC", "soccer"},
            {"basketball", "basketball_business", 5, "BascC", "basketball"},
            {"baseball", "baseball_business", 9, "BaseC", "baseball"},
            {"american_football", "american_football_business", 11, "AFC", "usfootball"},
            {"hockey", "hockey_business", 6, "HC", "hockey"},
        }};
        return Sports.at(static_cast<std::size_t>(type) - 1);
    }
};

}  // namespace Korvane::Tessivar::Game
