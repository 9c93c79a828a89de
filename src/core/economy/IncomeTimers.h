#pragma once

#include <functional>

#include "core/economy/Wallet.h"
#include "engine/base/Event.h"
#include "engine/scene/Routine.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

class BalanceCounter;
class IBusiness;

/// What the economy does as time passes: the income steps and the one-second tick.
///
/// A step is one transaction: the money of every payer and the time up to which it is paid. One that could not be saved
/// has changed nothing, and is owed. An absence is paid before a tick ends what ended in it: while a step is owed, each
/// second tries it again in place of the tick.
class IncomeTimers {
public:
    explicit IncomeTimers(BalanceCounter& economy);

    /// Raised within the step of the businesses, and within the dividend step, with whether tax is due. A payer earns
    /// what it made since `BusinessesPaidUntil` or `DividendsPaidUntil`; if that fails, only its own share is lost:
    ///
    ///     economy.Earn(IncomeSource::Rent, rent, [&] { return SaveTaxOwed(); });
    ///
    /// The first steps run as soon as the saved game is loaded, so a payer subscribes while it is loaded.
    Event<bool> OnRentDue;
    Event<bool> OnDividendsDue;

    // During a step, the start of the interval being paid.
    const UtcTime& BusinessesPaidUntil() const { return _businessesPaidUntil; }
    const UtcTime& DividendsPaidUntil() const { return _dividendsPaidUntil; }
    /// During a step, how much of an absence lies before that start, beyond the longest time that is paid.
    TimeSpan TimeBeyondLimit() const { return _timeBeyondLimit; }

    /// During a tick, how far the clock was set back since the one before, or since the game was saved.
    TimeSpan ClockSetBack() const { return _clockSetBack; }
    /// During a tick: from when something is ready, by that clock. It has left what it had before, or nothing, and
    /// never more than its length.
    UtcTime ReadyTime(UtcTime before, TimeSpan length) const;

    /// Takes the times from the player's row. Those of the future become now.
    void Load(UtcTime businessesPaidUntil, UtcTime dividendsPaidUntil);
    /// The saved game is loaded: pays the absence, and starts the timers.
    void Start();
    /// Pays at once when the clock has jumped since the last call: the device slept, or its time was set.
    void CatchUp();
    /// Pays the time in the background.
    void Resume();

    void PayBusinesses(bool includingTax);
    void PayDividends(bool includingTax);
    void ClampFutureTimes();

private:
    RoutineHandle Repeat(double seconds, std::function<void()> pass);
    void RestartSteps();
    void Tick();
    /// False when it was not saved.
    bool Step(IncomeSource source, UtcTime& paidUntil, const char* saveTime, const std::function<void()>& pay);
    void PayBusiness(IBusiness& business, bool includingTax);
    void RepairNegativeBalance();

    BalanceCounter& _economy;
    UtcTime _businessesPaidUntil;
    UtcTime _dividendsPaidUntil;
    UtcTime _lastSeen;
    UtcTime _lastTick;
    TimeSpan _clockSetBack;
    TimeSpan _timeBeyondLimit;
    RoutineHandle _businessTimer;
    RoutineHandle _dividendTimer;
    bool _isRunning = false;
    bool _isBusinessStepOwed = false;
    bool _isDividendStepOwed = false;
};

}  // namespace Korvane::Tessivar::Game
