/*
 * Keeps a tax debt in a record that the caller owns. Amounts from AddTaxAmount pile up there until
 * ResetTax moves them to the paid total and restarts the deadline, which is counted from the last
 * payment time. While the settings switch the tax system off, the percentage and the debt read as
 * 0, but the stored values stay.
 */
#include "business/framework/TaxRegular.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/TimeFormatter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "save/DatabaseService.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game::Taxes {

TaxRegular::TaxRegular(IRegularTaxSystemInfo& info, float taxPercent) : _info(&info), _taxPercent(taxPercent) {}

void TaxRegular::UpdateLastPaymentTime() {
    _info->SetLastPaymentTime(Clock::UtcNow());
}

void TaxRegular::AddTaxAmount(double value) {
    if (value > 0) _info->SetCurrentTax(_info->CurrentTax() + value);
}

void TaxRegular::AddTaxAmountPaid(double value) {
    _info->SetTaxAmountPaid(_info->TaxAmountPaid() + value);
}

void TaxRegular::ResetTax() {
    // The debt has to be read before ZeroOutTaxes clears it, or 0 would be added to the paid
    // total.
    AddTaxAmountPaid(GetTaxAmount());
    ZeroOutTaxes();
    Database().AfterCommit([] { BalanceCounter::Instance->OnProfileUpdated.Raise(); });
}

void TaxRegular::ZeroOutTaxes() {
    _info->SetCurrentTax(0);
    UpdateLastPaymentTime();
}

float TaxRegular::GetTaxPercent() const {
    return SettingsContainer::IncludingTaxSystem() ? _taxPercent : 0;
}

double TaxRegular::GetTaxAmount() const {
    return SettingsContainer::IncludingTaxSystem() ? std::max(0.0, _info->CurrentTax()) : 0;
}

std::string TaxRegular::GetRemainingPaymentTimeText() const {
    const int deadline = SettingsContainer::Instance->taxPaymentHoursDeadline;
    const TimeSpan left = TimeFormatter::GetRemainingTime(GetLastPaymentTime().AddHours(deadline));
    return left < LateMargin ? Localization::Localize("tax_overdue") : StringFormatter::GetTimeLeftString(left);
}

// 10 percent of 2000 gives 200, while a loss of 500 would give -50 and is raised to 0.
double TaxRegular::CalculateIncomeTax(double initialIncome) const {
    return std::max(0.0, _taxPercent * initialIncome / ONE_HUNDRED_PERCENT);
}

}  // namespace Korvane::Tessivar::Game::Taxes
