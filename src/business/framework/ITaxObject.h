#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

namespace Taxes {
class ITax;
}

enum class BusinessStatus {
    Active = 0,
    /// Earns nothing until its overdue tax is paid.
    Stopped
};

/// Something that pays taxes.
class ITaxObject {
public:
    virtual ~ITaxObject() = default;

    virtual BusinessStatus Status() const = 0;
    virtual void SetStatus(BusinessStatus status) = 0;
    virtual Taxes::ITax* Tax() const = 0;
    virtual Event<>& OnInfoChanged() = 0;
    /// The deadline has passed, or does within a minute.
    virtual bool IsTaxPaymentExpired() const = 0;
    virtual std::string TaxPaymentTimeLeftText() const = 0;
    /// Clears the debt: the `write` of its payment.
    virtual bool ResetTax() = 0;
    virtual double GetIncome(bool includingTax) const = 0;
};

}  // namespace Korvane::Tessivar::Game
