#pragma once

#include "engine/base/Names.h"
#include "engine/time/Instant.h"
#include "save/GameData.h"

namespace Korvane::Tessivar::Game {

/// Taxes can be switched off from afar, and on again. What that means for everything that pays them.
struct TaxSwitches {
    /// At a start before this one.
    static constexpr KeptValue<bool> WereEverEnabled{"taxes_ever_been_enabled", false};

    /// They are on, and were when the earning screen came: `ClickerHandler` activates them.
    static bool AreTaxesDue();
    /// They are on, but were not at the last start, or there was none.
    static bool AreTaxesReturning();
    /// When they return: a time of a payer's books, moved so that the time without taxes does not count towards the
    /// deadline.
    static UtcTime SkipTimeWithoutTaxes(UtcTime time, UtcTime lastPayment);
    /// The save holds something under the regular tax, so the player needs the tax office. One who has been paying
    /// taxes already needs no tutorial.
    static void NoteLoadedRegularTax();
};

}  // namespace Korvane::Tessivar::Game
