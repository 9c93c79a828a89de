#include "business/sport/FootballChampionship.h"

namespace Korvane::Tessivar::Game {

FootballChampionship::FootballChampionship(const ChampionshipData& data)
    : PrizeFund(data.PrizeFund),
      MinRating(data.MinRating),
      MaxRating(data.MaxRating),
      Title(data.Title),
      TitleKey(data.TitleKey),
      ImageIndex(data.ImageIndex),
      ChampionshipType(data.Id) {}

}  // namespace Korvane::Tessivar::Game
