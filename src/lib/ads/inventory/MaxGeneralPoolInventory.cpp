/*
 * Hands out ladder steps through one shared cursor, which the hooks of MaxLadderInventory wind
 * back when a claim lapses or the whole ladder is used up.
 */
#include "lib/ads/inventory/MaxGeneralPoolInventory.h"

namespace Velloria::Ads::Max {

bool MaxGeneralPoolInventory::WalksPrivateLadder() const {
    return _shownPrice.HasPositivePrice() ||
           std::any_of(_probeUnits.begin(), _probeUnits.end(),
                       [this](const Unit& unit) { return _slots.IsLoaded(unit.Id()); });
}

std::optional<std::size_t> MaxGeneralPoolInventory::ClaimStep(const std::string& adUnitId) {
    if (WalksPrivateLadder()) return MaxLadderInventory::ClaimStep(adUnitId);
    const std::size_t pricedSteps = PricedFloors().size();
    // With two priced floors the claims get steps 0, 1 and then 2, the one without a floor, which
    // each unit may take once.
    if (_cursor >= pricedSteps && !_unpricedAttempted.insert(adUnitId).second) return std::nullopt;
    const std::size_t step = _cursor < pricedSteps ? _cursor++ : pricedSteps;
    SetStep(adUnitId, step);
    return step;
}

void MaxGeneralPoolInventory::OnLadderExhausted() {
    _cursor = 0;
    _unpricedAttempted.clear();
}

void MaxGeneralPoolInventory::OnClaimAbandoned(const std::string& adUnitId, std::size_t step) {
    // Only the latest claim can be given back; after a later one the cursor stays.
    if (step < PricedFloors().size() && _cursor == step + 1) _cursor = step;
    _unpricedAttempted.erase(adUnitId);
}

}  // namespace Velloria::Ads::Max
