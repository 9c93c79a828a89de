#include "business/sport/FootballParameters.h"
#include "business/sport/SportClubValueContainer.h"
#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<FootballTeam>& fields) {
    fields("Id", &FootballTeam::Id).Unique();
    fields("Title", &FootballTeam::Title).Required().Unique();
    fields("Rating", &FootballTeam::Rating).AboveZero();
    fields("ClubType", &FootballTeam::ClubType);
}

void Describe(Fields<FootballPlayer>& fields) {
    fields("Id", &FootballPlayer::Id);
    fields("Name", &FootballPlayer::Name).Required();
    fields("CountryCode", &FootballPlayer::CountryCode).Required();
    fields("TransferPrice", &FootballPlayer::TransferPrice);
    fields("Rating", &FootballPlayer::Rating).AboveZero();
    fields("IsDefault", &FootballPlayer::IsDefault);
    fields("ClubType", &FootballPlayer::ClubType);
    fields.Check([](FootballPlayer& player, const Place& place, ConfigReport& report) {
        if (!player.IsDefault && !(player.TransferPrice > 0)) {
            report.Add(place.Member("TransferPrice"), "must be above 0");
        }
    });
}

void Describe(Fields<FootballPlayersValuesContainer>& fields) {
    fields("footballPlayers", &FootballPlayersValuesContainer::footballPlayers).Required();
}

void Describe(Fields<FootballAdContract>& fields) {
    fields("Id", &FootballAdContract::Id).Unique();
    fields("Name", &FootballAdContract::Name).Required().Unique();
    fields("Logo", &FootballAdContract::Logo).Required().Picture();
    fields("MinLevel", &FootballAdContract::MinLevel);
    fields("Duration", &FootballAdContract::Duration).AboveZero();
    fields("Payment", &FootballAdContract::Payment).AboveZero();
}

void Describe(Fields<ChampionshipData>& fields) {
    fields("Id", &ChampionshipData::Id).Unique();
    fields("PrizeFund", &ChampionshipData::PrizeFund).AboveZero();
    fields("MinRating", &ChampionshipData::MinRating);
    fields("MaxRating", &ChampionshipData::MaxRating).AboveZero();
    fields("Title", &ChampionshipData::Title).Required();
    fields("TitleKey", &ChampionshipData::TitleKey).Required().Key();
    fields("ImageIndex", &ChampionshipData::ImageIndex);
}

void Describe(Fields<SportClubData>& fields) {
    fields("Teams", &SportClubData::Teams).Required();
    fields("Players", &SportClubData::Players).Required();
    fields("AdContracts", &SportClubData::AdContracts).Required();
    fields("StartPlayers", &SportClubData::StartPlayers).Required();
    fields("championshipDatas", &SportClubData::championshipDatas).Required();
    fields.Check([](SportClubData& sport, const Place& place, ConfigReport& report) {
        if (sport.championshipDatas.size() != FootballParameters::LEAGUE_COUNT) {
            report.Add(place.Member("championshipDatas"), "must hold the four leagues");
        }
        // Teams, contracts and championships are found by their ids as positions.
        const auto checkId = [&](const char* list, std::size_t position, int id) {
            if (id == static_cast<int>(position)) return;
            const std::string name = std::string(list) + "[" + std::to_string(position) + "].Id";
            report.Add(place.Member(name.c_str()), "must be the position in the list");
        };
        for (std::size_t i = 0; i < sport.Teams.size(); ++i)
            checkId("Teams", i, sport.Teams[i]->Id);
        for (std::size_t i = 0; i < sport.AdContracts.size(); ++i)
            checkId("AdContracts", i, sport.AdContracts[i]->Id);
        for (std::size_t i = 0; i < sport.championshipDatas.size(); ++i) {
            checkId("championshipDatas", i, sport.championshipDatas[i].Id);
        }
    });
}

void Describe(Fields<SportClubUIData>& fields) {
    fields("BusinessLogo", &SportClubUIData::BusinessLogo).Required().Picture();
    fields("TrophyIcon", &SportClubUIData::TrophyIcon).Required().Picture();
    fields("ClubPlayersIcon", &SportClubUIData::ClubPlayersIcon).Required().Picture();
    fields("Ground", &SportClubUIData::Ground).Required().Picture();
    fields("OwnCrest", &SportClubUIData::OwnCrest).Required().Picture();
    fields("AccentColor", &SportClubUIData::AccentColor).Required();
}

void Describe(Fields<SportClubOpening>& fields) {
    fields("ClubType", &SportClubOpening::ClubType).Required();
    fields("Capitalization", &SportClubOpening::Capitalization).AboveZero();
}

void Describe(Fields<SportClubValueContainer>& fields) {
    fields("sportClubBusinessInfo", &SportClubValueContainer::_sportClubBusinessInfo).Required();
    fields("sportClubDatas", &SportClubValueContainer::_sportClubDatas).Required();
    fields("uIData", &SportClubValueContainer::_uIData).Required();
    fields.Check([](SportClubValueContainer& sports, const Place& place, ConfigReport& report) {
        const auto checkCount = [&](const char* list, std::size_t count) {
            if (count != SportCount) report.Add(place.Member(list), "must hold the five sports");
        };
        checkCount("sportClubBusinessInfo", sports._sportClubBusinessInfo.size());
        checkCount("sportClubDatas", sports._sportClubDatas.size());
        checkCount("uIData", sports._uIData.size());

        const auto checkSport = [&](const char* list, std::size_t position, SportClubType& sport,
                                    const std::string& who) {
            const auto expected = static_cast<SportClubType>(position + 1);
            if (sport == SportClubType{}) sport = expected;
            if (sport == expected) return;
            const std::string name = std::string(list) + "[" + std::to_string(position) + "] (" + who + "): ClubType";
            report.Add(place.Member(name.c_str()), "must be " + NameOf(expected));
        };
        for (std::size_t i = 0; i < sports._sportClubBusinessInfo.size(); ++i) {
            checkSport("sportClubBusinessInfo", i, sports._sportClubBusinessInfo[i]->ClubType, "opening record");
        }
        for (std::size_t i = 0; i < sports._sportClubDatas.size(); ++i) {
            const SportClubData& sport = *sports._sportClubDatas[i];
            for (const auto& team : sport.Teams)
                checkSport("sportClubDatas", i, team->ClubType, team->Title);
            for (const auto& player : sport.Players)
                checkSport("sportClubDatas", i, player->ClubType, player->Name);
            for (const auto& player : sport.StartPlayers)
                checkSport("sportClubDatas", i, player->ClubType, player->Name);
        }
    });
}

const ConfigFile<FootballPlayersValuesContainer> Settings::FootballPlayersValuesContainer(
    "FootballPlayersValuesContainer");

const ConfigFile<SportClubValueContainer> Settings::SportClubValueContainer("SportClubValueContainer");

}  // namespace Korvane::Tessivar::Game
