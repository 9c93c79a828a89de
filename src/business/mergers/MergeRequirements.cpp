/*
 * Compares what mergers ask for with what the player has. A requirement on a business is met when
 * at least one owned business of its kind complies, and a condition on a holding when the amount
 * is high enough. AreAllFulfilled joins both with the balance, while ProgressOf turns the same
 * facts into bars for display. Everything is read from BalanceCounter::Instance and the saved
 * islands at each call, so nothing is cached and the instance must exist first.
 */
#include "business/mergers/MergeRequirements.h"

#include <algorithm>
#include <stdexcept>

#include "business/fleet/TransportationBusiness.h"
#include "core/BalanceCounter.h"
#include "core/config/EnumNames.h"
#include "core/config/RecordSearch.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "possessions/islands/SavedIslands.h"
#include "shell/developer/CheatsConfig.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {
namespace {

using Bar = RequirementProgress::Bar;
using Businesses = MergeRequirements::Businesses;

/// What the player holds of something.
struct Holding {
    /// Localisation key.
    const char* title;
    double amount;
};

// Gives title and amount together, so that both come from the same case. Types that concern a
// single business throw, as the player himself has no amount for them.
Holding HoldingFor(const ConditionContainer& condition) {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    switch (condition.RequirementType()) {
        case MergeConditionType::TotalSharesValue:
            return {"share_portfolio", economy.GetStockManager().GetStockTotalPrice()};
        case MergeConditionType::TotalCryptocurrencyValue:
            return {"cryptocurrencies", economy.GetCryptoManager().GetOwnedCryptoTotalPrice()};
        case MergeConditionType::TotalRealEstateValue:
            return {"real_estate_1", economy.GetRealEstate().GetOwnedBuildingsTotalPrice()};
        case MergeConditionType::IslandsCount:
            return {"islands", static_cast<double>(CountRecords(SavedIslands::Islands, &IslandInfo::IsOwned))};
        default:
            throw std::out_of_range("Can not check the player by requirement " + NameOf(condition.RequirementType()));
    }
}

// Shares, real estate and coins share the general text of the default. A business size would get
// it too, but ValueBars never asks for one.
const char* DescriptionKey(MergeConditionType type) {
    switch (type) {
        case MergeConditionType::BusinessStage:
            return "business_stage";
        case MergeConditionType::MinimumProfit:
            return "profit_condition";
        case MergeConditionType::IntercityCarsNum:
            return "intercity_cars_condition";
        case MergeConditionType::CityCarsNum:
            return "city_cars_condition";
        case MergeConditionType::TotalVaultValue:
            return "total_vault_value_condition";
        case MergeConditionType::AllTimeIncome:
            return "all_time_income";
        case MergeConditionType::IslandsCount:
            return "total_count";
        default:
            return "total_value";
    }
}

// The share is the fraction reached, with 1 for the full expected value. Length and text both come
// from the same ConditionProgress, so they agree.
Bar BarOf(const ConditionContainer& condition, double share) {
    const MergeConditionType type = condition.RequirementType();
    const double expected = condition.GetExpectedValue();
    const ConditionProgress progress(share, expected, condition.RequirementTypeIsMoney());
    return {Localization::Localize(DescriptionKey(type), expected), progress.TotalProgress(),
            progress.GetProgressText()};
}

Businesses OwnedOf(BusinessType type) {
    // A copy of the list, so erasing here takes nothing from the player. The businesses themselves
    // are shared, and their order is kept.
    Businesses owned = BalanceCounter::Instance->GetBusinessList();
    std::erase_if(owned, [type](const auto& business) { return business->GetBusinessType() != type; });
    return owned;
}

/// The weaker of the two kinds of vehicle decides which company is closest, then both together.
std::vector<Bar> CarsBars(const BusinessConditionsContainer& requirement) {
    std::optional<CarsConditionProgress> best;
    const auto closeness = [](const CarsConditionProgress& cars) {
        // Pairs compare by their first member, then by the second. A company with 0.5 of both
        // kinds beats one with 1.0 and 0.2, because 0.5 is more than 0.2; the total matters only
        // when the weaker shares are equal.
        return std::pair(std::min(cars.CityProgress(), cars.InterCityProgress()), cars.TotalProgress());
    };
    for (const auto& business : OwnedOf(BusinessType::Transportation)) {
        // The cast relies on OwnedOf having left only businesses of the type Transportation.
        const auto cars = static_cast<const TransportationBusiness&>(*business).GetCarsProgress(requirement.conditions);
        // Only a closer company replaces the best one, so the first in the list wins a tie.
        if (!best || closeness(cars) > closeness(*best)) best = cars;
    }
    std::vector<Bar> bars;
    for (const auto& condition : requirement.conditions) {
        const bool isCity = condition->RequirementType() == MergeConditionType::CityCarsNum;
        // Both bars describe the same company, never the city cars of one beside the intercity
        // cars of another. Without a company they are still made, with a share of 0.
        bars.push_back(BarOf(*condition, !best ? 0 : isCity ? best->CityProgress() : best->InterCityProgress()));
    }
    return bars;
}

/// A size has no bar: the title names it, and a business of another size counts for nothing.
std::vector<Bar> ValueBars(const BusinessConditionsContainer& requirement) {
    // Stays 0 when no business of the kind is owned, which gives an empty bar.
    double best = 0;
    for (const auto& business : OwnedOf(requirement.businessType))
        best = std::max(best, business->GetConditionProgress(requirement.conditions).TotalProgress());
    std::vector<Bar> bars;
    for (const auto& condition : requirement.conditions) {
        // Assigned and not appended, so there is one bar at most: the share already covers all
        // conditions together. A size and a profit give the bar of the profit, a size alone gives
        // none.
        if (condition->RequirementType() != MergeConditionType::BusinessSize) bars = {BarOf(*condition, best)};
    }
    return bars;
}

}  // namespace

