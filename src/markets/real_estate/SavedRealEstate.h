#pragma once

#include "markets/real_estate/RealEstateBuildingInfo.h"

namespace Korvane::Tessivar::Game {

/// The buildings as the save file keeps them.
// TODO(markets): load them, and set up the real estate with its tax regime.
struct SavedRealEstate {
    static inline Records<RealEstateBuildingInfo> RealEstateBuildings;
};

}  // namespace Korvane::Tessivar::Game
