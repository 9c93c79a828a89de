#pragma once

#include <memory>
#include <string>

#include "business/sport/SportClubType.h"
#include "core/config/Catalogue.h"
#include "engine/base/Event.h"

namespace Korvane::Tessivar::Game {

/// A player of any of the sports.
class FootballPlayer : public std::enable_shared_from_this<FootballPlayer> {
public:
    /// Owners that are no club: the transfer market, and a transfer that still runs.
    static constexpr int InPool = -2;
    static constexpr int InTransfer = -1;

    FootballPlayer() = default;
    FootballPlayer(int id, std::string name, std::string countryCode, double transferPrice, int rating, bool isDefault,
                   SportClubType clubType);
    /// The same player, owned by nobody.
    FootballPlayer(const FootballPlayer& player);
    FootballPlayer& operator=(const FootballPlayer&) = delete;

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
    /// Raised by `ShowInfo`; lists open the player's details on it.
    Event<const std::shared_ptr<FootballPlayer>&> OnShowInfoPressed;

    void ShowInfo() { OnShowInfoPressed.Raise(shared_from_this()); }

    friend void Describe(Fields<FootballPlayer>& fields);
};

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
