#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/time/Instant.h"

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
    /// Clears the debt and the penalty: the `write` of their payment.
    virtual bool ResetTax() = 0;
    /// The tax was paid: it earns again.
    virtual void Activate() { SetStatus(BusinessStatus::Active); }
    virtual double GetIncome(bool includingTax) const = 0;
    /// For paying late.
    virtual double Penalty() const { return 0; }
    /// Without one, a debt can wait for ever.
    virtual bool HasDeadline() const { return true; }

    /// The debt and the penalty.
    double AmountDue() const;
    /// Negative after the deadline.
    TimeSpan PaymentTimeLeft() const;
    /// The deadline has passed, or does within a minute.
    virtual bool IsTaxPaymentExpired() const;
    /// The deadline is near enough to remind the player, or has passed.
    bool IsPaymentUrgent() const;
    std::string TaxPaymentTimeLeftText() const;
    /// On the economy's tick: how far a deadline that began then has to move, after the clock was set back.
    static TimeSpan TimeAhead(UtcTime start);

protected:
    /// For how long the payment has counted as expired.
    TimeSpan TimeOverdue() const;
};

}  // namespace Korvane::Tessivar::Game
