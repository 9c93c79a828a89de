#pragma once

#include <memory>
#include <vector>

#include "business/framework/BuySlotInfo.h"

namespace Korvane::Tessivar::Game {

/// The business slots for sale, in the order in which they are bought.
class AdditionalSlotsContainer {
public:
    const std::vector<std::shared_ptr<BuySlotInfo>>& Slots() const { return _additionalSlots; }
    int SlotsCount() const { return static_cast<int>(_additionalSlots.size()); }
    /// The first slot of that id, or none.
    std::shared_ptr<BuySlotInfo> GetSlotByID(int id) const;

    friend void Describe(Fields<AdditionalSlotsContainer>& fields);

private:
    std::vector<std::shared_ptr<BuySlotInfo>> _additionalSlots;
};

namespace Settings {
extern const ConfigFile<AdditionalSlotsContainer> additionalSlotsContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
