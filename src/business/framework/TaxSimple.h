#pragma once

#include "business/framework/ITax.h"

namespace Korvane::Tessivar::Game::Taxes {

/// A fixed percentage, taken off each income. There is never a debt.
class TaxSimple : public ITax {
public:
    explicit TaxSimple(float taxPercent) : _taxPercent(taxPercent) {}

    float GetTaxPercent() const override;
    void SetTaxPercent(float value) override { _taxPercent = value; }
    double GetTaxAmount() const override { return 0; }
    /// Always now: it is paid all the time.
    UtcTime GetLastPaymentTime() const override;
    std::string GetRemainingPaymentTimeText() const override;
    double CalculateIncomeTax(double initialIncome) const override;
    double CalculateIncomeTakingIntoAccountTax(double initialIncome) const override;
    void AddTaxAmount(double) override {}
    void ResetTax() override {}
    std::string GetTaxSystemNameKey() const override { return "simplified"; }

private:
    float _taxPercent;
};

}  // namespace Korvane::Tessivar::Game::Taxes
