#include "core/settings/AdditionalSlotsContainer.h"

#include <algorithm>

namespace Korvane::Tessivar::Game {

std::shared_ptr<BuySlotInfo> AdditionalSlotsContainer::GetSlotByID(int id) const {
    const auto found = std::find_if(_additionalSlots.begin(), _additionalSlots.end(),
                                    [&](const auto& slot) { return slot->ID() == id; });
    return found == _additionalSlots.end() ? nullptr : *found;
}

}  // namespace Korvane::Tessivar::Game
