#pragma once

#include <memory>
#include <string>
#include <vector>

#include "business/sport/FootballBusinessInfo.h"
#include "business/sport/FootballChampionship.h"
#include "engine/drawing/Geometry.h"

namespace Korvane::Tessivar::Game {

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
    /// A copy of each start player, owned by nobody.
    std::vector<std::shared_ptr<FootballPlayer>> GetStartPlayer() const;
    std::shared_ptr<FootballTeam> GetTeamById(int id) const { return Teams.at(static_cast<std::size_t>(id)); }

    friend void Describe(Fields<SportClubData>& fields);
};

/// The look of one sport's screens.
class SportClubUIData {
public:
    /// Picture names.
    std::string BusinessLogo;
    std::string HeaderLogo;
    std::string TrophyIcon;
    std::string ClubPlayersIcon;
    Colour AccentColor;
    Colour TrophyColor;
    /// Colours of the gradients from first to last.
    std::vector<Colour> ComponentGradient;
    std::vector<Colour> MaterialGradient;

    friend void Describe(Fields<SportClubUIData>& fields);
};

/// The five sports. A sport that is not one of the five throws std::out_of_range.
class SportClubValueContainer {
public:
    const FootballBusinessInfo& GetSportClubBusinessInfo(SportClubType sport) const {
        return *_sportClubBusinessInfo.at(Index(sport));
    }
    const SportClubData& GetSportClubData(SportClubType sport) const { return *_sportClubDatas.at(Index(sport)); }
    const SportClubUIData& GetSportClubUIData(SportClubType sport) const { return *_uIData.at(Index(sport)); }

    friend void Describe(Fields<SportClubValueContainer>& fields);

private:
    static std::size_t Index(SportClubType sport) { return static_cast<std::size_t>(sport) - 1; }

    std::vector<std::shared_ptr<FootballBusinessInfo>> _sportClubBusinessInfo;
    std::vector<std::shared_ptr<SportClubData>> _sportClubDatas;
    std::vector<std::shared_ptr<SportClubUIData>> _uIData;
};

namespace Settings {
extern const ConfigFile<Game::SportClubValueContainer> SportClubValueContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
