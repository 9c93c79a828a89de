/*
 * Works out a slot's displayed number by adding the current bonus slots.
 */
#include "business/framework/BuySlotInfo.h"

#include "core/BalanceCounter.h"

namespace Korvane::Tessivar::Game {

int BuySlotInfo::SlotNumber() const {
    return _slotNumber + BalanceCounter::Instance->BonusSlots();
}

}  // namespace Korvane::Tessivar::Game
