#include "markets/taxes/TaxInvestment.h"

#include <algorithm>

#include "business/framework/IncomeInterval.h"
#include "core/BalanceCounter.h"
#include "core/TimeFormatter.h"
#include "core/economy/TaxSwitches.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

void TaxInvestment::LoadTaxes(const TaxBooks& books) {
    _books = books;
    _books.Penalty = std::max(0.0, books.Penalty);
    if (TaxSwitches::AreTaxesReturning()) {
        _books.LastPayment = TaxSwitches::SkipTimeWithoutTaxes(books.LastPayment, books.LastPayment);
        _books.BecameSimple = TaxSwitches::SkipTimeWithoutTaxes(books.BecameSimple, books.LastPayment);
        SaveTaxes(_books);
    }
    if (HasDeadline()) TaxSwitches::NoteLoadedRegularTax();
    StopIfUnpaid();
}

void TaxInvestment::ReleaseTaxes() {
    _books = {};
    _status = BusinessStatus::Active;
}

bool TaxInvestment::Change(const std::function<void()>& change) {
    return Database().TryRunInTransaction([&] {
        Database().IfUndone([this, books = _books, status = _status] {
            _books = books;
            _status = status;
        });
        change();
        Database().AfterCommit([this] { _onInfoChanged.Raise(); });
        return SaveTaxes(_books);
    });
}

void TaxInvestment::SetStatus(BusinessStatus status) {
    _status = status;
    _onInfoChanged.Raise();
}

TaxSystem TaxInvestment::DefineCurrentTaxSystem() const {
    return TaxedValue() > _terms.threshold ? TaxSystem::Regular : TaxSystem::Simple;
}

bool TaxInvestment::UpdateCurrentTaxSystem() {
    const TaxSystem system = DefineCurrentTaxSystem();
    return system == _books.System || Change([&] {
               _books.System = system;
               if (system == TaxSystem::Simple) {
                   _books.BecameSimple = Clock::UtcNow();
                   _status = BusinessStatus::Active;
                   return;
               }
               const TimeSpan used = TimeFormatter::ClampNonNegative(_books.BecameSimple - _books.LastPayment);
               _books.LastPayment = Clock::UtcNow() - used;
               Database().AfterCommit([this] { OnTaxRegularBecame.Raise(); });
           });
}

bool TaxInvestment::IsTaxPaymentExpired() const {
    return SettingsContainer::IncludingTaxSystem() && ITaxObject::IsTaxPaymentExpired();
}

void TaxInvestment::StopIfUnpaid() {
    if (!IsTaxPaymentExpired()) return ForgetLateness();
    if (_status == BusinessStatus::Stopped) return;
    if (_books.Penalty > 0) return SetStatus(BusinessStatus::Stopped);
    const bool isPenalized = Change([this] {
        _status = BusinessStatus::Stopped;
        _books.Penalty = TaxedValue() * _terms.penaltyPercent / 100;
    });
    if (isPenalized) Services::FirebaseService::SendSimpleMessageToAll("AssetSuspended", "type", _terms.name);
}

void TaxInvestment::ForgetLateness() {
    const bool wasLate = _status == BusinessStatus::Stopped || _books.Penalty > 0;
    // Below the threshold, or while the game has no taxes, the penalty of a real lateness stays owed.
    if (!wasLate || !HasDeadline() || !SettingsContainer::IncludingTaxSystem()) return;
    Change([this] {
        _status = BusinessStatus::Active;
        _books.Penalty = 0;
    });
}

void TaxInvestment::FollowClock() {
    const UtcTime latest = HasDeadline() ? _books.LastPayment : std::max(_books.LastPayment, _books.BecameSimple);
    const TimeSpan ahead = TimeAhead(latest);
    if (ahead <= TimeSpan::Zero()) return;
    // Both: what lies between them is the part of the period that is used up.
    Change([&] {
        _books.LastPayment = _books.LastPayment - ahead;
        _books.BecameSimple = _books.BecameSimple - ahead;
    });
}

bool TaxInvestment::ResetTax() {
    return Change([this] {
        _books.Penalty = 0;
        _taxRegular.ResetTax();
    });
}

double TaxInvestment::GetIncome(bool includingTax) const {
    if (!includingTax) return GrossIncome();
    if (_status == BusinessStatus::Stopped) return 0;
    return HasDeadline() ? GrossIncome() : _taxSimple.CalculateIncomeTakingIntoAccountTax(GrossIncome());
}

void TaxInvestment::EarnSince(UtcTime paidUntil, IncomeSource source, bool includingTax) {
    const bool owes = includingTax && HasDeadline();
    const IncomeInterval interval(paidUntil, owes ? TimeOverdue() : TimeSpan::Zero());
    // What was earned before the deadline is paid even when the stop came first.
    const double income = (owes ? GrossIncome() : GetIncome(includingTax)) * interval.Hours();
    if (income <= 0) return;
    BalanceCounter::Instance->Earn(source, income, [&] {
        return !owes || Change([&] { _taxRegular.AddTaxAmount(_taxRegular.CalculateIncomeTax(income)); });
    });
}

}  // namespace Korvane::Tessivar::Game
