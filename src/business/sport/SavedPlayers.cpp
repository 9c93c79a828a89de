#include "business/sport/SavedPlayers.h"

#include "business/sport/SportClubValueContainer.h"
#include "core/config/EnumNames.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void AddSportClubPlayers(Connection& connection) {
    for (const auto& [sport, name] : EnumNames(SportClubType{})) {
        for (const auto& player : Settings::SportClubValueContainer->GetSportClubData(sport).Players) {
            const std::array<SqlValue, 6> values = {
                player->Name,   player->CountryCode,    Money(player->TransferPrice),
                player->Rating, FootballPlayer::InPool, player->ClubType};
            const std::optional<int> id = connection.ExecuteInsert(
                "INSERT INTO FOOTBALL_PLAYERS_TABLE (NAME, COUNTRY_CODE, TRANSFER_PRICE, RATING, OWNER_ID, CLUB_TYPE) "
                "VALUES (?, ?, ?, ?, ?, ?)",
                values);
            player->Id = id.value();
        }
    }
}

void Release() {
    SavedPlayers::AllPlayers.clear();
    SavedPlayers::FreePlayers.clear();
}

void ClearFootballPlayers(DatabaseService& database) {
    database.ExecuteCommand("UPDATE FOOTBALL_PLAYERS_TABLE SET OWNER_ID = ?", FootballPlayer::InPool);
}

const SavedFeature::Registered saved({.name = "sport players",
                                      .stage = LoadStage::BeforeBusinesses,
                                      .keptTables = {"FOOTBALL_PLAYERS_TABLE"},
                                      .seed = AddSportClubPlayers,
                                      .release = Release,
                                      .wipe = ClearFootballPlayers});

}  // namespace

}  // namespace Korvane::Tessivar::Game
