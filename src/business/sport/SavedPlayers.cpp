#include "business/sport/SavedPlayers.h"

#include <map>

#include "business/sport/SportClubValueContainer.h"
#include "core/config/EnumNames.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

/// By id.
std::map<int, SavedRow<FootballPlayer>> allPlayers;

void AddSportClubPlayers(Connection& connection) {
    for (const auto& [sport, name] : EnumNames(SportClubType{})) {
        if (connection.Finds("SELECT 1 FROM FOOTBALL_PLAYERS_TABLE WHERE CLUB_TYPE = ?", sport)) continue;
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

void ReadFootballPlayersFromDB(DatabaseService&) {
    for (const FootballPlayer& player : SavedRow<FootballPlayer>::Read())
        allPlayers.emplace(player.Id, player);
}

void ClearFootballPlayers(DatabaseService& database) {
    database.ExecuteCommand("UPDATE FOOTBALL_PLAYERS_TABLE SET OWNER_ID = ?", FootballPlayer::InPool);
}

const SavedFeature::Registered saved({.name = "sport players",
                                      .stage = LoadStage::BeforeBusinesses,
                                      .keptTables = {"FOOTBALL_PLAYERS_TABLE"},
                                      .keyColumn = "NAME",
                                      .seed = AddSportClubPlayers,
                                      .load = ReadFootballPlayersFromDB,
                                      .release = [] { allPlayers.clear(); },
                                      .wipe = ClearFootballPlayers});

}  // namespace

std::vector<FootballPlayer> SavedPlayers::OwnedBy(int ownerId, SportClubType sport) {
    std::vector<FootballPlayer> players;
    for (const auto& [id, player] : allPlayers) {
        if (player->OwnerId == ownerId && player->ClubType == sport) players.push_back(*player);
    }
    return players;
}

std::optional<FootballPlayer> SavedPlayers::Find(int id) {
    const auto found = allPlayers.find(id);
    return found == allPlayers.end() ? std::nullopt : std::optional(*found->second);
}

bool SavedPlayers::Move(int id, int fromOwner, int toOwner) {
    const auto found = allPlayers.find(id);
    return found != allPlayers.end() && found->second->OwnerId == fromOwner &&
           found->second.Change([toOwner](FootballPlayer& player) { player.OwnerId = toOwner; });
}

}  // namespace Korvane::Tessivar::Game
