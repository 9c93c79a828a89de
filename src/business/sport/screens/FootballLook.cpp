#include "business/sport/screens/FootballLook.h"

#include "core/StringFormatter.h"
#include "core/settings/FlagsContainer.h"

namespace Korvane::Tessivar::Game {

std::string FootballLook::Crest(const FootballTeam& team) {
    return FormatInvariant("crest_{0}_{1}", Sport::Of(team.ClubType).DefaultSportKey, team.Id);
}

std::string FootballLook::Emblem(const FootballChampionship& championship) {
    return FormatInvariant("league_emblem_{0}", championship.ImageIndex);
}

std::string FootballLook::Portrait(const FootballPlayer& player) {
    // Those of the start line-up have no id.
    const std::size_t number = player.IsDefault ? player.Name.size() : static_cast<std::size_t>(player.Id);
    const auto& portraits = Settings::SportClubValueContainer->GetSportClubUIData(player.ClubType).Portraits;
    return portraits[number % portraits.size()];
}

std::string FootballLook::Flag(const FootballPlayer& player) {
    return Settings::FlagsContainer->GetFlagByString(player.CountryCode);
}

std::string FootballLook::Money(double amount) {
    return StringFormatter::GetCurrencyFormatString(amount, false);
}

std::string FootballLook::Price(const FootballPlayer& player) {
    return player.IsDefault ? "-" : Money(player.TransferPrice);
}

std::string FootballLook::Countdown(TimeSpan left) {
    return FormatInvariant("{0:D2}:{1:D2}", static_cast<int>(left.TotalMinutes()), left.Seconds());
}

}  // namespace Korvane::Tessivar::Game
