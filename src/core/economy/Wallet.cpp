/*
 * Moves the player's money and tickets together with the rows they pay for. Public calls build a
 * `Change` and hand it to `Pay`, which opens a transaction, runs the caller's `write` and saves
 * the funds; memory follows in callbacks after the commit. Until then the change waits in `_open`,
 * and `Planned` adds it to `_funds`, so that checks and saves within a transaction see what
 * earlier payments took or gave. `Force` takes the same path but falls back to memory when the
 * save is refused. `LoadFunds` has to come first, or `Pay` refuses.
 */
#include "core/economy/Wallet.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/ui/Widget.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using DataBase::DatabaseService;
using DataBase::Money;
using Services::FirebaseService;

/// What is empty here is not touched, and not announced.
struct Wallet::Change {
    std::optional<double> money = {};
    /// `money` is the new balance.
    bool replacesBalance = false;
    std::optional<int> tickets = {};
    /// The total that `counted` goes into.
    std::optional<IncomeSource> source = {};
    double counted = 0;
    /// The player spends it, as opposed to losing or being given it.
    bool isSpent = false;
    std::string placement = {};
    bool hasArrived = false;

    bool IsLoss() const { return money.value_or(0) < 0 || tickets.value_or(0) < 0; }

    // Serves the real funds on arrival and the copy in `Planned`. A balance of 80 and a `money` of
    // 25 give 105, or 25 with `replacesBalance`.
    void AddTo(Funds& funds) const {
        funds.balance = (replacesBalance ? 0 : funds.balance) + money.value_or(0);
        // Added in 64 bits, where two ints cannot overflow, then held in range: 3 tickets less 5
        // leave 0.
        funds.tickets = static_cast<int>(std::clamp<std::int64_t>(std::int64_t{funds.tickets} + tickets.value_or(0), 0,
                                                                  std::numeric_limits<int>::max()));
        if (source) funds.Earned(*source) += counted;
    }

    // `Pay` calls this twice for a loss, before and after the callbacks of `write`; the flag makes
    // the second call do nothing.
    void Arrive(Funds& funds) {
        if (!std::exchange(hasArrived, true)) AddTo(funds);
    }
};

namespace {

/// One sum that is no number would make the balance worthless for ever.
bool IsNumber(double amount) {
    if (std::isfinite(amount)) return true;
    Log::Error("An amount of money is no number");
    return false;
}

bool IsAmount(double amount) {
    if (!IsNumber(amount)) return false;
    if (amount < 0) Log::Error("An amount to pay is negative");
    return amount >= 0;
}

}  // namespace

bool Wallet::Buy(double price, const Write& write) {
    // Debt does not block what is free: at a balance of -50 the limit is 0, so a price of 0
    // passes.
    if (!IsAmount(price) || price > std::max(0.0, Planned().balance)) return false;
    return Pay({.money = -price, .isSpent = true}, write);
}

bool Wallet::UseTickets(int count, std::string_view placement, const Write& write) {
    if (!IsAmount(count) || count > Planned().tickets) return false;
    // Using 0 tickets succeeds but does not count as spent, so `Announce` reports no use.
    return Pay({.tickets = -count, .isSpent = count > 0, .placement = std::string(placement)}, write);
}

bool Wallet::Receive(double amount, const Write& write) {
    return IsAmount(amount) && Pay({.money = amount}, write);
}

bool Wallet::ReceiveTickets(int count, const Write& write) {
    return IsAmount(count) && Pay({.tickets = count}, write);
}

bool Wallet::Earn(IncomeSource source, double amount, const Write& write) {
    return IsNumber(amount) && Pay({.money = amount, .source = source, .counted = amount}, write);
}

bool Wallet::Pay(const Change& change, const Write& write) {
    if (!_isLoaded) return false;
    if (_depth == 0) std::erase_if(_open, [](const auto& open) { return open.expired(); });
    DatabaseService& database = Database();
    const bool isPaid = database.TryRunInTransaction([&] {
        const auto open = std::make_shared<Change>(change);
        _open.push_back(open);
        // Queued before `write` runs, so that a loss arrives ahead of the callbacks that `write`
        // queues. A gain waits for the callback queued after it.
        if (open->IsLoss()) database.AfterCommit([this, open] { open->Arrive(_funds); });
        if (!RunWrite(write)) return false;
        database.AfterCommit([this, open] {
            open->Arrive(_funds);
            _unannounced.push_back(open);
            std::erase_if(_open, [&](const auto& other) { return other.expired() || other.lock() == open; });
            if (_open.empty()) Announce();
        });
        // Within the `write` of another payment the outer one saves for both. Receiving 50 on a
        // balance of 100, with a purchase of 120 inside, saves 30 once.
        if (_depth > 0) return true;
        return Save(std::any_of(_open.begin(), _open.end(), [](const auto& other) {
            const auto alive = other.lock();
            return alive && alive->source;
        }));
    });
    if (const Widget* control = Input::ClickedHarmless(); control && isPaid && change.IsLoss()) {
        Log::Error("\"" + control->Object().Name() + "\" is marked as harmless, but it costs something");
    }
    return isPaid;
}

