#pragma once

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// A business slot for sale.
class BuySlotInfo {
public:
    /// Stored in the save file once the slot is bought.
    int ID() const { return _id; }
    double Price() const { return _price; }
    /// The number that the player sees. Slots that the residence grants come before those for sale.
    int SlotNumber() const;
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
