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
    // By his name: those of the start line-up have no id.
    std::size_t sum = 0;
    for (const char letter : player.Name)
        sum += static_cast<unsigned char>(letter);
    const auto& portraits = Settings::SportClubValueContainer->GetSportClubUIData(player.ClubType).Portraits;
    return portraits[sum % portraits.size()];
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
