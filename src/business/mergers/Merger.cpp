/*
 * Takes a merger from its start to the founding of the new business. Begin returns one only if all
 * requirements hold, with a business already chosen for each; Choose swaps a choice, and Merge
 * founds the result and closes the chosen ones. Eligibility is worked out anew at each step,
 * because businesses can change in between.
 */
#include "business/mergers/Merger.h"

#include <algorithm>

#include "business/framework/BusinessKind.h"
#include "business/framework/IBusiness.h"
#include "core/BalanceCounter.h"

namespace Korvane::Tessivar::Game {

std::shared_ptr<Merger> Merger::Begin(BusinessType type) {
    const auto conditions = Settings::SuperBusinessConditions->Find(type);
    if (!conditions || !MergeRequirements::AreAllFulfilled(*conditions)) return nullptr;
    Businesses chosen;
    // front() needs a list that is not empty, which AreAllFulfilled has just established for every
    // requirement.
    for (const auto& requirement : conditions->businessConditionsList)
        chosen.push_back(MergeRequirements::FindBusinessesMeetingRequirements(*requirement).front());
    return std::make_shared<Merger>(conditions, std::move(chosen));
}

Merger::Businesses Merger::EligibleOf(BusinessType kind) const {
    for (const auto& requirement : _conditions->businessConditionsList) {
        if (requirement->businessType == kind)
            return MergeRequirements::FindBusinessesMeetingRequirements(*requirement);
    }
    // A kind that the merger does not ask for has no eligible business, so IsEligible is false for
    // it.
    return {};
}

bool Merger::IsEligible(const std::shared_ptr<IBusiness>& business) const {
    return std::ranges::count(EligibleOf(business->GetBusinessType()), business) > 0;
}

Merger::Businesses Merger::VariantsOf(BusinessType kind) const {
    Businesses variants = EligibleOf(kind);
    // Puts the chosen business first and keeps the order of the rest: A, B, C with B chosen
    // becomes B, A, C.
    std::ranges::stable_partition(variants, [this](const auto& each) { return std::ranges::count(_chosen, each) > 0; });
    return variants;
}

void Merger::Choose(const std::shared_ptr<IBusiness>& business) {
    if (!IsEligible(business)) return;
    const auto isOfItsKind = [&](const auto& chosen) {
        return chosen->GetBusinessType() == business->GetBusinessType();
    };
    // Replacing by kind keeps one business for each requirement.
    std::ranges::replace_if(_chosen, isOfItsKind, business);
}

bool Merger::IsPossible() const {
    return std::ranges::all_of(_chosen, [this](const auto& business) { return IsEligible(business); });
}

std::shared_ptr<IBusiness> Merger::Merge(const std::string& name) {
    if (!IsPossible()) return nullptr;
    return BusinessKind::Get(Type()).Found(0, name, Price(), [this] {
        // Handed to Found as a callback. It stops at the first business that CloseBusiness does
        // not close and then returns false.
        return std::ranges::all_of(_chosen,
                                   [](const auto& each) { return BalanceCounter::Instance->CloseBusiness(each); });
    });
}

}  // namespace Korvane::Tessivar::Game
