#include "business/framework/RegularTaxBusiness.h"

#include "business/framework/ITax.h"
#include "core/BalanceCounter.h"
#include "core/TimeFormatter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {
namespace {

/// A payment counts as late this long before its deadline.
constexpr TimeSpan Margin = TimeSpan::FromMinutes(1);

}  // namespace

void RegularTaxBusiness::SetStatus(BusinessStatus status) {
    _status = status;
    OnBusinessInfoChanged.Raise();
}

TimeSpan RegularTaxBusiness::PaymentTimeLeft() const {
    const int deadline = SettingsContainer::Instance->taxPaymentHoursDeadline;
    return Tax()->GetLastPaymentTime().AddHours(deadline) - Clock::UtcNow();
}

bool RegularTaxBusiness::IsTaxPaymentExpired() const {
    return PaymentTimeLeft() < Margin;
}

std::string RegularTaxBusiness::TaxPaymentTimeLeftText() const {
    const TimeSpan left = IsTaxPaymentExpired() ? TimeSpan::Zero() : PaymentTimeLeft();
    return Localization::Localize("hours_minutes", static_cast<int>(left.TotalHours()), left.Minutes());
}

TimeSpan RegularTaxBusiness::GetLateTaxPaymentTime(bool includingTax) const {
    return includingTax ? TimeFormatter::ClampNonNegative(Margin - PaymentTimeLeft()) : TimeSpan::Zero();
}

double RegularTaxBusiness::AfterTax(double amount) const {
    return _status == BusinessStatus::Active ? DefaultBusiness::AfterTax(amount) : 0;
}

bool RegularTaxBusiness::ResetTax() {
    return ChangeRow([this] {
        Tax()->ResetTax();
        return true;
    });
}

void RegularTaxBusiness::Activate() {
    BalanceCounter::Instance->RemoveFromStoppedBusinesses(*this);
    SetStatus(BusinessStatus::Active);
}

void RegularTaxBusiness::Stop() {
    DefaultBusiness::Stop();
    if (BalanceCounter::Instance) BalanceCounter::Instance->RemoveFromStoppedBusinesses(*this);
}

}  // namespace Korvane::Tessivar::Game
