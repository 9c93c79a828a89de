#pragma once

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// A business slot for sale.
class BuySlotInfo {
public:
    /// Stored in the save file once the slot is bought.
    int ID() const { return _id; }
    double Price() const { return _price; }
    /// The number that the player sees.
    // TODO(core): add the economy's bonus slots, which move the shown numbers up.
    int SlotNumber() const { return _slotNumber; }
    /// How long the purchase takes.
    int BuyTimeInSeconds() const { return _buyTimeInSeconds; }

    friend void Describe(Fields<BuySlotInfo>& fields);

private:
    int _id = 0;
    double _price = 0;
    int _slotNumber = 0;
    int _buyTimeInSeconds = 0;
};

}  // namespace Korvane::Tessivar::Game
