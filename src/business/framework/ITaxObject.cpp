/*
 * Works out what a taxpayer owes and how long it has left to pay. The time left is the tax's last
 * payment time plus the deadline from the settings, less the present time; the tests for late and
 * urgent payment, the text and the time overdue all start from it.
 */
#include "business/framework/ITaxObject.h"

#include "business/framework/ITax.h"
#include "core/StringFormatter.h"
#include "core/TimeFormatter.h"
#include "core/Wait.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

double ITaxObject::AmountDue() const {
    return Tax()->GetTaxAmount() + Penalty();
}

TimeSpan ITaxObject::PaymentTimeLeft() const {
    const int deadline = SettingsContainer::Instance->taxPaymentHoursDeadline;
    return Tax()->GetLastPaymentTime().AddHours(deadline) - Clock::UtcNow();
}

bool ITaxObject::IsTaxPaymentExpired() const {
    return HasDeadline() && PaymentTimeLeft() < Taxes::ITax::LateMargin;
}

bool ITaxObject::IsPaymentUrgent() const {
    const TimeSpan reminder = TimeSpan::FromHours(SettingsContainer::Instance->taxPaymentReminderThreshold);
    // With a threshold of 24 hours, this turns true once less than 24 h 1 min is left.
    return HasDeadline() && PaymentTimeLeft() < reminder + Taxes::ITax::LateMargin;
}

std::string ITaxObject::TaxPaymentTimeLeftText() const {
    if (!HasDeadline()) return Localization::Localize("indefinitely");
    if (IsTaxPaymentExpired()) return Localization::Localize("tax_overdue");
    return StringFormatter::HoursAndMinutes(PaymentTimeLeft());
}

TimeSpan ITaxObject::TimeAhead(UtcTime start) {
    const int deadline = SettingsContainer::Instance->taxPaymentHoursDeadline;
    // Positive when the period was moved to an earlier start, zero when it stayed.
    return start - Period{start, start.AddHours(deadline)}.FollowingClock().start;
}

TimeSpan ITaxObject::TimeOverdue() const {
    // With 30 seconds left it is already 30 seconds overdue; two hours past the deadline it is 2 h
    // 1 min.
    return TimeFormatter::ClampNonNegative(Taxes::ITax::LateMargin - PaymentTimeLeft());
}

}  // namespace Korvane::Tessivar::Game
