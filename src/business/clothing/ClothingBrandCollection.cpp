/*
 * Turns the player's choices for one offer into a score and a share of the budget per hour. Each
 * choice is compared with the best and the optional value of the trend, and the result serves as
 * an index into the two tables below. Choices of the player live in memory only. What the expert
 * chose is also noted in the preferences, from which the constructor restores it when the same
 * offer is opened again.
 */
#include "business/clothing/ClothingBrandCollection.h"

#include <algorithm>
#include <stdexcept>

#include "core/PrefsService.h"
#include "engine/text/Format.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {
namespace {

// By `CollectionConfiguratorResult`.
constexpr int Scores[] = {2, 1, 0};
// Rows go by `IndexOf`, columns by `CollectionConfiguratorResult`. Four best values add up to
// 0.069 of the budget, four misses to -0.015, which is a loss.
constexpr double IncomeTerms[][3] = {
    {0.023, 0.016, -0.005},  // style
    {0.017, 0.011, -0.003},  // material
    {0.014, 0.007, -0.005},  // pricing
    {0.015, 0.012, -0.002},  // audience
};

const ClothingCollectionData& TrendOf(const ClothingCollectionInfo& offer) {
    const ClothingCollectionData* trend = ClothingCollectionData::Find(offer.Name);
    if (!trend) throw std::invalid_argument("there is no trend " + offer.Name);
    return *trend;
}

}  // namespace

// Members are set in the order of their declaration: `Budget` is read before `offer` is moved
// from, and `_trend` is looked up once `_offer` is filled.
ClothingBrandCollection::ClothingBrandCollection(ClothingCollectionInfo offer)
    : Budget(offer.BudgetMin), _offer(std::move(offer)), _trend(TrendOf(_offer)) {
    for (const CollectionParameters parameter : AllCollectionParameters) {
        const std::string key = ExpertKey(parameter);
        // The key names the slot, not the offer, so a note left by an earlier offer in this slot
        // is told apart by its id.
        if (Prefs().HasKey(key) && Prefs().GetIntValue(key, 0) == _offer.Id) SetBest(parameter);
    }
}

std::string ClothingBrandCollection::ExpertKey(CollectionParameters parameter) const {
    return FormatInvariant("expert_{0}_{1}_{2}", _offer.OwnerId, _offer.Slot, IndexOf(parameter));
}

void ClothingBrandCollection::Select(CollectionParameters parameter, int value) {
    if (!IsSelectedBest(parameter)) _selected[IndexOf(parameter)] = value;
    OnSelected.Raise();
}

void ClothingBrandCollection::SetBest(CollectionParameters parameter) {
    _selected[IndexOf(parameter)] = _trend.WishFor(parameter).best;
    _selectedBest[IndexOf(parameter)] = true;
}

void ClothingBrandCollection::SelectRight(CollectionParameters parameter) {
    Prefs().SetIntValue(ExpertKey(parameter), _offer.Id);
    // The callback holds `this`, so this object must still exist when it runs.
    Database().AfterCommit([this, parameter] {
        SetBest(parameter);
        OnSelected.Raise();
    });
}

bool ClothingBrandCollection::IsAllSelected() const {
    return std::ranges::count(_selected, 0) == 0;
}

// A parameter that is still 0 counts as a miss, since the named values start at 1.
CollectionConfiguratorResult ClothingBrandCollection::GetSelectionResult(CollectionParameters parameter) const {
    using enum CollectionConfiguratorResult;
    const auto [best, optional] = _trend.WishFor(parameter);
    if (Selected(parameter) == best) return Best;
    return Selected(parameter) == optional ? Optional : Miss;
}

int ClothingBrandCollection::GetScore() const {
    int score = 0;
    for (const CollectionParameters parameter : AllCollectionParameters)
        score += Scores[static_cast<int>(GetSelectionResult(parameter))];
    return score;
}

double ClothingBrandCollection::GetIncomeMult() const {
    double sum = 0;
    for (const CollectionParameters parameter : AllCollectionParameters)
        sum += IncomeTerms[IndexOf(parameter)][static_cast<int>(GetSelectionResult(parameter))];
    return sum;
}

}  // namespace Korvane::Tessivar::Game
