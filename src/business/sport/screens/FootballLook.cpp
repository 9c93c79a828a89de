/*
 * Turns teams, championships and players into picture names, and prices, places and times into
 * texts or keys. The functions keep no state of their own; portraits and flags are looked up in
 * the loaded settings.
 */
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
    // The faces are numbered through the start line-up and on through the market. Ids differ from save to save.
    const SportClubData& sport = Settings::SportClubValueContainer->GetSportClubData(player.ClubType);
    const auto& players = player.IsDefault ? sport.StartPlayers : sport.Players;
    const auto found = std::ranges::find(players, player.Name, &FootballPlayer::Name);
    // One whom the catalogue has no more borrows a face.
    const auto place = found != players.end() ? found - players.begin() : std::abs(player.Id % std::ssize(players));
    // Market players are numbered after the starters: with 11 starters, place 3 on the market
    // becomes number 14.
    const auto number = static_cast<int>(place + (player.IsDefault ? 0 : std::ssize(sport.StartPlayers)));
    return FormatInvariant("athlete_{0}_{1}", Sport::Of(player.ClubType).DefaultSportKey, number);
}

std::string FootballLook::Flag(const FootballPlayer& player) {
    return Settings::FlagsContainer->GetFlagByString(player.CountryCode);
}

std::string FootballLook::Price(const FootballPlayer& player) {
    return player.IsDefault ? "-" : StringFormatter::GetCurrencyFormatString(player.TransferPrice, false);
}

const char* FootballLook::PlaceKey(int place) {
    constexpr std::array<const char*, FootballParameters::PLACE_COUNT> Keys{
        "prize_place_1", "prize_place_2", "prize_place_3", "prize_place_4", "prize_place_5_8", "prize_place_9_16"};
    // Index 4 stands for places 5 to 8 and index 5 for places 9 to 16; an index outside the array
    // throws std::out_of_range.
    return Keys.at(static_cast<std::size_t>(place));
}

std::string FootballLook::Countdown(TimeSpan left) {
    // The cast drops the fraction of a minute, which the seconds then show. Two digits are a
    // minimum, so 125 minutes read 125:00.
    return FormatInvariant("{0:D2}:{1:D2}", static_cast<int>(left.TotalMinutes()), left.Seconds());
}

}  // namespace Korvane::Tessivar::Game
