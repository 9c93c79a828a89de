#include "business/sport/FootballPlayer.h"

namespace Korvane::Tessivar::Game {

FootballPlayer::FootballPlayer(int id, std::string name, std::string countryCode, double transferPrice, int rating,
                               bool isDefault, SportClubType clubType)
    : Id(id),
      Name(std::move(name)),
      CountryCode(std::move(countryCode)),
      TransferPrice(transferPrice),
      Rating(rating),
      IsDefault(isDefault),
      ClubType(clubType) {}

FootballPlayer::FootballPlayer(const FootballPlayer& player)
    : FootballPlayer(player.Id, player.Name, player.CountryCode, player.TransferPrice, player.Rating, player.IsDefault,
                     player.ClubType) {}

}  // namespace Korvane::Tessivar::Game
