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
class RegularTaxInfo : public IRegularTaxSystemInfo {
public:
    UtcTime LastPaymentTime() const override { return _lastTaxPaymentTime; }
    void SetLastPaymentTime(UtcTime time) override { _lastTaxPaymentTime = time; }
    double TaxAmountPaid() const override { return _taxAmountPaid; }
    void SetTaxAmountPaid(double amount) override { _taxAmountPaid = amount; }
    double CurrentTax() const override { return _currentTax; }
    void SetCurrentTax(double amount) override { _currentTax = amount; }

private:
    UtcTime _lastTaxPaymentTime;
    double _taxAmountPaid = 0;
    double _currentTax = 0;
};

}  // namespace Korvane::Tessivar::Game
