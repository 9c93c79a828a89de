/*
 * Works out who owes tax from the economy's current assets whenever it is asked, and settles the
 * debts through `_economy.Buy`. The settling runs as the write callback of that purchase, and from
 * inside it the reports and the reactivation of payers are queued with `AfterCommit`. The
 * constructor ties the manager to the economy: the global tick drives `FollowClock`, while a newly
 * opened business or an investment that comes under the regular tax can switch the basic tax
 * system on.
 */
#include "markets/taxes/TaxesManager.h"

#include <algorithm>
#include <utility>

#include "business/framework/IBusiness.h"
#include "core/BalanceCounter.h"
#include "core/TimeFormatter.h"
#include "core/economy/IncomeTimers.h"
#include "core/economy/OwnedBusinesses.h"
#include "core/economy/TaxSwitches.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game::Taxes {

using Services::FirebaseService;

namespace {

constexpr TimeSpan LongUnpaid = TimeSpan::FromHours(36);

// A business without a tax object is not under the regular tax either: casting a null pointer
// gives null.
bool HasRegularTax(const IBusiness& business) {
    return dynamic_cast<const TaxRegular*>(business.Tax()) != nullptr;
}

/// Within the commit of its payment.
bool Settle(const TaxesManager::Payer& payer) {
    Database().AfterCommit([payer] { payer->Activate(); });
    return payer->ResetTax();
}

TimeSpan Pause() {
    return TimeSpan::FromMinutes(SettingsContainer::Instance->allTaxPaymentMinutesDelay);
}

TimeSpan TimeSincePayAll() {
    return Clock::UtcNow() - GameData::GetAllTaxesPaidDateTime();
}

}  // namespace

TaxesManager::TaxesManager(BalanceCounter& economy) : _economy(economy) {
    economy.OnGlobalTick.Subscribe(this, &TaxesManager::FollowClock);
    economy.OnNewBusinessScreenOpened.Subscribe(this, &TaxesManager::OnBusinessOpened);
    economy.GetRealEstate().OnTaxRegularBecame.Subscribe(this, &TaxesManager::TryActivateTaxesBasicSystem);
    economy.GetStockManager().OnTaxRegularBecame.Subscribe(this, &TaxesManager::TryActivateTaxesBasicSystem);
}

bool TaxesManager::IsCentralBankOpen() {
    return GameData::BasicTaxSystemActivated && TaxSwitches::AreTaxesDue();
}

void TaxesManager::OnBusinessOpened(const std::shared_ptr<IBusiness>& business) {
    if (HasRegularTax(*business)) TryActivateTaxesBasicSystem();
}

void TaxesManager::TryActivateTaxesBasicSystem() {
    if (!TaxSwitches::AreTaxesDue() || GameData::BasicTaxSystemActivated) return;
    // The flag goes up before the event, so a handler that asks `IsCentralBankOpen` already sees
    // it set, and the event is not raised again while it stands.
    GameData::BasicTaxSystemActivated = true;
    OnTaxesBasicSystemActivated.Raise();
}

TaxesManager::Payers TaxesManager::TaxBusinesses() const {
    BalanceCounter::Businesses businesses = _economy.GetBusinessList();
    // Businesses with the same opening time keep the order of the economy's list.
    std::ranges::stable_sort(businesses, {}, [](const auto& business) { return business->Info().OpenTime(); });
    Payers payers;
    for (const auto& business : businesses) {
        const Payer payer = std::dynamic_pointer_cast<ITaxObject>(business);
        if (payer && HasRegularTax(*business)) payers.push_back(payer);
    }
    return payers;
}

TaxesManager::Payers TaxesManager::TaxInvestments() const {
    Payers payers;
    for (ITaxObject* investment : std::array<ITaxObject*, 2>{&_economy.GetRealEstate(), &_economy.GetStockManager()}) {
        // The pointer owns nothing: an investment lasts as long as the economy.
        if (investment->HasDeadline() || investment->AmountDue() > 0) payers.emplace_back(Payer(), investment);
    }
    return payers;
}

TaxesManager::Payers TaxesManager::TaxItems() const {
    Payers payers = TaxBusinesses();
    std::ranges::copy(TaxInvestments(), std::back_inserter(payers));
    return payers;
}

double TaxesManager::GetTotalTaxPayment() const {
    double total = 0;
    for (const Payer& payer : TaxItems())
        total += payer->AmountDue();
    return total;
}

int TaxesManager::GetTotalLowTimeLeftTaxes() const {
    if (!SettingsContainer::IncludingTaxSystem()) return 0;
    return static_cast<int>(std::ranges::count_if(TaxItems(), [](const Payer& payer) {
        // Strictly longer: exactly 36 hours since the last payment does not count, 37 hours does.
        return payer->HasDeadline() && Clock::UtcNow() - payer->Tax()->GetLastPaymentTime() > LongUnpaid;
    }));
}

