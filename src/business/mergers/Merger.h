#pragma once

#include "business/mergers/MergeRequirements.h"

namespace Korvane::Tessivar::Game {

/// A merger that the player is about to make: into what, and which businesses are given up for it.
class Merger {
public:
    using Businesses = MergeRequirements::Businesses;

    /// With the first eligible business for each requirement. Null unless all is fulfilled.
    static std::shared_ptr<Merger> Begin(BusinessType type);
    Merger(std::shared_ptr<const SuperBusinessConditionsContainer> conditions, Businesses chosen)
        : _conditions(std::move(conditions)), _chosen(std::move(chosen)) {}

    BusinessType Type() const { return _conditions->businessType; }
    double Price() const { return _conditions->InvestmentsCondition.expectedInvestments; }

    /// One for each business requirement, in their order.
    const Businesses& Chosen() const { return _chosen; }
    /// The eligible businesses of a required kind, the chosen one first.
    Businesses VariantsOf(BusinessType kind) const;
    /// In place of the chosen one of its kind, if it is eligible.
    void Choose(const std::shared_ptr<IBusiness>& business);

    /// Each chosen business is owned and meets its requirement. Prices on the markets may have moved meanwhile: they
    /// take back no merger that was begun.
    bool IsPossible() const;
    /// Pays, opens the super business and closes the chosen ones, all in one commit. It needs no free slot. Null, and
    /// nothing has happened, when it is not possible, the balance does not cover it or it cannot be saved.
    std::shared_ptr<IBusiness> Merge(const std::string& name);

private:
    Businesses EligibleOf(BusinessType kind) const;
    bool IsEligible(const std::shared_ptr<IBusiness>& business) const;

    std::shared_ptr<const SuperBusinessConditionsContainer> _conditions;
    Businesses _chosen;
};

}  // namespace Korvane::Tessivar::Game
