#pragma once

#include "core/RemoteValue.h"

namespace Korvane::Services::Remote {

/// Income of a tap, by level.
extern const RemoteValue<Amounts> ClickerIncomes;
/// Price of the next level, by level. After the first few it is worth thousands of taps, so that taps alone do not
/// overtake the businesses.
extern const RemoteValue<Amounts> ClickerPrices;
/// The last level that is on offer.
extern const RemoteValue<int> ClickerMaxLevel;

}  // namespace Korvane::Services::Remote
