#include "core/economy/IncomeTimers.h"

#include <algorithm>
#include <utility>

#include "business/framework/IBusiness.h"
#include "core/BalanceCounter.h"
#include "core/RemoteConfigService.h"
#include "core/RemoteValue.h"
#include "core/config/EnumNames.h"
#include "core/economy/OwnedBusinesses.h"
#include "core/economy/TaxSwitches.h"
#include "core/settings/SettingsContainer.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using DataBase::UnixMillis;
using Services::FirebaseService;

namespace {

constexpr double BusinessIncomePeriodSeconds = 15;
// Twin in tools/simulate.py: DIVIDEND_HOURS.
constexpr double DividendIncomePeriodSeconds = 10800;
/// Between two frames; even a resting game has one each second.
constexpr TimeSpan LongestGap = TimeSpan::FromSeconds(5);
constexpr double HoursOfRepair = 72;
constexpr const char* RestorationBalanceAdded = "restoration_balance_added";
constexpr const char* SaveBusinessTime = "UPDATE PLAYER_TABLE SET SAVED_TIME_STAMP = ?";
constexpr const char* SaveDividendTime = "UPDATE PLAYER_TABLE SET STOCKS_SAVED_TIME_STAMP = ?";

const Services::RemoteValue<int> OnlineStatusSeconds(Services::RemoteConfigService::UserOnlineSendDelay, 60,
                                                     {.least = 1});

Routine Repeated(double seconds, std::function<void()> pass) {
    for (;;) {
        // An error in one pass must not end the timer for the rest of the run.
        RunGuarded("A timer of the economy", pass);
        co_await Seconds(seconds);
    }
}

}  // namespace

IncomeTimers::IncomeTimers(BalanceCounter& economy)
    : _economy(economy),
      _businessesPaidUntil(Clock::UtcNow()),
      _dividendsPaidUntil(Clock::UtcNow()),
      _lastTick(Clock::UtcNow()) {}

void IncomeTimers::Load(UtcTime businessesPaidUntil, UtcTime dividendsPaidUntil) {
    _businessesPaidUntil = businessesPaidUntil;
    _dividendsPaidUntil = dividendsPaidUntil;
    _lastTick = businessesPaidUntil;
    ClampFutureTimes();
    // A restored game has an absence of its own, which is paid before the next tick.
    _lastSeen = _businessesPaidUntil;
}

void IncomeTimers::Start() {
    _isRunning = true;
    RepairNegativeBalance();
    RestartSteps();
    Repeat(1, [this] { Tick(); });
    FirebaseService::SendSimpleMessageToAll(Device::IsOnline() ? "user_online_start" : "user_offline_start");
    Repeat(OnlineStatusSeconds.Get(),
           [] { FirebaseService::SendSimpleMessageToAll(Device::IsOnline() ? "user_online" : "user_offline"); });
}

RoutineHandle IncomeTimers::Repeat(double seconds, std::function<void()> pass) {
    return Routines::Start(_economy, Repeated(seconds, std::move(pass)));
}

void IncomeTimers::RestartSteps() {
    _lastSeen = Clock::UtcNow();
    Routines::Stop(_businessTimer);
    Routines::Stop(_dividendTimer);
    _businessTimer = Repeat(BusinessIncomePeriodSeconds, [this] { PayBusinesses(TaxSwitches::AreTaxesDue()); });
    _dividendTimer = Repeat(DividendIncomePeriodSeconds, [this] { PayDividends(TaxSwitches::AreTaxesDue()); });
}

void IncomeTimers::CatchUp() {
    if (!_isRunning) return;
    const UtcTime now = Clock::UtcNow();
    const UtcTime before = std::exchange(_lastSeen, now);
    if (now - before > LongestGap || before - now > LongestGap) RestartSteps();
}

void IncomeTimers::Resume() {
    _lastSeen = Clock::UtcNow();
    PayBusinesses(SettingsContainer::IncludingTaxSystem());
    PayDividends(SettingsContainer::IncludingTaxSystem());
}

