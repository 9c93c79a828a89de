#pragma once

#include "business/framework/DefaultBusiness.h"
#include "business/framework/ITaxObject.h"

namespace Korvane::Tessivar::Game {

/// Base of the businesses that may fall under the regular tax. While that is overdue, the economy stops them. Under the
/// simple tax, which is never overdue, nothing of this happens.
class RegularTaxBusiness : public DefaultBusiness, public ITaxObject {
public:
    Taxes::ITax* Tax() const override = 0;
    double GetIncome(bool includingTax) const override = 0;
    BusinessStatus Status() const override { return _status; }
    void SetStatus(BusinessStatus status) override;
    Event<>& OnInfoChanged() override { return OnBusinessInfoChanged; }
    bool IsTaxPaymentExpired() const override;
    std::string TaxPaymentTimeLeftText() const override;
    void ResetTax() override;
    void Stop() override;

    /// The tax was paid: the business earns again.
    void Activate();
    /// How long the tax has been overdue, in which time nothing is earned.
    virtual TimeSpan GetLateTaxPaymentTime(bool includingTax) const;

protected:
    /// What of a gross income reaches the player.
    double AfterTax(double income) const;

private:
    TimeSpan PaymentTimeLeft() const;

    BusinessStatus _status = BusinessStatus::Active;
};

}  // namespace Korvane::Tessivar::Game
