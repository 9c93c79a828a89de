// What the economy does as time passes: the income steps, the one-second tick, and the way to the background and back.
#include <algorithm>
#include <stdexcept>

#include "business/framework/IBusiness.h"
#include "core/BalanceCounter.h"
#include "core/RemoteConfigService.h"
#include "core/RemoteValue.h"
#include "core/TimeFormatter.h"
#include "core/config/EnumNames.h"
#include "core/settings/SettingsContainer.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"
#include "save/DatabaseService.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

using DataBase::DatabaseService;
using Services::AdsService;
using Services::FirebaseService;
using Services::GameServices;

namespace {

constexpr double BusinessIncomePeriodSeconds = 15;
// Three hours.
constexpr double DividendIncomePeriodSeconds = 10800;
constexpr double HoursOfRepair = 72;
constexpr const char* RestorationBalanceAdded = "restoration_balance_added";

bool WithTax() {
    // Tax is taken only when the setting and the active state both allow it.
    return SettingsContainer::IncludingTaxSystem() && BalanceCounter::TaxSystemActiveState();
}

const Services::RemoteValue<int> OnlineStatusSeconds(Services::RemoteConfigService::UserOnlineSendDelay, 60,
                                                     {.least = 1});

}  // namespace

// The pass runs first and the wait follows, so the first pass does not wait for a period. The wait
// begins when a pass has ended.
Routine BalanceCounter::Repeat(double seconds, void (BalanceCounter::*pass)()) {
    for (;;) {
        // An error in one pass must not end the timer for the rest of the run.
        try {
            (this->*pass)();
        } catch (const std::exception& error) {
            Log::Error(std::string("A timer of the economy went wrong: ") + error.what());
        }
        // Outside the try block, so a pass that failed waits its full period too.
        co_await Seconds(seconds);
    }
}

void BalanceCounter::BeginEarning() {
    // Set before the timers start, since AddIncome and AddStockIncome return without paying while
    // it is false.
    _counterInited = true;
    StartTimers();
    SetFortuneEvents();
    LoadSprites().Forget();
    if (NotifyContainer) NotifyContainer->Setup();
}

void BalanceCounter::FollowSettings() {
    // This and the two Follow methods unsubscribe before they subscribe, so the method can be
    // called again after a change of settings.
    OnGlobalTick.Unsubscribe(this, &BalanceCounter::StopUnpaidBusinesses);
    if (SettingsContainer::IncludingTaxSystem()) OnGlobalTick.Subscribe(this, &BalanceCounter::StopUnpaidBusinesses);
    // TODO(markets): and the stocks and the real estate.
    FollowBooster();
    FollowSlotExpansion();
}

void BalanceCounter::StartTimers() {
    // The order counts: what ended during an absence is paid up to its end before the first tick acts on it.
    _isFirstBusinessPass = true;
    // The flag above is set before this line because the first pass may run as soon as the routine
    // starts.
    StartRoutine(Repeat(BusinessIncomePeriodSeconds, &BalanceCounter::BusinessPass));
    StartRoutine(Repeat(DividendIncomePeriodSeconds, &BalanceCounter::StocksPass));
    StartRoutine(Repeat(1, &BalanceCounter::TickPass));
    _isFirstOnlineStatus = true;
    // The interval is read once here; a later change takes effect when the timers are started
    // again.
    StartRoutine(Repeat(OnlineStatusSeconds.Get(), &BalanceCounter::OnlineStatusPass));
}

void BalanceCounter::BusinessPass() {
    // The repair comes before the income, so it judges the balance without the earnings of this
    // pass.
    if (std::exchange(_isFirstBusinessPass, false)) RepairNegativeBalance();
    AddIncome(WithTax());
}

void BalanceCounter::StocksPass() {
    AddStockIncome(WithTax());
}

void BalanceCounter::TickPass() {
    ChangeMany([this] { OnGlobalTick.Raise(); });
}

void BalanceCounter::OnlineStatusPass() {
    const bool isOnline = Device::IsOnline();
    // The first pass sends two messages, the one for the start and then the regular one.
    if (std::exchange(_isFirstOnlineStatus, false)) {
        FirebaseService::SendSimpleMessageToAll(isOnline ? "user_online_start" : "user_offline_start");
    }
    FirebaseService::SendSimpleMessageToAll(isOnline ? "user_online" : "user_offline");
}

void BalanceCounter::RepairNegativeBalance() {
    // The repair has one chance per install: the mark is also set when the balance was not
    // negative, and a later debt stays.
    if (Preferences::GetInt(RestorationBalanceAdded) != 0) return;
    if (Balance < 0) {
        double income = 0;
        // A loss counts as 0 and does not reduce the sum. Incomes of 100 and -40 give 72 * 100 =
        // 7200, which replaces the negative balance and is not added to it.
        for (const auto& business : _currentBusinesses)
            income += std::max(0.0, business->GetIncome(false));
        // TODO(markets): add the hourly dividends and rent.
        SetBalance(HoursOfRepair * income);
    }
    // Set after the balance, so an error thrown during the repair leaves the mark unset.
    Preferences::SetInt(RestorationBalanceAdded, 1);
    Preferences::Save();
}

