#pragma once

#include <memory>
#include <string>
#include <vector>

#include "business/sport/SportClubType.h"
#include "core/config/Catalogue.h"
#include "save/Columns.h"

namespace Korvane::Tessivar::Game {

/// A player of any of the sports, in the catalogue and in the save file. Copies are snapshots: `SavedPlayers` knows
/// whose he is now.
struct FootballPlayer {
    /// Owners that are no club: the transfer market, and a transfer that still runs.
    static constexpr int InPool = -2;
    static constexpr int InTransfer = -1;

    int Id = 0;
    /// A club's id, `InPool` or `InTransfer`.
    int OwnerId = InPool;
    /// Shown as it stands.
    std::string Name;
    /// In small letters; names the flag.
    std::string CountryCode;
    /// Paid for the player and paid back when the club sells him.
    double TransferPrice = 0;
    int Rating = 0;
    /// Belongs to a start line-up: has no row and no price and is never sold.
    bool IsDefault = false;
    SportClubType ClubType{};

    bool operator==(const FootballPlayer&) const = default;
};
void Describe(Fields<FootballPlayer>& fields);
void Describe(DataBase::Columns<FootballPlayer>& columns);

enum class PlayerOrder { BestFirst, WorstFirst, DearestFirst, CheapestFirst };

/// Equals keep their order.
std::vector<FootballPlayer> SortPlayers(std::vector<FootballPlayer> players, PlayerOrder order);

/// Players that saves of the first version lack.
class FootballPlayersValuesContainer {
public:
    const std::vector<std::shared_ptr<FootballPlayer>>& GetAllFootballPlayers() const { return footballPlayers; }

    std::vector<std::shared_ptr<FootballPlayer>> footballPlayers;

    friend void Describe(Fields<FootballPlayersValuesContainer>& fields);
};

namespace Settings {
extern const ConfigFile<Game::FootballPlayersValuesContainer> FootballPlayersValuesContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
