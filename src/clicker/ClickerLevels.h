#pragma once

#include "core/RemoteValue.h"

namespace Korvane::Services::Remote {

/// Income of a tap, by level.
extern const RemoteValue<Amounts> ClickerIncomes;
/// Price of the next level, by level: up to level 21 it is worth 400 to 1,800 taps, at the last one 5,400.
extern const RemoteValue<Amounts> ClickerPrices;
/// The last level that is on offer.
extern const RemoteValue<int> ClickerMaxLevel;

}  // namespace Korvane::Services::Remote
