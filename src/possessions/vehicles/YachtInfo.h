#pragma once

#include "possessions/islands/IslandInfo.h"
#include "possessions/vehicles/TransportInfo.h"

namespace Korvane::Tessivar::Game {

/// A yacht that the player owns, moored in the public harbor or at an owned island.
class YachtInfo : public TransportInfo {
public:
    YachtInfo() = default;
    /// A purchase from the catalogue; without an island the yacht lies in the public harbor.
    YachtInfo(const TransportInfo& entry, bool hasTeam, bool isPremium, std::shared_ptr<IslandInfo> island)
        : HasTeam(hasTeam),
          IsPremium(isPremium),
          location(std::move(island)),
          LocationId(location ? location->Id : -1) {
        Name = entry.Name;
        Price = entry.Price;
        Image = entry.Image;
    }

    /// Options of the purchase; not saved.
    bool HasTeam = false;
    bool IsPremium = false;
    /// The island where the yacht is moored, none for the public harbor; `LocationId` is its id or -1.
    std::shared_ptr<IslandInfo> location;
    int LocationId = -1;
    /// Localisation keys: "team" or "no_team"; "standart", "lux" or "armored".
    std::string team;
    std::string decor;
    /// A tap on the yacht's cell in a harbor calls it.
    std::function<void(const std::shared_ptr<YachtInfo>&)> OnShowInfoPressed;

    double SellPrice() const { return 0.7 * MoneySpent; }
};

}  // namespace Korvane::Tessivar::Game
