#pragma once

#include <memory>
#include <string>
#include <vector>

#include "business/sport/FootballAdContract.h"
#include "business/sport/FootballChampionship.h"
#include "business/sport/FootballPlayer.h"
#include "business/sport/FootballTeam.h"
#include "engine/drawing/Geometry.h"

namespace Korvane::Tessivar::Game {

/// What a new club of a sport starts from.
struct SportClubOpening {
    SportClubType ClubType{};
    /// The price of opening it.
    double Capitalization = 40'000'000;
};
void Describe(Fields<SportClubOpening>& fields);

/// What the designers set for one sport.
class SportClubData {
public:
    std::vector<std::shared_ptr<FootballTeam>> Teams;
    /// The transfer market of a new game.
    std::vector<std::shared_ptr<FootballPlayer>> Players;
    std::vector<std::shared_ptr<FootballAdContract>> AdContracts;
    /// The squad that a new club starts with.
    std::vector<std::shared_ptr<FootballPlayer>> StartPlayers;
    /// By league number.
    std::vector<ChampionshipData> championshipDatas;

    /// New championships, not yet drawn.
    FootballChampionship GetChampionship(int type) const;
    std::vector<FootballChampionship> GetChampionshipList() const;
    std::vector<FootballPlayer> GetStartPlayer() const;
    const FootballTeam& GetTeamById(int id) const { return *Teams.at(static_cast<std::size_t>(id)); }
    /// Null when the advertiser has no offer for this sport.
    std::shared_ptr<const FootballAdContract> FindAdContract(const std::string& name) const;

    friend void Describe(Fields<SportClubData>& fields);
};

/// The look of one sport's screens.
class SportClubUIData {
public:
    /// Picture names.
    std::string BusinessLogo;
    std::string TrophyIcon;
    std::string ClubPlayersIcon;
    /// What is played on, and the shield that bears the initial of the player's club.
    std::string Ground;
    std::string OwnCrest;
    Colour AccentColor;

    friend void Describe(Fields<SportClubUIData>& fields);
};

/// The five sports. A sport that is not one of the five throws std::out_of_range.
class SportClubValueContainer {
public:
    const SportClubOpening& GetSportClubBusinessInfo(SportClubType sport) const {
        return *_sportClubBusinessInfo.at(Index(sport));
    }
    const SportClubData& GetSportClubData(SportClubType sport) const { return *_sportClubDatas.at(Index(sport)); }
    const SportClubUIData& GetSportClubUIData(SportClubType sport) const { return *_uIData.at(Index(sport)); }

    friend void Describe(Fields<SportClubValueContainer>& fields);

private:
    static std::size_t Index(SportClubType sport) { return static_cast<std::size_t>(sport) - 1; }

    std::vector<std::shared_ptr<SportClubOpening>> _sportClubBusinessInfo;
    std::vector<std::shared_ptr<SportClubData>> _sportClubDatas;
    std::vector<std::shared_ptr<SportClubUIData>> _uIData;
};

namespace Settings {
extern const ConfigFile<Game::SportClubValueContainer> SportClubValueContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
