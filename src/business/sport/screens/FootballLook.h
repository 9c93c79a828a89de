#pragma once

#include <string>

#include "business/sport/FootballBusiness.h"

namespace Korvane::Tessivar::Game {

/// Pictures and texts that the screens of a club share.
struct FootballLook {
    // Names of pictures.
    static std::string Crest(const FootballTeam& team);
    static std::string Emblem(const FootballChampionship& championship);
    static std::string Portrait(const FootballPlayer& player);
    static std::string Flag(const FootballPlayer& player);

    /// A dash for one of the start line-up.
    static std::string Price(const FootballPlayer& player);
    /// "70+"
    static std::string LeastRating(int rating) { return std::to_string(rating) + "+"; }
    /// Localisation key.
    static const char* PlaceKey(int place);
    /// "03:07"; minutes are not folded into hours.
    static std::string Countdown(TimeSpan left);
};

}  // namespace Korvane::Tessivar::Game
