#pragma once

#include "business/framework/IRegularTaxSystemInfo.h"
#include "business/framework/ITax.h"

namespace Korvane::Tessivar::Game::Taxes {

/// A debt that grows with the income and has to be paid within `SettingsContainer::taxPaymentHoursDeadline` hours after
/// the last payment.
class TaxRegular : public ITax {
public:
    /// Over the record of a business or an investment, which has to live as long.
    TaxRegular(IRegularTaxSystemInfo& info, float taxPercent);

    void UpdateLastPaymentTime();
    void SetLastPaymentTime(UtcTime time) { _info->SetLastPaymentTime(time); }
    void AddTaxAmountPaid(double value);
    double GetTaxAmountPaid() const { return _info->TaxAmountPaid(); }
    /// Forgives the debt.
    void ZeroOutTaxes();

    float GetTaxPercent() const override;
    void SetTaxPercent(float value) override { _taxPercent = value; }
    double GetTaxAmount() const override;
    UtcTime GetLastPaymentTime() const override { return _info->LastPaymentTime(); }
    std::string GetRemainingPaymentTimeText() const override;
    /// Never negative.
    double CalculateIncomeTax(double initialIncome) const override;
    double CalculateIncomeTakingIntoAccountTax(double initialIncome) const override { return initialIncome; }
    /// Only amounts above 0 count.
    void AddTaxAmount(double value) override;
    void ResetTax() override;
    std::string GetTaxSystemNameKey() const override { return "basic"; }

private:
    IRegularTaxSystemInfo* _info;
    float _taxPercent;
};

}  // namespace Korvane::Tessivar::Game::Taxes