void BalanceCounter::AddIncome(bool includingTax) {
    if (!_counterInited) return;
    // First a stamp in the future is brought back to now, then one too far in the past is moved
    // forward, so the interval to pay lies between zero and MaxOfflineIncomeDuration.
    ClampFutureSavedTime();
    LastUpdateTime = GetClampedLastUpdateTime(LastUpdateTime);

    ChangeMany([&] {
        // Money and time stamp go together: one without the other would pay this interval again, or never. After a
        // failure the next step pays it.
        Earn(IncomeSource::Business, 0, [&] {
            const UtcTime paidUntil = Clock::UtcNow();
            // The time stamp in memory moves only after the commit. Until then the businesses
            // still see the old one, and after a failure it stays for the next step.
            Database()->AfterCommit([this, paidUntil] { LastUpdateTime = paidUntil; });
            for (const auto& business : GetBusinessList()) {
                // A stopped business is skipped while the common time stamp moves on, so it is not
                // paid later for the time it stood still.
                if (std::find(stopedBusinesses.begin(), stopedBusinesses.end(), business) == stopedBusinesses.end())
                    PayBusiness(*business, includingTax);
            }
            // TODO(markets): pay the rent.
            return Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET SAVED_TIME_STAMP = ?",
                                              TimeFormatter::GetDateTimeMillis(Clock::UtcNow())) == 1;
        });
    });
}

void BalanceCounter::PayBusiness(IBusiness& business, bool includingTax) {
    // Each business has its own transaction inside that of AddIncome. An error is caught here and
    // reported as false, so the loop goes on and the other businesses are still paid.
    Database()->TryRunInTransaction([&] {
        try {
            AddBusinessAllTimeIncome(business.AddIncome(includingTax));
            return true;
        } catch (const std::exception& error) {
            Log::Error(FormatInvariant("The income of business {0} of kind {1} was not paid: {2}", business.Info().Id(),
                                       NameOf(business.GetBusinessType()), error.what()));
            return false;
        }
    });
}

void BalanceCounter::AddStockIncome(bool /*includingTax*/) {
    if (!_counterInited) return;
    ClampFutureSavedTime();
    // Dividends have their own time stamp because they are paid on another period than the
    // businesses.
    StocksLastUpdateTime = GetClampedLastUpdateTime(StocksLastUpdateTime);

    Earn(IncomeSource::Dividends, 0, [&] {
        const UtcTime paidUntil = Clock::UtcNow();
        // As in AddIncome, the stamp waits for the commit, so a failed step does not lose the
        // interval.
        Database()->AfterCommit([this, paidUntil] { StocksLastUpdateTime = paidUntil; });
        // TODO(markets): pay the dividends.
        return Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET STOCKS_SAVED_TIME_STAMP = ?",
                                          TimeFormatter::GetDateTimeMillis(Clock::UtcNow())) == 1;
    });
}

UtcTime BalanceCounter::GetClampedLastUpdateTime(UtcTime lastUpdateTime) {
    // The later of the two moments wins. If the limit were 8 hours, a stamp from 10 hours ago
    // would become one from 8 hours ago, and the first 2 hours would go unpaid.
    return std::max(lastUpdateTime, Clock::UtcNow() - MaxOfflineIncomeDuration);
}

// A stamp can lie ahead when the device's clock was set back. Left alone, it would make the
// elapsed time negative until the clock caught up with it.
void BalanceCounter::ClampFutureSavedTime() {
    const UtcTime now = Clock::UtcNow();
    const std::int64_t millis = TimeFormatter::GetDateTimeMillis(Clock::UtcNow());
    // Both answers are kept in variables because the stamps are overwritten before the message at
    // the end needs them.
    const bool isBusinessTimeAhead = LastUpdateTime > now;
    const bool isStockTimeAhead = StocksLastUpdateTime > now;
    if (isBusinessTimeAhead) {
        LastUpdateTime = now;
        Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET SAVED_TIME_STAMP = ?", millis);
    }
    if (isStockTimeAhead) {
        StocksLastUpdateTime = now;
        Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET STOCKS_SAVED_TIME_STAMP = ?", millis);
    }
    // One message is sent even when both stamps were ahead.
    if (isBusinessTimeAhead || isStockTimeAhead) FirebaseService::SendSimpleMessageToAll("income_timestamp_clamped");
}

void BalanceCounter::SaveBeforeLeaving() {
    if (Database()) SaveFunds();
}

void BalanceCounter::OnPause(bool paused) {
    // An instance that is not the current one must not save or pay, or the same interval could be
    // handled twice.
    if (Instance != this) return;
    if (paused) {
        SaveBeforeLeaving();
        // TODO(online): start the cloud save.
        return;
    }
    // Before the next tick, in the same order as at the start.
    AddIncome(SettingsContainer::IncludingTaxSystem());
    // Paid here because the next turn of StocksPass can be up to three hours away.
    AddStockIncome(SettingsContainer::IncludingTaxSystem());
    if (auto* ads = GameServices::Get<AdsService>()) ads->ShowWakeUpInterstitial();
}

void BalanceCounter::OnQuit() {
    if (Instance != this) return;
    // Saving needs the open connection, so it comes before the closing.
    SaveBeforeLeaving();
    if (Database()) Database()->CloseConnection();
}

void BalanceCounter::OnDestroyed() {
    // Keeps a surplus instance from releasing the loaded game or closing the connection that the
    // current one uses.
    if (Instance != this) return;
    LoadedGame::Release();
    if (Database()) Database()->CloseConnection();
}

void BalanceCounter::UpdateInternetStatus() {
    // Called repeatedly, this raises the event only when the state has changed.
    if (_hasInternet == Device::IsOnline()) return;
    // The two states differ at this point, so flipping the flag makes it match the device.
    _hasInternet = !_hasInternet;
    OnInternetStatusChanged.Raise();
    // Pictures are requested again once the connection is back. Before BeginEarning this is
    // skipped, as that method requests them itself.
    if (_hasInternet && _counterInited) LoadSprites().Forget();
}

}  // namespace Korvane::Tessivar::Game
