#include "business/sport/FootballPlayer.h"

#include <algorithm>

namespace Korvane::Tessivar::Game {

void Describe(DataBase::Columns<FootballPlayer>& columns) {
    using Row = FootballPlayer;
    columns.Table("FOOTBALL_PLAYERS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("NAME", &Row::Name);
    columns("COUNTRY_CODE", &Row::CountryCode);
    columns("TRANSFER_PRICE", &Row::TransferPrice);
    columns("RATING", &Row::Rating);
    columns("OWNER_ID", &Row::OwnerId);
    columns("CLUB_TYPE", &Row::ClubType);
}

std::vector<FootballPlayer> SortPlayers(std::vector<FootballPlayer> players, PlayerOrder order) {
    using enum PlayerOrder;
    const bool isByRating = order == BestFirst || order == WorstFirst;
    const double sign = order == BestFirst || order == DearestFirst ? -1 : 1;
    std::ranges::stable_sort(players, {}, [=](const FootballPlayer& player) {
        return sign * (isByRating ? player.Rating : player.TransferPrice);
    });
    return players;
}

}  // namespace Korvane::Tessivar::Game