void IncomeTimers::Tick() {
    // The device may have fallen asleep within this frame.
    CatchUp();
    if (_isBusinessStepOwed) PayBusinesses(TaxSwitches::AreTaxesDue());
    if (_isDividendStepOwed) PayDividends(TaxSwitches::AreTaxesDue());
    if (_isBusinessStepOwed || _isDividendStepOwed) return;
    const UtcTime now = Clock::UtcNow();
    const TimeSpan setBack = std::exchange(_lastTick, now) - now;
    _clockSetBack = setBack > LongestGap ? setBack : TimeSpan::Zero();
    _economy.Owned().ChangeMany([this] { _economy.OnGlobalTick.Raise(); });
}

UtcTime IncomeTimers::ReadyTime(UtcTime before, TimeSpan length) const {
    return std::min(before - _clockSetBack, Clock::UtcNow() + length);
}

void IncomeTimers::PayBusinesses(bool includingTax) {
    if (!_isRunning) return;
    OwnedBusinesses& owned = _economy.Owned();
    owned.ChangeMany([&] {
        _isBusinessStepOwed = !Step(IncomeSource::Business, _businessesPaidUntil, SaveBusinessTime, [&] {
            for (const auto& business : _economy.GetBusinessList()) {
                if (!owned.IsStopped(*business)) PayBusiness(*business, includingTax);
            }
            OnRentDue.Raise(includingTax);
        });
    });
}

void IncomeTimers::PayDividends(bool includingTax) {
    if (!_isRunning) return;
    _isDividendStepOwed = !Step(IncomeSource::Dividends, _dividendsPaidUntil, SaveDividendTime,
                                [&] { OnDividendsDue.Raise(includingTax); });
}

bool IncomeTimers::Step(IncomeSource source, UtcTime& paidUntil, const char* saveTime,
                        const std::function<void()>& pay) {
    // Until a transaction has reached the file its interval counts as open, and would be paid twice.
    if (Database().IsInTransaction()) return false;
    ClampFutureTimes();
    const UtcTime leftAt = std::exchange(paidUntil, BalanceCounter::GetClampedLastUpdateTime(paidUntil));
    _timeBeyondLimit = paidUntil - leftAt;
    // The step earns nothing itself: as the outermost payment it saves the sum of the payers', once.
    const bool isSaved = _economy.Earn(source, 0, [&] {
        const UtcTime now = Clock::UtcNow();
        // First of all that follows the commit: no listener finds the money paid and the time open.
        Database().AfterCommit([&paidUntil, now] { paidUntil = now; });
        pay();
        return Database().ExecuteCommand(saveTime, UnixMillis(now)) == 1;
    });
    _timeBeyondLimit = {};
    if (!isSaved) paidUntil = leftAt;
    return isSaved;
}

void IncomeTimers::PayBusiness(IBusiness& business, bool includingTax) {
    Database().TryRunInTransaction([&] {
        try {
            // Losses take nothing off what was earned, here as in the business itself.
            _economy.AddBusinessAllTimeIncome(std::max(0.0, business.AddIncome(includingTax)));
            return true;
        } catch (const std::exception& error) {
            Log::Error(FormatInvariant("The income of business {0} of kind {1} was not paid: {2}", business.Info().Id(),
                                       NameOf(business.GetBusinessType()), error.what()));
            return false;
        }
    });
}

void IncomeTimers::ClampFutureTimes() {
    const UtcTime now = Clock::UtcNow();
    const auto clamp = [now](UtcTime& time, const char* saveTime) {
        if (time <= now) return false;
        time = now;
        Database().ExecuteCommand(saveTime, UnixMillis(now));
        return true;
    };
    const bool wasBusinessTimeAhead = clamp(_businessesPaidUntil, SaveBusinessTime);
    const bool wasDividendTimeAhead = clamp(_dividendsPaidUntil, SaveDividendTime);
    if (wasBusinessTimeAhead || wasDividendTimeAhead)
        FirebaseService::SendSimpleMessageToAll("income_timestamp_clamped");
}

void IncomeTimers::RepairNegativeBalance() {
    if (Preferences::GetInt(RestorationBalanceAdded) != 0) return;
    if (_economy.Balance < 0) {
        double income = _economy.GetStockManager().Profit() + _economy.GetRealEstate().GetIncome(false);
        for (const auto& business : _economy.Owned().All())
            income += std::max(0.0, business->GetIncome(false));
        _economy.SetBalance(HoursOfRepair * income);
    }
    Preferences::SetInt(RestorationBalanceAdded, 1);
    Preferences::Save();
}

}  // namespace Korvane::Tessivar::Game
