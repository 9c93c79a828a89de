#pragma once

#include <functional>

#include "business/framework/ITaxObject.h"
#include "business/framework/TaxRegular.h"
#include "business/framework/TaxSimple.h"
#include "core/economy/Wallet.h"
#include "markets/IIncomeSource.h"

namespace Korvane::Tessivar::Game {

enum class TaxSystem { Simple = 0, Regular = 1 };

/// What the tax office knows of an investment.
struct TaxBooks : RegularTaxInfo {
    TaxSystem System = TaxSystem::Simple;
    /// Above 0 from a missed deadline until the payment.
    double Penalty = 0;
    /// When the deadline's clock last stopped.
    UtcTime BecameSimple;
};

/// The taxes of the stocks and of the real estate. Up to a threshold the simple tax comes off each income. Above it the
/// income is paid in full and the regular tax becomes a debt; who misses its deadline earns nothing more until he has
/// paid it, with a penalty. Below the threshold a debt stays owed, but its clock stands still.
class TaxInvestment : public ITaxObject, public IIncomeSource {
public:
    // Twin in tools/simulate.py: SIMPLE_TAX, REGULAR_TAX.
    static constexpr float SimplifiedTaxPercent = 5;
    static constexpr float RegularTaxPercent = 9;

    struct Terms {
        /// For analytics.
        const char* name;
        /// The highest value under the simple tax.
        double threshold;
        /// Of the value at the deadline.
        double penaltyPercent;
    };

    Event<> OnTaxRegularBecame;

    TaxSystem CurrentTaxSystem() const { return _books.System; }
    /// The regular one, which holds the debt, under both systems.
    Taxes::ITax* Tax() const final { return &_taxRegular; }
    BusinessStatus Status() const final { return _status; }
    void SetStatus(BusinessStatus status) final;
    Event<>& OnInfoChanged() final { return _onInfoChanged; }
    double Penalty() const final { return _books.Penalty; }
    bool HasDeadline() const final { return _books.System == TaxSystem::Regular; }
    bool IsTaxPaymentExpired() const final;
    bool ResetTax() final;
    /// An hour's. With tax: what reaches the player, so nothing while it is stopped.
    double GetIncome(bool includingTax) const final;

    /// Once the deadline has passed: stops the income and adds the penalty, one for each lateness. Takes both back when
    /// only a clock that was ahead had made it pass.
    void StopIfUnpaid();
    /// After the clock was set back, the deadline is as far away as before.
    void FollowClock();

protected:
    explicit TaxInvestment(const Terms& terms) : _terms(terms) {}

    /// What decides the tax system.
    virtual double TaxedValue() const = 0;
    /// An hour's, before tax.
    virtual double GrossIncome() const = 0;
    virtual bool SaveTaxes(const TaxBooks& books) const = 0;

    TaxSystem DefineCurrentTaxSystem() const;
    /// The holdings are loaded: takes their books, and notices a deadline that passed meanwhile.
    void LoadTaxes(const TaxBooks& books);
    void ReleaseTaxes();
    /// The value may have crossed the threshold. False when the change of system could not be saved.
    bool UpdateCurrentTaxSystem();
    /// Within an income step: credits the income up to now, and books its tax.
    void EarnSince(UtcTime paidUntil, IncomeSource source, bool includingTax);

private:
    void ForgetLateness();
    /// Shows at once, and is taken back when it cannot be saved or the transaction around it is undone.
    bool Change(const std::function<void()>& change);

    const Terms _terms;
    TaxBooks _books;
    BusinessStatus _status = BusinessStatus::Active;
    const Taxes::TaxSimple _taxSimple{SimplifiedTaxPercent};
    mutable Taxes::TaxRegular _taxRegular{_books, RegularTaxPercent};
    Event<> _onInfoChanged;
};

}  // namespace Korvane::Tessivar::Game
