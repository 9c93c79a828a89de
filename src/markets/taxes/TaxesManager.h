#pragma once

#include <memory>
#include <vector>

#include "business/framework/ITaxObject.h"
#include "engine/base/Event.h"
#include "shell/payment/RewardOffer.h"

namespace Korvane::Tessivar::Game {
class BalanceCounter;
class IBusiness;
}  // namespace Korvane::Tessivar::Game

namespace Korvane::Tessivar::Game::Taxes {

/// The tax office: who owes what, and the payments. `BalanceCounter::GetTaxesManager`. It keeps no list of its own, so
/// it is right after every opening, closing, restore and wipe.
class TaxesManager : public Subscriber {
public:
    using Payer = std::shared_ptr<ITaxObject>;
    using Payers = std::vector<Payer>;

    explicit TaxesManager(BalanceCounter& economy);

    /// The player has his first asset under the regular tax.
    Event<> OnTaxesBasicSystemActivated;

    /// From then on the ways to the central bank show, as long as the game has taxes.
    static bool IsCentralBankOpen();

    /// The businesses under the regular tax, oldest first.
    Payers TaxBusinesses() const;
    /// The real estate and the stocks, each while it is under the regular tax or still owes from then.
    Payers TaxInvestments() const;
    /// Both lists.
    Payers TaxItems() const;
    int TaxItemsCount() const { return static_cast<int>(TaxItems().size()); }
    /// All debts and penalties.
    double GetTotalTaxPayment() const;
    /// When the next of them stops, with a penalty for some.
    UtcTime NextDeadline() const;
    /// How many have not been paid for so long that the badges remind of it.
    int GetTotalLowTimeLeftTaxes() const;

    /// Pays one debt with its penalty. False, and nothing happens, when the balance does not cover them or the payer is
    /// gone.
    bool PayTax(const Payer& payer);

    /// The pause after the last payment of all taxes is over, or there never was one.
    bool IsEnoughTimeToPayAllTaxes() const;
    /// What is left of that pause.
    TimeSpan TimeUntilPayAll() const;
    /// The pause is over, something is owed and the balance covers it.
    bool CanPayAllTaxes() const;
    /// In one commit. May be the `write` of a payment in tickets, which then stay when it is not possible.
    bool PayAllTaxes();
    /// For a reward button: all taxes at once, for a ticket or an advert.
    static RewardOffer PayAllOffer();

    /// Once a second: stops whatever has missed its deadline.
    void StopUnpaid();

private:
    /// The clock may have been set back.
    void FollowClock();
    void OnBusinessOpened(const std::shared_ptr<IBusiness>& business);
    void TryActivateTaxesBasicSystem();
    /// After the commit: sends `each`, and `first` for the first payment of its kind in this run.
    void Report(const char* each, const char* first, bool& wasUsed) const;

    BalanceCounter& _economy;
    bool _taxPayAutoUsed = false;
    bool _taxPayManualUsed = false;
};

}  // namespace Korvane::Tessivar::Game::Taxes
