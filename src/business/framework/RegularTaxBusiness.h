#pragma once

#include "business/framework/DefaultBusiness.h"
#include "business/framework/ITaxObject.h"

namespace Korvane::Tessivar::Game {

/// Base of the businesses that may fall under the regular tax. While that is overdue, the economy stops them. Under the
/// simple tax, which is never overdue, nothing of this happens.
class RegularTaxBusiness : public DefaultBusiness, public ITaxObject {
public:
    Taxes::ITax* Tax() const final { return DefaultBusiness::Tax(); }
    double GetIncome(bool includingTax) const override { return DefaultBusiness::GetIncome(includingTax); }
    BusinessStatus Status() const override { return _status; }
    bool IsIncomeSuspended() const override { return _status == BusinessStatus::Stopped; }
    void SetStatus(BusinessStatus status) override;
    Event<>& OnInfoChanged() override { return OnBusinessInfoChanged; }
    bool ResetTax() override;
    void Stop() override;
    TimeSpan GetLateTaxPaymentTime(bool includingTax) const override;
    void Activate() override;

protected:
    RegularTaxBusiness(const Terms& terms, std::unique_ptr<DefaultBusinessInfo> info)
        : DefaultBusiness(terms, std::move(info)) {}

    /// Nothing while it is stopped.
    double AfterTax(double amount) const override;

private:
    BusinessStatus _status = BusinessStatus::Active;
};

}  // namespace Korvane::Tessivar::Game