bool TaxesManager::PayTax(const Payer& payer) {
    // Payers compare by address, so one taken from an earlier list still matches as long as its
    // asset is listed.
    if (std::ranges::count(TaxItems(), payer) == 0) return false;
    // With a tax of 100 and a penalty of 20 this is a purchase of 100 around one of 20, and the
    // inner result becomes the result of the outer write. Without a penalty the debt is settled
    // directly.
    return _economy.Buy(payer->Tax()->GetTaxAmount(), [&] {
        Report("TaxPayManual", "TaxPayManualUsed", _taxPayManualUsed);
        const auto settle = [&] { return Settle(payer); };
        return payer->Penalty() > 0 ? _economy.Buy(payer->Penalty(), settle) : settle();
    });
}

bool TaxesManager::IsEnoughTimeToPayAllTaxes() const {
    return TimeSincePayAll() > Pause();
}

TimeSpan TaxesManager::TimeUntilPayAll() const {
    // With a pause of 60 minutes, 15 are left 45 minutes after the payment; after 70 minutes the
    // difference is -10 and becomes zero.
    return TimeFormatter::ClampNonNegative(Pause() - TimeSincePayAll());
}

bool TaxesManager::CanPayAllTaxes() const {
    const double total = GetTotalTaxPayment();
    return total > 0 && total <= _economy.Balance && IsEnoughTimeToPayAllTaxes();
}

bool TaxesManager::PayAllTaxes() {
    if (!CanPayAllTaxes()) return false;
    Payers payers = TaxBusinesses();
    // An investment that owes nothing keeps its deadline.
    std::ranges::copy_if(TaxInvestments(), std::back_inserter(payers),
                         [](const Payer& payer) { return payer->AmountDue() > 0; });
    // The price is worked out before the callback starts, while no debt has been reset. The
    // investments left out above owe nothing, so the total still fits the payers.
    return _economy.Buy(GetTotalTaxPayment(), [&] {
        Report("TaxPayAuto", "TaxPayAutoUsed", _taxPayAutoUsed);
        GameData::SetAllTaxesPaidDateTime(Clock::UtcNow());
        // Stops at the first payer whose reset fails and hands that false to the purchase.
        return std::ranges::all_of(payers, Settle);
    });
}

UtcTime TaxesManager::NextDeadline() const {
    UtcTime next = UtcTime::MaxValue();
    for (const Payer& payer : TaxItems()) {
        const bool isAhead = payer->HasDeadline() && !payer->IsTaxPaymentExpired();
        // With three hours left at noon this gives 15:00 less `LateMargin`. Expired payers are
        // passed over, and with none ahead the result stays at `MaxValue`.
        if (isAhead) next = std::min(next, Clock::UtcNow() + payer->PaymentTimeLeft() - ITax::LateMargin);
    }
    return next;
}

RewardOffer TaxesManager::PayAllOffer() {
    // The two callbacks look at the debts when they are called, whereas the deadline is fixed when
    // the offer is made.
    return {.placement = "RewardedTaxFastPay",
            .isPossible = [] { return BalanceCounter::Instance->GetTaxesManager().CanPayAllTaxes(); },
            .grant = [] { return BalanceCounter::Instance->GetTaxesManager().PayAllTaxes(); },
            .deadline = BalanceCounter::Instance->GetTaxesManager().NextDeadline()};
}

void TaxesManager::FollowClock() {
    _economy.GetRealEstate().FollowClock();
    _economy.GetStockManager().FollowClock();
    const UtcTime paid = GameData::GetAllTaxesPaidDateTime();
    const UtcTime byNewTime = _economy.Timers().ReadyTime(paid, TimeSpan::Zero());
    // This runs on the global tick, so the saved time is written only when it has changed.
    if (byNewTime != paid) GameData::SetAllTaxesPaidDateTime(byNewTime);
}

void TaxesManager::StopUnpaid() {
    _economy.Owned().StopUnpaid();
    _economy.GetRealEstate().StopIfUnpaid();
    _economy.GetStockManager().StopIfUnpaid();
}

void TaxesManager::Report(const char* each, const char* first, bool& wasUsed) const {
    // The count is taken here, before the debts are settled, so it includes the payers about to be
    // cleared. The texts are kept as bare pointers and `wasUsed` as a reference: all three must
    // outlive the commit.
    Database().AfterCommit([each, first, &wasUsed, count = TaxItemsCount()] {
        FirebaseService::SendSimpleMessageToAll(each);
        // The flag turns inside the callback, so until that has run the first-use event is not
        // spent.
        if (!std::exchange(wasUsed, true)) FirebaseService::SendSimpleMessageToAll(first, "number_of_assets", count);
    });
}

}  // namespace Korvane::Tessivar::Game::Taxes
