#include "business/sport/SportClubValueContainer.h"

namespace Korvane::Tessivar::Game {

FootballChampionship SportClubData::GetChampionship(int type) const {
    return FootballChampionship(championshipDatas.at(static_cast<std::size_t>(type)));
}

std::vector<FootballChampionship> SportClubData::GetChampionshipList() const {
    return {championshipDatas.begin(), championshipDatas.end()};
}

std::vector<std::shared_ptr<FootballPlayer>> SportClubData::GetStartPlayer() const {
    std::vector<std::shared_ptr<FootballPlayer>> squad;
    squad.reserve(StartPlayers.size());
    for (const auto& player : StartPlayers)
        squad.push_back(std::make_shared<FootballPlayer>(*player));
    return squad;
}

}  // namespace Korvane::Tessivar::Game
