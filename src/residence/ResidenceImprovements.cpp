/*
 * Derives every view of the improvements from one saved number, the count of those bought. Bought
 * ones are the front of the shared list, the mansion sets how far the offer reaches, and a
 * purchase just raises the count.
 */
#include "residence/ResidenceImprovements.h"

#include "core/BalanceCounter.h"
#include "residence/Residence.h"

namespace Korvane::Tessivar::Game {

namespace {

// The count must not exceed the list. For the saved stage, the constructor of `Residence` sees to
// that.
std::span<const ImprovementInfo> First(int count) {
    return std::span(Settings::ResidenceContainer->ImprovementsInfo).first(static_cast<std::size_t>(count));
}

}  // namespace

std::span<const ImprovementInfo> ResidenceImprovements::Offered() const {
    return First(_residence.Mansion().MaxImprovementsQuantity);
}

int ResidenceImprovements::PurchasedCount() const {
    return _residence.Saved().ImprovementStage;
}

std::span<const ImprovementInfo> ResidenceImprovements::PurchasedImprovements() const {
    return First(PurchasedCount());
}

std::span<const ImprovementInfo> ResidenceImprovements::ForSale() const {
    // With 8 offered and 5 bought, the last 3 remain. The minimum keeps the offset within the span
    // when more are bought than this mansion offers; the result is then empty.
    return Offered().subspan(std::min(Offered().size(), PurchasedImprovements().size()));
}

double ResidenceImprovements::Cost() const {
    double cost = 0;
    for (const ImprovementInfo& improvement : PurchasedImprovements())
        cost += improvement.Cost;
    return cost;
}

bool ResidenceImprovements::CanBuy(const ImprovementInfo& improvement) const {
    // Compares addresses, so the argument must refer to the catalogue's own entry; an equal copy
    // is refused.
    return !ForSale().empty() && &ForSale().front() == &improvement &&
           _residence.ResidenceStaff().Level() >= improvement.StaffCost;
}

bool ResidenceImprovements::Buy(const ImprovementInfo& improvement) {
    return CanBuy(improvement) && BalanceCounter::Instance->Buy(improvement.Cost, [this] {
        return _residence.Change([](Residence::Row& row) { ++row.ImprovementStage; },
                                 [] { BalanceCounter::Instance->OnResidenceImprovementBought.Raise(); });
    });
}

}  // namespace Korvane::Tessivar::Game
