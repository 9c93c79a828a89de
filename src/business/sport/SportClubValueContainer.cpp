#include "business/sport/SportClubValueContainer.h"

#include <algorithm>

namespace Korvane::Tessivar::Game {

FootballChampionship SportClubData::GetChampionship(int type) const {
    return FootballChampionship(championshipDatas.at(static_cast<std::size_t>(type)));
}

std::vector<FootballChampionship> SportClubData::GetChampionshipList() const {
    return {championshipDatas.begin(), championshipDatas.end()};
}

std::vector<FootballPlayer> SportClubData::GetStartPlayer() const {
    std::vector<FootballPlayer> squad;
    for (const auto& player : StartPlayers)
        squad.push_back(*player);
    return squad;
}

std::shared_ptr<const FootballAdContract> SportClubData::FindAdContract(const std::string& name) const {
    const auto found = std::ranges::find(AdContracts, name, &FootballAdContract::Name);
    return found == AdContracts.end() ? nullptr : *found;
}

}  // namespace Korvane::Tessivar::Game
