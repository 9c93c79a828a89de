#pragma once

#include <array>

#include "business/clothing/ClothingCollectionData.h"
#include "business/clothing/ClothingCollectionInfo.h"
#include "engine/base/Event.h"

namespace Korvane::Tessivar::Game {

enum class CollectionConfiguratorResult { Best, Optional, Miss };

/// A collection on the drawing board: what the player makes of an offer. Before its launch, only what the expert chose
/// is saved: it was paid for.
class ClothingBrandCollection {
public:
    /// Throws for an offer whose trend the catalogue lacks; a brand keeps none of those.
    explicit ClothingBrandCollection(ClothingCollectionInfo offer);

    /// What the launch spends. It begins at the offer's least.
    double Budget;
    /// A value was chosen.
    Event<> OnSelected;

    const ClothingCollectionInfo& Offer() const { return _offer; }
    const ClothingCollectionData& Data() const { return _trend; }

    /// 0 until a value is chosen.
    int Selected(CollectionParameters parameter) const { return _selected[IndexOf(parameter)]; }
    /// What the expert chose stays.
    void Select(CollectionParameters parameter, int value);
    /// The expert sets the best value, for whenever the offer is opened: within the commit of its payment.
    void SelectRight(CollectionParameters parameter);
    bool IsSelectedBest(CollectionParameters parameter) const { return _selectedBest[IndexOf(parameter)]; }
    bool IsAllSelected() const;

    CollectionConfiguratorResult GetSelectionResult(CollectionParameters parameter) const;
    /// 2 for each best value, 1 for each that will do.
    int GetScore() const;
    bool IsPerfect() const { return GetScore() == 2 * std::ssize(_selected); }
    /// The share of the budget that it will earn in an hour.
    double GetIncomeMult() const;
    double Profit(const Taxes::ITax& tax) const {
        return ClothingCollectionInfo{.Budget = Budget, .ProfitMult = GetIncomeMult()}.Profit(tax);
    }

private:
    std::string ExpertKey(CollectionParameters parameter) const;
    void SetBest(CollectionParameters parameter);

    ClothingCollectionInfo _offer;
    ClothingCollectionData _trend;
    std::array<int, AllCollectionParameters.size()> _selected{};
    std::array<bool, AllCollectionParameters.size()> _selectedBest{};
};

}  // namespace Korvane::Tessivar::Game
