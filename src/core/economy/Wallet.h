#pragma once

#include <array>
#include <cstddef>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// Where money comes from, as the statistics of the profile count it.
enum class IncomeSource { Clicker, Business, Rent, Dividends, StockTrading, CryptoTrading, JewelryTrading };

/// Everything that a wallet keeps in the save file.
struct Funds {
    double balance = 0;
    int tickets = 0;
    /// What each `IncomeSource` has ever earned.
    std::array<double, 7> earned{};

    double& Earned(IncomeSource source) { return earned[static_cast<std::size_t>(source)]; }
};

/// The player's money and tickets, and the one way to pay: they move in one commit with the rows that they are for, or
/// nothing happens.
///
///     return economy.Buy(car->Price(), [&] {
///         if (!database.Insert(row)) return false;
///         database.AfterCommit([this, car] { _cars.push_back(car); });
///         return true;
///     });
///
/// Each payment returns whether it took place. `write` runs within the transaction, and only when the payment is
/// possible; it undoes everything by returning false or by throwing, which is logged. It changes memory in
/// `DatabaseService::AfterCommit`, because the commit can still fail.
///
/// Payments nest, in each other and in any transaction, and count what the others take and give. Their result then says
/// only that they are part of it:
///
///     economy.UseTickets(1, "PayAllTaxes", [&] { return economy.Buy(debts, clearDebts); });
///     economy.Receive(price, [&] {
///         economy.AddStockTradingIncome(profit);
///         return RemoveLots();
///     });
///
/// After the commit, what was spent leaves the wallet, then the changes of `write` run, then what was gained arrives:
/// no listener finds a thing beside its price. The events come last, once for the whole commit.
class Wallet {
public:
    using Write = std::function<bool()>;

    Wallet() = default;
    Wallet(const Wallet&) = delete;
    Wallet& operator=(const Wallet&) = delete;

private:
    Funds _funds;

public:
    /// Negative after losses.
    const double& Balance = _funds.balance;
    const int& TicketsBalance = _funds.tickets;
    const double& TotalClickerIncome = _funds.Earned(IncomeSource::Clicker);
    const double& TotalBusinessIncome = _funds.Earned(IncomeSource::Business);
    const double& TotalRentIncome = _funds.Earned(IncomeSource::Rent);
    const double& TotalDividendsIncome = _funds.Earned(IncomeSource::Dividends);
    const double& TotalTradingIncome = _funds.Earned(IncomeSource::StockTrading);
    const double& TotalCryptoTradingIncome = _funds.Earned(IncomeSource::CryptoTrading);
    const double& TotalJewelryTradingIncome = _funds.Earned(IncomeSource::JewelryTrading);

    Event<> OnBalanceChanged;
    Event<int> OnTicketsBalanceChanged;
    /// Raised with each price, before `OnBalanceChanged`.
    Event<double> OnBalanceSpent;

    // Payments. An amount is a finite number, 0 or more; any other is logged and refused. So is every payment before
    // the saved game is loaded.

    /// Refused when the balance does not cover the price.
    bool Buy(double price, const Write& write);
    /// Refused when there are too few. The placement names where they were used.
    bool UseTickets(int count, std::string_view placement, const Write& write);
    /// The price of something sold, a refund, a reward.
    bool Receive(double amount, const Write& write);
    bool ReceiveTickets(int count, const Write& write);
    /// Money that also counts in the total of its source. A loss is negative, and is taken whatever the balance.
    bool Earn(IncomeSource source, double amount, const Write& write);

    // Profits, of any sign. They go into the totals only: call them within the `write` of the sale.

    void AddStockTradingIncome(double profit) { Count(IncomeSource::StockTrading, profit); }
    void AddCryptoTradingIncome(double profit) { Count(IncomeSource::CryptoTrading, profit); }
    void AddJewelryTradingIncome(double profit) { Count(IncomeSource::JewelryTrading, profit); }
    void AddBusinessAllTimeIncome(double income) { Count(IncomeSource::Business, income); }

    // Changes that belong to no row: taps, repairs, the developer's tools. They check nothing and hold even when the
    // disk refuses; the next write takes them along. Within a transaction they stand and fall with it.

    /// Rounds to cents.
    void AddClickIncome(double income);
    void AddStockDividendIncome(double income);
    /// Any sign.
    void AddToBalance(double amount);
    void SpendFromBalance(double amount);
    void SetBalance(double amount);
    void AddToTicketsBalance(int count);
    /// Stops at 0.
    void SpendFromTicketsBalance(int count, std::string_view placement);
    void SetTicketBalance(int count);

    // The save file.

    /// Takes what the file holds, without a word to anybody. Nothing is written before the first call.
    void LoadFunds(const Funds& saved);
    /// Every change is saved as it happens: this is for what the disk refused. True when it was written.
    bool SaveFunds();

private:
    struct Change;

    bool Pay(const Change& change, const Write& write);
    bool RunWrite(const Write& write);
    void Force(const Change& change);
    void Count(IncomeSource source, double amount);
    /// The funds once every open change has arrived.
    Funds Planned() const;
    bool Save(bool withTotals);
    void Announce();

    bool _isLoaded = false;
    /// Paid, but not yet in `_funds`. Each belongs to what its transaction runs after the commit, so it goes by itself
    /// when that is undone.
    std::vector<std::weak_ptr<Change>> _open;
    std::vector<std::shared_ptr<const Change>> _unannounced;
    /// How many `write`s are running: the outermost payment saves for all.
    int _depth = 0;
};

}  // namespace Korvane::Tessivar::Game
