#pragma once

#include <memory>
#include <string>
#include <vector>

#include "business/mergers/SuperBusinessConditions.h"

namespace Korvane::Tessivar::Game {

class IBusiness;

/// How far the player has come with one requirement of a merger.
struct RequirementProgress {
    struct Bar {
        /// What is measured, in the player's language.
        std::string description;
        double share = 0;
        /// "3/10"
        std::string text;
    };

    /// Localisation key.
    std::string titleKey;
    std::vector<Bar> bars;
    bool isFulfilled = false;
};

/// Holds what mergers ask for against what the player has.
struct MergeRequirements {
    using Businesses = std::vector<std::shared_ptr<IBusiness>>;

    /// Of the owned ones, in the order of the list.
    static Businesses FindBusinessesMeetingRequirements(const BusinessConditionsContainer& requirement);
    /// A condition on what the player holds beside businesses: shares, coins, real estate, islands.
    static bool IsFulfilled(const ConditionContainer& condition);
    /// Every requirement holds, and the balance covers the investment.
    static bool AreAllFulfilled(const SuperBusinessConditionsContainer& merger);

    /// Of the business that is closest.
    static RequirementProgress ProgressOf(const BusinessConditionsContainer& requirement);
    static RequirementProgress ProgressOf(const ConditionContainer& condition);
};

}  // namespace Korvane::Tessivar::Game
