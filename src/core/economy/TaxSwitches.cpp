#include "core/economy/TaxSwitches.h"

#include "core/BalanceCounter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

bool TaxSwitches::AreTaxesDue() {
    return SettingsContainer::IncludingTaxSystem() && BalanceCounter::TaxSystemActiveState();
}

bool TaxSwitches::AreTaxesReturning() {
    return SettingsContainer::IncludingTaxSystem() && !BalanceCounter::TaxSystemActiveState();
}

UtcTime TaxSwitches::SkipTimeWithoutTaxes(UtcTime time, UtcTime lastPayment) {
    const UtcTime switchedOff = BalanceCounter::EnterGameWithDisabledTaxesTime();
    const bool startsNow = switchedOff <= lastPayment || !WereEverEnabled;
    return startsNow ? Clock::UtcNow() : time + (Clock::UtcNow() - switchedOff);
}

void TaxSwitches::NoteLoadedRegularTax() {
    if (!GameData::BasicTaxSystemActivated && BalanceCounter::TaxSystemActiveState()) {
        GameData::BasicTaxSystemActivated = true;
        GameData::TaxesTutorialCompleted = true;
    } else if (SettingsContainer::IncludingTaxSystem()) {
        GameData::BasicTaxSystemActivated = true;
    }
}

}  // namespace Korvane::Tessivar::Game
