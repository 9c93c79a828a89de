/*
 * Looks up purchasable business slots by id and declares which members the fields of the slot
 * catalogue fill and what limits their values must keep.
 */
#include "core/settings/AdditionalSlotsContainer.h"

#include <algorithm>

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

std::shared_ptr<BuySlotInfo> AdditionalSlotsContainer::GetSlotByID(int id) const {
    // The ids are compared one by one through each pointer, so no element may be null; the caller
    // then shares ownership of the slot found.
    const auto found = std::find_if(_additionalSlots.begin(), _additionalSlots.end(),
                                    [&](const auto& slot) { return slot->ID() == id; });
    return found == _additionalSlots.end() ? nullptr : *found;
}

void Describe(Fields<BuySlotInfo>& fields) {
    fields("id", &BuySlotInfo::_id).Required().Unique();
    fields("price", &BuySlotInfo::_price).AboveZero();
    fields("slotNumber", &BuySlotInfo::_slotNumber).AboveZero();
    fields("buyTimeInSeconds", &BuySlotInfo::_buyTimeInSeconds).AboveZero();
}

void Describe(Fields<AdditionalSlotsContainer>& fields) {
    fields("additionalSlots", &AdditionalSlotsContainer::_additionalSlots).Required();
}

const ConfigFile<AdditionalSlotsContainer> Settings::additionalSlotsContainer("AdditionalSlotsContainer");

}  // namespace Korvane::Tessivar::Game
