/*
 * Keeps a business's stopped state in step with its tax: the status decides whether income is paid
 * out, and both paying up and leaving the game take it off the economy's list of stopped
 * businesses.
 */
#include "business/framework/RegularTaxBusiness.h"

#include "business/framework/ITax.h"
#include "core/BalanceCounter.h"

namespace Korvane::Tessivar::Game {

void RegularTaxBusiness::SetStatus(BusinessStatus status) {
    _status = status;
    OnBusinessInfoChanged.Raise();
}

TimeSpan RegularTaxBusiness::GetLateTaxPaymentTime(bool includingTax) const {
    return includingTax ? TimeOverdue() : TimeSpan::Zero();
}

double RegularTaxBusiness::AfterTax(double amount) const {
    // While stopped, a loss becomes 0 as well.
    return _status == BusinessStatus::Active ? DefaultBusiness::AfterTax(amount) : 0;
}

bool RegularTaxBusiness::ResetTax() {
    return ChangeRow([this] {
        Tax()->ResetTax();
        return true;
    });
}

void RegularTaxBusiness::Activate() {
    // Leaves the list before `SetStatus` raises its event, so listeners find it already gone.
    BalanceCounter::Instance->RemoveFromStoppedBusinesses(*this);
    SetStatus(BusinessStatus::Active);
}

void RegularTaxBusiness::Stop() {
    DefaultBusiness::Stop();
    if (BalanceCounter::Instance) BalanceCounter::Instance->RemoveFromStoppedBusinesses(*this);
}

}  // namespace Korvane::Tessivar::Game
