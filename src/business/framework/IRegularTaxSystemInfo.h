#pragma once

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

/// Where a regular tax is kept: the record of a business, or a record of its own.
class IRegularTaxSystemInfo {
public:
    virtual ~IRegularTaxSystemInfo() = default;

    virtual UtcTime LastPaymentTime() const = 0;
    virtual void SetLastPaymentTime(UtcTime time) = 0;
    /// All that was ever paid.
    virtual double TaxAmountPaid() const = 0;
    virtual void SetTaxAmountPaid(double amount) = 0;
    /// The debt. Old saves may hold a negative one.
    virtual double CurrentTax() const = 0;
    virtual void SetCurrentTax(double amount) = 0;
};

/// The values themselves.
struct RegularTaxInfo : IRegularTaxSystemInfo {
    UtcTime LastPayment;
    double Paid = 0;
    double Debt = 0;

    UtcTime LastPaymentTime() const override { return LastPayment; }
    void SetLastPaymentTime(UtcTime time) override { LastPayment = time; }
    double TaxAmountPaid() const override { return Paid; }
    void SetTaxAmountPaid(double amount) override { Paid = amount; }
    double CurrentTax() const override { return Debt; }
    void SetCurrentTax(double amount) override { Debt = amount; }
};

}  // namespace Korvane::Tessivar::Game