Businesses MergeRequirements::FindBusinessesMeetingRequirements(const BusinessConditionsContainer& requirement) {
    Businesses eligible = OwnedOf(requirement.businessType);
    // The cheat drops the conditions but not the need to own a business of the kind, since the
    // merger uses one up.
    if (CheatsConfig::ZeroBusinessMergesRequirements) return eligible;
    std::erase_if(eligible, [&](const auto& business) {
        return !business->CheckForComplianceBusinessRequirements(requirement.conditions);
    });
    return eligible;
}

bool MergeRequirements::IsFulfilled(const ConditionContainer& condition) {
    if (CheatsConfig::ZeroBusinessMergesRequirements) return true;
    const double amount = HoldingFor(condition).amount;
    // Shares have to exceed the expected value, the other holdings only to reach it. With 1000
    // expected, exactly 1000 in coins is enough, but 1000 in shares is not.
    const bool mustExceed = condition.RequirementType() == MergeConditionType::TotalSharesValue;
    return mustExceed ? amount > condition.GetExpectedValue() : amount >= condition.GetExpectedValue();
}

// Merger::Begin relies on a true result meaning that each business requirement has at least one
// match. The cheat does not lift the check of the balance.
bool MergeRequirements::AreAllFulfilled(const SuperBusinessConditionsContainer& merger) {
    return BalanceCounter::Instance->Balance >= merger.InvestmentsCondition.expectedInvestments &&
           std::ranges::none_of(merger.businessConditionsList,
                                [](const auto& each) { return FindBusinessesMeetingRequirements(*each).empty(); }) &&
           std::ranges::all_of(merger.additionalConditions, [](const auto& each) { return IsFulfilled(*each); });
}

RequirementProgress MergeRequirements::ProgressOf(const BusinessConditionsContainer& requirement) {
    // The bars ignore the cheat while the last member follows it, so a requirement can be
    // fulfilled with its bars not full.
    return {requirement.titleKey,
            requirement.businessType == BusinessType::Transportation ? CarsBars(requirement) : ValueBars(requirement),
            !FindBusinessesMeetingRequirements(requirement).empty()};
}

RequirementProgress MergeRequirements::ProgressOf(const ConditionContainer& condition) {
    const Holding holding = HoldingFor(condition);
    // A holding of 250 with 1000 expected gives a share of 0.25.
    return {holding.title, {BarOf(condition, holding.amount / condition.GetExpectedValue())}, IsFulfilled(condition)};
}

}  // namespace Korvane::Tessivar::Game
