#pragma once

#include <memory>
#include <string>
#include <vector>

#include "residence/ResidenceValues.h"

namespace Korvane::Tessivar::Game {

class CarInfo;
class IBusiness;

/// A requirement of a vault task or of a reward, as it stands now: what a `RequirementView` shows.
struct ResidenceCondition {
    bool IsSuitable = false;
    /// The descriptions are keys. Otherwise they are the name, engine and equipment of a car.
    bool LocalizeFlag = true;
    std::vector<std::string> Descriptions = {};
};

using ResidenceConditions = std::vector<ResidenceCondition>;

bool AreAllSuitable(const ResidenceConditions& conditions);

/// A model with just this engine and equipment.
struct WantedCar {
    const char* name;
    const char* motorType;
    const char* designType;

    /// The first such car of the player's; null when he has none.
    std::shared_ptr<CarInfo> FindOwned() const;
};

/// An oil and gas company with more than 13 billion of profit an hour, its running booster included.
bool IsUpgradedOilGas(const IBusiness& business);

ResidenceCondition HasCarCondition(const WantedCar& car);
/// Looks only at the player's first oil and gas company.
ResidenceCondition HasUpgradedOilGasCondition();

// Without a residence none of these is met.

/// The vault of this resource is as large as it gets, and full.
ResidenceCondition ResourceBoughtCondition(ResourceType type);
/// That many improvements, or more.
ResidenceCondition UpgradesCountCondition(int count);
/// All three vaults are as large as they get.
ResidenceCondition VaultsUpgradedCondition();

}  // namespace Korvane::Tessivar::Game
