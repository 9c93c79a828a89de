#pragma once

#include "possessions/vehicles/TransportInfo.h"

namespace Korvane::Tessivar::Game {

/// An aircraft that the player owns. The catalogue holds plain `TransportInfo` entries.
class AircraftInfo : public TransportInfo {
public:
    AircraftInfo() = default;
    /// A purchase from the catalogue.
    AircraftInfo(const TransportInfo& entry, bool hasTeam, bool isPremium) : HasTeam(hasTeam), IsPremium(isPremium) {
        Name = entry.Name;
        Price = entry.Price;
        Image = entry.Image;
    }

    /// Options of the purchase; not saved.
    bool HasTeam = false;
    bool IsPremium = false;
    /// Localisation keys: "team" or "no_team"; "lux" or "standart".
    std::string team;
    std::string decor;
    /// A tap on the aircraft's cell in the hangar calls it.
    std::function<void(const std::shared_ptr<AircraftInfo>&)> OnShowInfoPressed;

    double SellPrice() const { return MoneySpent * 0.70; }
};

}  // namespace Korvane::Tessivar::Game
