#pragma once

#include <string>

#include "business/sport/SportClubType.h"
#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// An opponent of the sport clubs.
class FootballTeam {
public:
    /// The position in the sport's list of teams.
    int Id = 0;
    std::string Title;
    int Rating = 0;
    SportClubType ClubType{};

    friend void Describe(Fields<FootballTeam>& fields);
};

}  // namespace Korvane::Tessivar::Game
