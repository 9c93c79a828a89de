#pragma once

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

class IBusiness;

/// The reward for all fourteen improvements: one business of the player's choice earns a tenth more. It stays with
/// that business when the residence is sold.
class Residence14UpgradesReward {
public:
    static constexpr double BoosterValue = 1.1;
    /// Preferences of the save: the reward was received; a business is chosen.
    static constexpr const char* RewardKey = "residence_14_upgrades_bought";
    static constexpr const char* ActivatedKey = "business_booster_used";

    static bool IsBusinessUsedReward(const IBusiness& business);
    /// Received, and no business is chosen.
    static bool BoosterCanBeActivated();
    /// Chooses one of the player's businesses. False when the choice is not free.
    static bool ActivateBooster(IBusiness& business);

    /// Frees the choice, if the player has a residence. It stands and falls with the transaction around it.
    static void Restore();
    /// The same when the chosen business is gone.
    static void RestoreIfUnused();

    Residence14UpgradesReward() = delete;
};

}  // namespace Korvane::Tessivar::Game
