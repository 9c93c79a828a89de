#pragma once

#include <span>

#include "residence/ResidenceValues.h"

namespace Korvane::Tessivar::Game {

class Residence;

/// What furnishes a residence. All mansions share one list, which is bought in its order.
class ResidenceImprovements {
public:
    explicit ResidenceImprovements(Residence& residence) : _residence(residence) {}

    /// Those that the mansion has room for, bought or not.
    std::span<const ImprovementInfo> Offered() const;
    int PurchasedCount() const;
    std::span<const ImprovementInfo> PurchasedImprovements() const;
    /// What is left of the offer. Only the first can be bought.
    std::span<const ImprovementInfo> ForSale() const;
    /// Of the bought ones.
    double Cost() const;

    /// It is the next one, and the staff is up to it. The money is left aside.
    bool CanBuy(const ImprovementInfo& improvement) const;
    bool Buy(const ImprovementInfo& improvement);

private:
    Residence& _residence;
};

}  // namespace Korvane::Tessivar::Game
