#pragma once

#include <memory>

#include "possessions/islands/IslandInfo.h"
#include "possessions/vehicles/OwnedTransportInfo.h"

namespace Korvane::Tessivar::Game {

/// A yacht that the player owns, moored in the public harbor or at an owned island.
class YachtInfo : public OwnedTransportInfo {
public:
    static constexpr int PublicHarbor = -1;

    YachtInfo() = default;
    /// A purchase from the catalogue.
    YachtInfo(const TransportInfo& entry, bool hasTeam, bool isPremium, std::shared_ptr<IslandInfo> island)
        : OwnedTransportInfo(entry, hasTeam, isPremium, VehicleOptions::Yacht), location(std::move(island)) {}

    /// The island where the yacht is moored, none for the public harbor.
    std::shared_ptr<IslandInfo> location;

    int LocationId() const { return location ? location->Id : PublicHarbor; }
};

}  // namespace Korvane::Tessivar::Game
