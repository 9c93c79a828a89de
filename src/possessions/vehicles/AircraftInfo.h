#pragma once

#include "possessions/vehicles/OwnedTransportInfo.h"

namespace Korvane::Tessivar::Game {

/// An aircraft that the player owns.
class AircraftInfo : public OwnedTransportInfo {
public:
    AircraftInfo() = default;
    /// A purchase from the catalogue.
    AircraftInfo(const TransportInfo& entry, bool hasTeam, bool isPremium)
        : OwnedTransportInfo(entry, hasTeam, isPremium, VehicleOptions::Aircraft) {}
};

}  // namespace Korvane::Tessivar::Game
