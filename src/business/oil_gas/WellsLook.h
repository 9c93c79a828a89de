#pragma once

#include <memory>
#include <string>

#include "business/oil_gas/OilGasBusiness.h"

namespace Korvane::Tessivar::Game {

/// What the screens of an oil and gas company share.
struct WellsLook {
    /// The wells get larger with each third of the contracts.
    static std::string Picture(WellsType type, const OilGasBusiness& company);
    /// An amount of oil or gas with its unit.
    static std::string Volume(WellsType type, double amount, int decimals);
    /// The company of the prepared state: before its last contract, where the figures are longest.
    static std::shared_ptr<IBusiness> MakePrepared();
};

}  // namespace Korvane::Tessivar::Game
