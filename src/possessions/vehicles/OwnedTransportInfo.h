#pragma once

#include "possessions/vehicles/TransportInfo.h"
#include "possessions/vehicles/VehicleOptions.h"

namespace Korvane::Tessivar::Game {

/// What an aircraft and a yacht of the player's have in common. The catalogues hold plain `TransportInfo` entries.
class OwnedTransportInfo : public TransportInfo {
public:
    static constexpr int SalesTaxPercent = 30;

    /// Localisation keys: "team" or "no_team"; "standart", "lux" or that of a reward.
    std::string team;
    std::string decor;

    double SellPrice() const { return MoneySpent * (100 - SalesTaxPercent) / 100; }

protected:
    OwnedTransportInfo() = default;
    /// A catalogue entry with its options, and what they come to.
    OwnedTransportInfo(const TransportInfo& entry, bool hasTeam, bool isPremium,
                       const VehicleOptions::TransportSurcharges& surcharges)
        : team(hasTeam ? "team" : "no_team"), decor(isPremium ? "lux" : "standart") {
        Name = entry.Name;
        Price = entry.Price;
        Image = entry.Image;
        MoneySpent = VehicleOptions::WithSurcharge(Price, surcharges.Of(hasTeam, isPremium));
    }
};

}  // namespace Korvane::Tessivar::Game
