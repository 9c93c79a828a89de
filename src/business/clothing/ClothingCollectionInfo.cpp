/*
 * Works out what a collection costs and earns. An offer first gets the limits of its budget, drawn
 * at random from a band that depends on the CEO's level. Once it runs, its income and profit
 * follow from `Budget` and `ProfitMult`, which `KeepSound` holds within fixed limits.
 */
#include "business/clothing/ClothingCollectionInfo.h"

#include <algorithm>
#include <cmath>

#include "business/clothing/ClothingBrandLevels.h"
#include "business/framework/ITax.h"
#include "engine/base/Random.h"
#include "save/Columns.h"

namespace Korvane::Tessivar::Game {
namespace {

/// From where to where the two limits of a budget are drawn.
struct BudgetBand {
    double minFrom, minTo;
    double maxFrom, maxTo;
};

// In each band `minTo` lies below `maxFrom`, so a drawn lower limit cannot pass the upper one.
BudgetBand BandOf(int ceoLevel) {
    if (ceoLevel < 4) return {200e3, 4e6, 74e6, 1e9};
    if (ceoLevel < 10) return {3e6, 14e6, 650e6, 14e9};
    return {3e6, 54e6, 4.2e9, 96e9};
}

}  // namespace

double ClothingCollectionInfo::Profit(const Taxes::ITax& tax) const {
    const double earned = Duration.TotalHours() * CollectionIncome();
    return earned - std::max(0.0, earned) * tax.GetTaxPercent() / Taxes::ITax::ONE_HUNDRED_PERCENT - Budget;
}

void ClothingCollectionInfo::SetBudgetNumbers(int ceoLevel) {
    const BudgetBand band = BandOf(ceoLevel);
    BudgetMin = std::nearbyint(Random::Double(band.minFrom, band.minTo));
    BudgetMax = std::nearbyint(Random::Double(band.maxFrom, band.maxTo));
}

double ClothingCollectionInfo::HighestBudget(int ceoLevel) {
    return BandOf(ceoLevel).maxTo;
}

void ClothingCollectionInfo::KeepSound() {
    // Of a collection that misses its trend in everything, and of a perfect one.
    constexpr double LeastShare = -0.015;
    constexpr double HighestShare = 0.069;
    Budget = std::clamp(Budget, 0.0, HighestBudget(ClothingBrandLevel::MaxLevel()));
    ProfitMult = std::clamp(ProfitMult, LeastShare, HighestShare);
}

void Describe(DataBase::Columns<ClothingCollectionInfo>& columns) {
    using Row = ClothingCollectionInfo;
    columns.Table("CLOTHING_COLLECTIONS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnerId);
    columns("COLLECTION_SLOT", &Row::Slot);
    columns("NAME", &Row::Name);
    columns("COLLECTION_BUDGET", &Row::Budget);
    columns("COLLECTION_BUDGET_MIN", &Row::BudgetMin);
    columns("COLLECTION_BUDGET_MAX", &Row::BudgetMax);
    columns.Fraction("COLLECTION_INCOME_MULT", &Row::ProfitMult);
    columns.LocalTicks("COLLECTION_TIME", &Row::EndTime);
}

}  // namespace Korvane::Tessivar::Game
