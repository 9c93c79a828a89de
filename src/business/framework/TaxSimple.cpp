/*
 * Works out a tax that is settled at the moment of the income: one method gives the part taken,
 * another what is left, and the payment time and its text need no stored state. The localized name
 * of a tax, for whichever class supplies the key, is looked up here as well.
 */
#include "business/framework/TaxSimple.h"

#include <algorithm>

#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game::Taxes {

std::string ITax::GetTaxSystemName() const {
    return Localization::Localize(GetTaxSystemNameKey());
}

// At 6 percent, an income of 1000 leaves 940.
double TaxSimple::CalculateIncomeTakingIntoAccountTax(double initialIncome) const {
    return initialIncome - _taxPercent * initialIncome / ONE_HUNDRED_PERCENT;
}

float TaxSimple::GetTaxPercent() const {
    return SettingsContainer::IncludingTaxSystem() ? _taxPercent : 0;
}

UtcTime TaxSimple::GetLastPaymentTime() const {
    return Clock::UtcNow();
}

std::string TaxSimple::GetRemainingPaymentTimeText() const {
    return Localization::Localize("automatic_payment");
}

double TaxSimple::CalculateIncomeTax(double initialIncome) const {
    return std::max(0.0, _taxPercent * initialIncome / ONE_HUNDRED_PERCENT);
}

}  // namespace Korvane::Tessivar::Game::Taxes