bool Wallet::RunWrite(const Write& write) {
    bool isWritten = false;
    ++_depth;
    // A throw leaves `isWritten` false and so refuses the payment. It must not get past
    // `--_depth`: with the depth still raised, later payments would take themselves for nested and
    // skip their save.
    RunGuarded("The write of a payment", [&] { isWritten = write(); });
    --_depth;
    return isWritten;
}

void Wallet::Force(const Change& change) {
    if (!IsNumber(change.money.value_or(0)) || !IsNumber(change.counted)) return;
    // Done when paid, or when a transaction is running, whose outcome then decides. Otherwise the
    // change goes straight into memory, also before loading.
    if (Pay(change, [] { return true; }) || (_isLoaded && Database().IsInTransaction())) return;
    change.AddTo(_funds);
    _unannounced.push_back(std::make_shared<Change>(change));
    Announce();
}

void Wallet::Count(IncomeSource source, double amount) {
    Force({.source = source, .counted = amount});
}

void Wallet::AddClickIncome(double income) {
    // 1.237 becomes 124 cents, so 1.24. Balance and total get the same rounded sum and stay in
    // step.
    const double rounded = std::nearbyint(income * 100) / 100;
    Force({.money = rounded, .source = IncomeSource::Clicker, .counted = rounded});
}

void Wallet::AddStockDividendIncome(double income) {
    Force({.money = income, .source = IncomeSource::Dividends, .counted = income});
}

void Wallet::AddToBalance(double amount) {
    Force({.money = amount});
}

void Wallet::SpendFromBalance(double amount) {
    Force({.money = -amount, .isSpent = true});
}

void Wallet::SetBalance(double amount) {
    Force({.money = amount, .replacesBalance = true});
}

void Wallet::AddToTicketsBalance(int count) {
    Force({.tickets = count});
}

void Wallet::SpendFromTicketsBalance(int count, std::string_view placement) {
    Force({.tickets = -count, .isSpent = true, .placement = std::string(placement)});
}

void Wallet::SetTicketBalance(int count) {
    // Passed on as a difference: 7 wanted with 4 planned adds 3.
    Force({.tickets = count - Planned().tickets});
}

Funds Wallet::Planned() const {
    Funds funds = _funds;
    for (const auto& open : _open) {
        // Skips what `_funds` already holds, and what was undone, whose pointer has expired.
        if (const auto change = open.lock(); change && !change->hasArrived) change->AddTo(funds);
    }
    return funds;
}

void Wallet::Announce() {
    bool hasMoney = false;
    bool hasTickets = false;
    // The list is emptied before the first event, so a listener that pays fills a new one and does
    // not disturb this loop.
    for (const auto& change : std::exchange(_unannounced, {})) {
        hasMoney = hasMoney || change->money;
        hasTickets = hasTickets || change->tickets;
        if (!change->isSpent) continue;
        if (change->money) OnBalanceSpent.Raise(-*change->money);
        if (change->tickets) FirebaseService::SendSimpleMessageToAll("ad_ticket_used", "placement", change->placement);
    }
    if (hasMoney) OnBalanceChanged.Raise();
    if (hasTickets) OnTicketsBalanceChanged.Raise(TicketsBalance);
}

void Wallet::LoadFunds(const Funds& saved) {
    _funds = saved;
    _isLoaded = true;
}

bool Wallet::SaveFunds() {
    return _isLoaded && Database().TryRunInTransaction([this] { return Save(true); });
}

bool Wallet::Save(bool withTotals) {
    using enum IncomeSource;
    Funds funds = Planned();
    DatabaseService& database = Database();
    // Runs before the commit, while `_funds` still has the old sums, hence `Planned`. Unless
    // exactly one row changes, the result is false and the payment is undone.
    if (database.ExecuteCommand("UPDATE PLAYER_TABLE SET BALANCE = ?, TICKET_BALANCE = ?", Money(funds.balance),
                                funds.tickets) != 1) {
        return false;
    }
    if (!withTotals) return true;
    const int changed = database.ExecuteCommand(
        "UPDATE STATS_TABLE SET EARNED_IN_CLICKER = ?, EARNED_IN_BUSINESS = ?, EARNED_ON_REAL_ESTATE = ?, "
        "EARNED_ON_DIVIDEND = ?, EARNED_ON_STOCKS_SELLING = ?, EARNED_ON_CRYPTO_SELLING = ?, "
        "EARNED_ON_JEWELRY_SELLING = ?",
        Money(funds.Earned(Clicker)), Money(funds.Earned(Business)), Money(funds.Earned(Rent)),
        Money(funds.Earned(Dividends)), Money(funds.Earned(StockTrading)), Money(funds.Earned(CryptoTrading)),
        Money(funds.Earned(JewelryTrading)));
    // Statistics are no reason to refuse the player's money.
    if (changed < 0)
        FirebaseService::SendSimpleMessageToAll("stats_write_failed", "earned_in_business", funds.Earned(Business));
    return true;
}

}  // namespace Korvane::Tessivar::Game
