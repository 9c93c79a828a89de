#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game::Taxes {

/// How a business or an investment is taxed: off each income, or as a debt that has to be paid in time.
class ITax {
public:
    static constexpr short ONE_HUNDRED_PERCENT = 100;
    /// A payment counts as late this long before its deadline.
    static constexpr TimeSpan LateMargin = TimeSpan::FromMinutes(1);

    virtual ~ITax() = default;

    /// 0 to 100; 0 while the game has no taxes.
    virtual float GetTaxPercent() const = 0;
    virtual void SetTaxPercent(float value) = 0;
    /// The debt.
    virtual double GetTaxAmount() const = 0;
    virtual UtcTime GetLastPaymentTime() const = 0;
    /// For the player, such as "48 h 12 min".
    virtual std::string GetRemainingPaymentTimeText() const = 0;
    virtual double CalculateIncomeTax(double initialIncome) const = 0;
    /// What the player gets of an income at once.
    virtual double CalculateIncomeTakingIntoAccountTax(double initialIncome) const = 0;
    /// Adds to the debt, if there can be one.
    virtual void AddTaxAmount(double value) = 0;
    /// The debt was paid; whoever calls this has spent the money.
    virtual void ResetTax() = 0;
    std::string GetTaxSystemName() const;
    virtual std::string GetTaxSystemNameKey() const = 0;
};

}  // namespace Korvane::Tessivar::Game::Taxes
